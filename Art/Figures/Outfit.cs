namespace DuridaRuvir;

/// <summary>
/// Six colours of a kit in the order of a nation's table: shirt, trim and number, shorts, socks, sock band, hem of the shorts; then the
/// colour of boots and gloves, which no nation changes.
/// </summary>
internal sealed record Outfit(int Shirt, int Trim, int Shorts, int Socks, int Band, int Hem, int Boots)
{
    /// <summary>Boots and gloves of the player's own side shine, the rival's are white: you find your man at once.</summary>
    public const int Own = 0xFFD21E, Rival = 0xFFFFFF;

    public static readonly Outfit Home = new(0xFFFFFF, 0x3147FF, 0x3147FF, 0xFFFFFF, 0x3147FF, 0xFFFFFF, Own);
    public static readonly Outfit Keeper = new(0xFF6B2C, 0x0D1033, 0x0D1033, 0xFF6B2C, 0x0D1033, 0x0D1033, Rival);
    public static readonly Outfit Red = new(0xC1272D, 0x0B6B3A, 0x0B6B3A, 0xC1272D, 0xFFFFFF, 0xFFFFFF, Rival);
    public static readonly Outfit Coach = new(0x16206E, 0xFFFFFF, 0x10164F, 0x10164F, 0x16206E, 0x16206E, Rival);

    public void Dress(Material upper, Material lower)
    {
        upper.SetColor("_Clr1", Color.Rgb(Shirt));
        upper.SetColor("_Clr2", Color.Rgb(Trim));
        upper.SetColor("_Clr3", Color.Rgb(Shorts));
        upper.SetColor("_Clr4", Color.Rgb(Boots));
        lower.SetColor("_Clr1", Color.Rgb(Socks));
        lower.SetColor("_Clr2", Color.Rgb(Band));
        lower.SetColor("_Clr3", Color.Rgb(Hem));
    }
}
