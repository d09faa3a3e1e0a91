namespace DuridaRuvir;

internal enum Hair { Swept, Crop, Bun, Afro, Cap }

/// <summary>What shapes a figure. Colours are the materials' affair.</summary>
internal sealed record FigureLook
{
    public bool Keeper { get; init; }
    /// <summary>A tracksuit: sleeves and legs in the colours of shirt and shorts.</summary>
    public bool Tracksuit { get; init; }
    public Hair Hair { get; init; }
    /// <summary>On the back; 0 for none.</summary>
    public int Number { get; init; }
    public bool Joy { get; init; }
    /// <summary>Shirt and trim change their colours.</summary>
    public bool SecondShirt { get; init; }
}
