using static DuridaRuvir.ArtPath;

namespace DuridaRuvir;

/// <summary>Bigger drawings that single screens show. Where a part changes its colour on the way it is a shape of its own.</summary>
public static partial class IconArt
{
    private const int Ink = 0x0B0E2E, White = 0xFFFFFF, Sun = 0xFFD21E, Bronze = 0x8A5600;

    private const string Bottle = "M44 58h44c20 8 26 22 26 40v118c0 14-8 22-20 22H38c-12 0-20-8-20-22V98c0-18 6-32 26-40z";
    private const string Shirt = "M58 8C70 24 114 24 126 8L164 24 182 70 150 84V166H34V84L2 70 20 24z";
    private const string Badge = "M8 6h84v46c0 22-18 34-42 44C26 86 8 74 8 52z";
    private const string DragArrow = "M45 14V100M45 14l-30 32M45 14l30 32";

    private static readonly Dictionary<string, (float Width, float Height, ArtLayer[] Layers)> Shapes = new()
    {
        // The toss: a keeper's mask on one side, the goal on the other.
        ["coin-heads"] = (512, 512,
        [
            Disc(256, 256, 252, 0xE09A00), Disc(256, 256, 214, Sun), Ring(256, 256, 214, 12, 0xC48A00),
            Block(166, 140, 180, 226, 40, Bronze), Block(184, 212, 144, 136, 26, Sun),
            Solid("M212 248h22v30h-22zM278 248h22v30h-22zM226 312h60v12h-60z", Bronze),
        ]),
        ["coin-tails"] = (512, 512,
        [
            Disc(256, 256, 252, 0xE09A00), Disc(256, 256, 214, Sun), Ring(256, 256, 214, 12, 0xC48A00),
            Line("M126 350V176H386V350", 22, Bronze),
            Line("M169 190v146M213 190v146M256 190v146M299 190v146M343 190v146M140 218h232M140 260h232M140 302h232", 7, Bronze),
        ]),
        // Stamina: the inside is drawn twice, the second time green and cut off at the level.
        ["bottle"] = (132, 252, [Line(Bottle, 5), Block(38, 38, 56, 20, 5), Solid("M54 38V22c0-6 4-10 12-10s12 4 12 10v16z")]),
        ["bottle-inside"] = (132, 252, [Solid(Bottle)]),
        ["badge"] = (100, 98, [Solid(Badge)]),
        ["badge-edge"] = (100, 98, [Line(Badge, 5)]),
        ["shirt"] = (184, 176, [Solid(Shirt)]),
        ["shirt-edge"] = (184, 176, [Line(Shirt, 4)]),
        ["person"] = (100, 100,
            [Solid("M32 20c0-9 8-14 18-14s18 5 18 14v24c0 9-7 15-18 15s-18-6-18-15zM6 100c2-24 16-34 32-36h24c16 2 30 12 32 36z")]),
        // A gem that is not there yet.
        ["diamond-missing"] = (24, 24,
        [
            Solid("M7 4h10l4.5 6L12 21.5 2.5 10z", 0x0F1B56), Line("M7 4h10l4.5 6L12 21.5 2.5 10z", 0.7f, 0x23B8FF),
            Line("M2.5 10h19M9.3 10L12 21.5 14.7 10M7 4l2.3 6M17 4l-2.3 6", 0.55f, 0x23B8FF, 0.7f),
        ]),
        // The chance meter's double arrow; its middle is the chance.
        ["meter-arrow"] = (176, 50,
            [Solid("M4 2L36 20H140L172 2V48L140 30H36L4 48z", White), Line("M4 2L36 20H140L172 2V48L140 30H36L4 48z", 4, 0x10143F)]),
        // The tutorial's hand; the finger tip is at 39, 4.
        ["pointer"] = (80, 100,
        [
            Solid(PointerHand, White), Line(PointerHand, 5, Ink), Line("M47 38v14M59 42v11M69 48v7", 4, Ink),
            Block(24, 80, 46, 17, 5, Sun), Line(Rounded(24, 80, 46, 17, 5), 5, Ink),
        ]),
        // A ticket is torn where these two meet; each place on it waits for a stamp.
        ["bite-top"] = (34, 17, [Solid("M0 0A17 17 0 0 0 17 17H0zM34 0A17 17 0 0 1 17 17H34z")]),
        ["bite-foot"] = (34, 17, [Solid("M0 17A17 17 0 0 1 17 0H0zM34 17A17 17 0 0 0 17 0H34z")]),
        ["stamp-place"] = (56, 56, [Line(Dashes(28, 28, 26.5f, 18), 3, 0xA9B3E6)]),
        // Two ids change hands.
        ["swap"] = (308, 230,
        [
            Line("M14 62C90 18 216 18 286 56M262 30l27 28-38 9M294 172C218 214 92 214 22 178M46 204L19 176l38-9", 9, Ink),
        ]),
        // The medal of a week: its metal is the screen's business.
        ["medal-ribbon"] = (340, 224,
        [
            Solid("M0 0L142 224h56L66 0z", 0x2F4BFF), Solid("M340 0L198 224h-56L274 0z", 0x3D58FF),
            Line("M17 0L159 224M323 0L181 224", 7, White, 0.6f),
        ]),
        ["medal-eye"] = (46, 46, [Ring(23, 23, 15, 8, 0xC3CBF5)]),
        ["medal-edge"] = (200, 200,
        [
            Line(string.Concat(Enumerable.Range(0, 24).Select(static i => FormattableString.Invariant(
                $"M{100 + 94 * MathF.Sin(i * MathF.PI / 12):0.#} {100 - 94 * MathF.Cos(i * MathF.PI / 12):0.#}L{100
                    + 84 * MathF.Sin(i * MathF.PI / 12):0.#} {100 - 84 * MathF.Cos(i * MathF.PI / 12):0.#}"))), 5),
        ]),
        ["medal-shine"] = (200, 200, [Solid("M100 100L42 158A82 82 0 0 1 42 42z", White, 0.22f)]),
        ["drag-arrow"] = (90, 114, [Line(DragArrow, 28, Ink), Line(DragArrow, 16, White)]),
    };

    private const string PointerHand =
        "M31 8c0-9 16-9 16 0v30c4-3 11-2 12 3 5-2 10 1 10 6 5 0 8 3 8 8 0 12-3 20-9 27H27C18 72 10 62 5 51c-3-8 6-13 12-6l14 12z";
}
