namespace DuridaRuvir;

/// <summary>Concrete, roof and the boards that shine. What stands behind the goal is a mesh of its own, so that it can be left out.</summary>
internal static class Stands
{
    public static (Mesh Behind, Mesh Others) Build()
    {
        Solid behind = new(), rest = new();
        var (low, high) = (Bowl.Lower, Bowl.Upper);
        Band(0x0B0E2E, -3.2f, 0.95f, -2.9f, 0.95f);
        Band(0x1A2160, 0, 0, 0, 1.5f);
        Band(0x141A50, low.From, low.Y - 0.1f, low.To, low.Top - 0.1f);
        Band(0x0D1138, low.To, low.Top - 0.1f, low.To, 11.2f);
        Band(0x12174A, high.From, high.Y, high.To, high.Top);
        Band(0x0A0D30, high.To, high.Top, high.To, 23);
        Band(0x232C7C, 27, 22.6f, 7, 25.4f);
        return (behind.Build("stand behind the goal"), rest.Build("stands"));

        void Band(int color, float o0, float y0, float o1, float y1)
        {
            behind.Paint(color);
            rest.Paint(color);
            Bowl.Strip(o0, y0, o1, y1, (a, b, c, d, _, _) => Part(a, b, c, d).Quad(a, b, c, d));
        }

        Solid Part(Vector3 a, Vector3 b, Vector3 c, Vector3 d) => (a.Z + b.Z + c.Z + d.Z) / 4 < Bowl.Behind ? behind : rest;
    }

    public static (Mesh Behind, Mesh Others) Boards()
    {
        Solid behind = new(), rest = new();
        foreach (var (offset, y0, y1) in ((float, float, float)[])[(-3.2f, 0, 0.95f), (12.8f, 10, 11.7f)])
            Bowl.Strip(offset, y0, offset, y1, (a, b, c, d, u0, u1) =>
                (a.Z < Bowl.Behind ? behind : rest).Quad(a, b, c, d, new Vector2(u0, 0), new Vector2(u1, 1)));
        return (behind.Build("boards behind the goal"), rest.Build("boards"));
    }

    /// <summary>The lit edge of the roof hangs down and looks inwards.</summary>
    public static Mesh RoofEdge()
    {
        var s = new Solid();
        s.Paint(0x3A49C8);
        Bowl.Strip(7, 24.5f, 7, 25.4f, (a, b, c, d, _, _) => s.Quad(a, b, c, d));
        return s.Build("edge of the roof");
    }

    /// <summary>Blue arrows that run round the pitch.</summary>
    public static Texture BoardPicture()
    {
        const int w = 512, h = 80, arrow = 64;
        var p = new Painter(w, h);
        p.Box(0, 0, w, h, Color.Rgb(0x2431B8));
        var light = Color.Rgb(0x3346E8);
        for (int x = -arrow; x < w; x += arrow)
        {
            Vector2 tip = new(x + arrow, h / 2), notch = new(x + arrow / 2, h / 2);
            p.Triangle(new(x, 0), new(x + arrow / 2, 0), tip, light);
            p.Triangle(new(x, 0), tip, notch, light);
            p.Triangle(new(x, h), new(x + arrow / 2, h), tip, light);
            p.Triangle(new(x, h), tip, notch, light);
        }
        p.Box(0, h - 5, w, 5, Color.Rgb(0x0B0E2E));
        return p.Finish(Color.Rgb(0x2431B8), repeat: true);
    }

    /// <summary>Closes the foot of the picture when the stand behind the goal is left out.</summary>
    public static Mesh FootBoard()
    {
        var s = new Solid();
        s.At(0, 0.47f, -10.6f).Paint(0x0B0E2E).Box(80, 0.95f, 0.1f);
        // Tall windows look over it: the ground this side of it is dark as well.
        s.At(0, 0.03f, -14.2f).Box(80, 0.02f, 7.1f);
        s.At(0, 0.96f, -10.55f).Paint(0x2F4BFF).Box(80, 0.05f, 0.2f);
        return s.Build("foot board");
    }
}
