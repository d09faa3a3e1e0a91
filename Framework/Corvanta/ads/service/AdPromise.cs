namespace DuridaRuvir;

/// <summary>What an advert is watched for, as the button that fetches it says: "Play on", or "+1" and a diamond.</summary>
/// <param name="Icon">Behind the words; empty for none.</param>
public readonly record struct AdPromise(string Words, string Icon = "");
