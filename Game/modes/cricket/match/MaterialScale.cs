namespace DuridaRuvir;

/// <summary>How strongly a material of that name takes its man's first colour.</summary>
public readonly record struct MaterialScale(string name, float scale);
