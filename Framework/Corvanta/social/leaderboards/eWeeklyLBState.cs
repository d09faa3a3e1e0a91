namespace DuridaRuvir;

/// <summary>For some time after a week has ended its results are settled.</summary>
public enum eWeeklyLBState { Live = 0, ProcessingResult = 1 }
