namespace DuridaRuvir;

/// <summary>What became of a request for a score list.</summary>
public enum eLBFetchResult { AlreadyHasResult = 0, FailedToInitiate = 1, Initiated = 2 }
