namespace DuridaRuvir;

/// <summary>
/// The player: rigid parts on sixteen joints that overlap where they meet. Two meshes, as a kit has six colours and a material takes
/// three of them: the upper one with shirt (1), trim and number (2), shorts (3), boots and gloves (4), skin (5) and hair (6), and the
/// lower one with socks (1), sock band (2) and the hem of the shorts (3).
/// </summary>
internal static class FigureMesh
{
    private const int Shorts = 3, Boots = 4, Skin = 5, HairColor = 6;
    private const int Socks = 1, Band = 2, Hem = 3;

    private static int Shirt(FigureLook look) => look.SecondShirt ? 2 : 1;
    private static int Trim(FigureLook look) => look.SecondShirt ? 1 : 2;

    public static (Mesh Upper, Mesh Lower) Build(FigureLook look)
    {
        Solid a = new(), b = new();
        int sleeve = look.Keeper || look.Tracksuit ? Shirt(look) : Skin, leg = look.Tracksuit ? Shorts : Skin;
        Body(a, look);
        Head(a, look);
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            Arm(a, look, side, sleeve);
            Leg(a, b, side, leg);
        }
        var name = $"figure {look}";
        return (a.Build(name), b.Build(name + " lower"));
    }

    private static void Body(Solid s, FigureLook look)
    {
        s.At().On(Joint.Hips).Take(Shorts).Loft(10, 2.6f, new(-0.13f, 0.150f, 0.125f), new(-0.05f, 0.184f, 0.140f), new(0.02f, 0.168f, 0.122f), new(0.10f, 0.140f, 0.100f));
        s.On(Joint.Spine).Take(Shirt(look)).Loft(12, 2.8f, new(-0.115f, 0.200f, 0.152f), new(-0.04f, 0.188f, 0.142f), new(0.05f, 0.180f, 0.132f), new(0.18f, 0.200f, 0.138f),
            new(0.33f, 0.236f, 0.150f), new(0.42f, 0.224f, 0.136f), new(0.475f, 0.150f, 0.105f), new(0.50f, 0.085f, 0.08f));
        s.Take(Trim(look)).Loft(12, 2.8f, new(-0.130f, 0.2035f, 0.1555f), new(-0.105f, 0.2025f, 0.1545f));
        s.Loft(10, 2.6f, new(0.485f, 0.092f, 0.086f), new(0.515f, 0.078f, 0.075f));
        if (look.Number > 0) Digits.Add(s, look.Number);
        s.At().On(Joint.Neck).Take(Skin).Loft(8, 2.6f, new(-0.03f, 0.070f, 0.068f), new(0.09f, 0.064f, 0.064f));
    }

    private static void Head(Solid s, FigureLook look)
    {
        const float big = 1.1f;
        s.On(Joint.Head).At(scale: big).Take(Skin).Loft(10, 2.9f, new(0.004f, 0.099f, 0.111f, 0, 0.005f), new(0.022f, 0.106f, 0.118f, 0, 0.003f), new(0.10f, 0.115f, 0.125f),
            new(0.20f, 0.118f, 0.128f), new(0.27f, 0.100f, 0.112f), new(0.305f, 0.055f, 0.065f));
        On(-0.121f, 0.125f, -0.005f).Box(0.028f, 0.055f, 0.03f);
        On(0.121f, 0.125f, -0.005f).Box(0.028f, 0.055f, 0.03f);
        On(0, 0.085f, 0.128f, -8).Loft(4, 2, new(0, 0.020f, 0.014f), new(0.055f, 0.011f, 0.010f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            On(side * 0.046f, 0.142f, 0.1235f).Paint(0x141433).Box(0.022f, 0.03f, 0.012f);
            On(side * 0.047f, look.Joy ? 0.186f : 0.176f, 0.124f, 0, 0, side * (look.Joy ? 0 : 9)).Take(HairColor).Box(0.046f, 0.012f, 0.014f);
        }
        if (look.Joy)
        {
            On(0, 0.072f, 0.1245f).Paint(0x5A1F22).Disc(0.040f, 12, 180, 180);
            On(0, 0.0665f, 0.1245f).Paint(0xFFFFFF).Box(0.066f, 0.011f, 0.004f);
        }
        else On(0, 0.054f, 0.1205f).Paint(0x7A3B33).Box(0.05f, 0.010f, 0.012f);

        On().Take(HairColor);
        switch (look.Hair)
        {
            case Hair.Cap:
                s.Loft(10, 2.9f, new(0.10f, 0.122f, 0.07f, 0, -0.062f), new(0.17f, 0.126f, 0.112f, 0, -0.022f));
                s.Paint(0x3147FF).Loft(10, 2.9f, new(0.195f, 0.127f, 0.136f), new(0.25f, 0.126f, 0.136f), new(0.315f, 0.092f, 0.10f), new(0.33f, 0.04f, 0.05f));
                On(0, 0.205f, 0.168f, 4).Loft(10, 2.4f, new(0, 0.098f, 0.075f), new(0.014f, 0.098f, 0.075f));
                break;
            case Hair.Bun:
                s.Loft(10, 2.9f, new(0.13f, 0.124f, 0.095f, 0, -0.045f), new(0.22f, 0.128f, 0.125f, 0, -0.012f), new(0.29f, 0.108f, 0.115f, 0, -0.005f), new(0.325f, 0.05f, 0.06f));
                On(0, 0.30f, -0.10f).Loft(8, 2.6f, new(-0.045f, 0.03f, 0.03f), new(0, 0.055f, 0.055f), new(0.05f, 0.03f, 0.03f));
                break;
            case Hair.Crop:
                s.Loft(10, 2.9f, new(0.175f, 0.123f, 0.118f, 0, -0.016f), new(0.25f, 0.122f, 0.130f, 0, -0.002f), new(0.31f, 0.090f, 0.10f), new(0.325f, 0.05f, 0.06f));
                break;
            case Hair.Afro:
                s.Loft(9, 2.3f, new(0.10f, 0.12f, 0.09f, 0, -0.06f), new(0.17f, 0.158f, 0.15f, 0, -0.03f), new(0.27f, 0.170f, 0.165f, 0, -0.01f), new(0.36f, 0.130f, 0.13f, 0, -0.01f), new(0.40f, 0.06f, 0.06f));
                break;
            default:
                s.Loft(10, 2.9f, new(0.10f, 0.122f, 0.07f, 0, -0.062f), new(0.20f, 0.128f, 0.115f, 0, -0.022f), new(0.27f, 0.124f, 0.132f, 0, 0.004f), new(0.335f, 0.088f, 0.115f, 0, 0.03f), new(0.35f, 0.05f, 0.07f, 0, 0.035f));
                break;
        }

        Solid On(float x = 0, float y = 0, float z = 0, float rx = 0, float ry = 0, float rz = 0)
        {
            s.At(x * big, y * big, z * big, rx, ry, rz, big);
            return s;
        }
    }

    private static void Arm(Solid s, FigureLook look, int side, int sleeve)
    {
        int arm = side > 0 ? Joint.ArmL : Joint.ArmR;
        s.At().On(arm).Take(Shirt(look)).Loft(8, 2.6f, new(0.055f, 0.045f, 0.05f), new(0.02f, 0.078f, 0.080f), new(-0.08f, 0.076f, 0.078f), new(-0.185f, 0.074f, 0.076f));
        s.Take(Trim(look)).Loft(8, 2.6f, new(-0.165f, 0.077f, 0.079f), new(-0.195f, 0.076f, 0.078f));
        s.Take(sleeve).Loft(8, 2.6f, new(-0.12f, 0.050f, 0.052f), new(-0.28f, 0.043f, 0.045f), new(-0.305f, 0.030f, 0.03f));
        s.On(arm + 1).Loft(8, 2.6f, new(0.03f, 0.028f, 0.03f), new(0, 0.046f, 0.048f), new(-0.09f, 0.046f, 0.048f), new(-0.235f, 0.032f, 0.034f));
        s.On(arm + 2);
        if (look.Keeper)
        {
            s.Paint(0xFFFFFF).Loft(8, 2.6f, new(0.03f, 0.046f, 0.046f), new(-0.01f, 0.05f, 0.05f));
            s.Take(Boots).Loft(8, 3.4f, new(-0.01f, 0.05f, 0.042f), new(-0.07f, 0.078f, 0.048f), new(-0.16f, 0.080f, 0.044f), new(-0.215f, 0.060f, 0.034f));
            s.At(-side * 0.072f, -0.055f, 0.012f, 0, 0, -side * 38).Loft(6, 2.6f, new(0, 0.026f, 0.026f), new(-0.085f, 0.022f, 0.022f));
        }
        else
        {
            s.Take(Skin).Loft(8, 3, new(0.01f, 0.034f, 0.034f), new(-0.05f, 0.046f, 0.030f), new(-0.115f, 0.040f, 0.026f), new(-0.13f, 0.03f, 0.02f));
            s.At(-side * 0.036f, -0.025f, 0.018f, -10, 0, -side * 26).Loft(5, 2.6f, new(0, 0.015f, 0.015f), new(-0.055f, 0.012f, 0.012f));
        }
    }

    private static void Leg(Solid s, Solid lower, int side, int leg)
    {
        int thigh = side > 0 ? Joint.ThighL : Joint.ThighR;
        s.At().On(thigh).Take(Shorts).Loft(8, 2.4f, new(0.06f, 0.075f, 0.085f), new(0, 0.112f, 0.118f), new(-0.12f, 0.116f, 0.120f), new(-0.265f, 0.112f, 0.114f));
        lower.At().On(thigh).Take(Hem).Loft(8, 2.4f, new(-0.245f, 0.1145f, 0.1165f), new(-0.275f, 0.1125f, 0.1145f));
        s.Take(leg).Loft(8, 2.6f, new(-0.20f, 0.078f, 0.084f), new(-0.30f, 0.072f, 0.078f), new(-0.405f, 0.056f, 0.060f), new(-0.45f, 0.04f, 0.045f));
        s.On(thigh + 1).Loft(8, 2.6f, new(0.045f, 0.035f, 0.04f), new(0.01f, 0.057f, 0.060f), new(-0.04f, 0.054f, 0.058f));
        lower.On(thigh + 1).Take(Socks).Loft(8, 2.6f, new(-0.035f, 0.058f, 0.062f), new(-0.07f, 0.060f, 0.066f), new(-0.16f, 0.064f, 0.076f, 0, -0.012f), new(-0.30f, 0.048f, 0.052f, 0, -0.004f), new(-0.41f, 0.042f, 0.046f));
        lower.Take(Band).Loft(8, 2.6f, new(-0.03f, 0.063f, 0.067f), new(-0.065f, 0.064f, 0.068f));
        s.On(thigh + 2).Take(Boots).Loft(8, 3, new(0.025f, 0.046f, 0.05f), new(-0.02f, 0.052f, 0.062f, 0, 0.004f), new(-0.055f, 0.058f, 0.120f, 0, 0.052f), new(-0.083f, 0.060f, 0.138f, 0, 0.062f), new(-0.09f, 0.056f, 0.132f, 0, 0.062f));
        s.Paint(0x0D1033).Loft(8, 3, new(-0.086f, 0.060f, 0.139f, 0, 0.062f), new(-0.10f, 0.056f, 0.130f, 0, 0.062f));
    }
}
