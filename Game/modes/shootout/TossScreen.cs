namespace DuridaRuvir;

/// <summary>Who kicks first.</summary>
public sealed partial class TossScreen : BaseScreen;
