namespace DuridaRuvir;

/// <summary>How strongly a material of that name takes its man's first colour.</summary>
public readonly record struct MaterialScale(string name, float scale)
{
    /// <summary>Two tones of one colour: the first as dark as the material's scale says.</summary>
    public static void Dye(List<Material> materials, Dictionary<string, float> scales, float usual, Color c)
    {
        foreach (var m in materials)
        {
            float scale = scales.GetValueOrDefault(m.Name.Replace("(Clone)", ""));
            if (scale == 0) scale = usual;
            m.SetColor("_Clr1", new Color(c.R * scale, c.G * scale, c.B * scale, c.A * scale));
            m.SetColor("_Clr2", c);
        }
    }

    public static void Dye(List<Material> materials, Color c1, Color c2, Color c3)
    {
        foreach (var m in materials)
        {
            m.SetColor("_Clr1", c1);
            m.SetColor("_Clr2", c2);
            m.SetColor("_Clr3", c3);
        }
    }
}
