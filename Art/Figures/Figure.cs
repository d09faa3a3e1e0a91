namespace DuridaRuvir;

/// <summary>
/// What a player looks like beside his kit. Others reach it by message: <c>node.Send("ShowJoy", true)</c>,
/// <c>node.Send("ShowOwnSide", true)</c>.
/// </summary>
internal sealed class Figure : Component
{
    public static readonly int[] Skins = [0xF2C4A0, 0xD79A6B, 0xA8683E, 0x6E4227];

    public FigureLook Look { get; private set; } = new();
    public MeshRenderer Upper = null!, Lower = null!;

    /// <summary>Brows and mouth of a winner, or of one who has work to do.</summary>
    public void ShowJoy(bool joy) => Show(Look with { Joy = joy });

    /// <summary>Boots and gloves: the player's own man, or the rival's.</summary>
    public void ShowOwnSide(bool own) => Upper.Material.SetColor("_Clr4", Color.Rgb(own ? Outfit.Own : Outfit.Rival));

    public void Show(FigureLook look)
    {
        Look = look;
        (Upper.Mesh, Lower.Mesh) = FigureArt.Meshes(look);
    }
}
