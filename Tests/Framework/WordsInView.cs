using DuridaRuvir;

namespace Tests;

/// <summary>What a player would call badly set: words outside the window, on each other, or over the edge of what they stand on.</summary>
internal static class WordsInView
{
    private readonly record struct Piece(Widget Widget, Rect Room, Rect? Clip)
    {
        /// <summary>What fills a bar or a goal may end behind the words.</summary>
        public bool IsGround => Widget is Box { Alpha: > 0.3f } && Widget.Node.Name != "Filled";
    }

    public static IEnumerable<string> Faults()
    {
        var pieces = new List<Piece>();
        foreach (var canvas in UICamera.Active.ToArray())
        {
            if (!canvas.Visible) continue;
            pieces.Clear();
            Gather(canvas.Node, canvas, null, pieces);
            for (int i = 0; i < pieces.Count; i++)
                if (pieces[i].Widget is Label l && !IsCovered(pieces, i))
                    foreach (var fault in Of(pieces, i)) yield return $"\"{l.Text.Replace("\n", "\\n")}\" {fault}   ({l.Node.Path})";
        }
    }

    /// <summary>
    /// What shows on a canvas: each piece by its node, with its words or its icon and its colour, and where its sides are. Drawings that
    /// move by themselves are left out.
    /// </summary>
    public static IEnumerable<(string Node, string Look, Vector4 Sides)> Seen(UICamera canvas)
    {
        var pieces = new List<Piece>();
        Gather(canvas.Node, canvas, null, pieces);
        foreach (var (w, r, _) in pieces)
            if (w.Node.GetAbove<HelpPicture>() is null)
                yield return (w.Node.Path, $"{w switch { Label l => l.Text, Sprite s => s.Name, _ => "" }} {w.Color.Hex}".Trim(),
                    new Vector4(r.X + 640, r.Right + 640, 360 - r.Top, 360 - r.Y));
    }

    private static IEnumerable<string> Of(List<Piece> pieces, int at)
    {
        var (_, r, clip) = pieces[at];
        // Scrolled out, or just on its way over the edge.
        if (clip is { } c && (!c.Contains(r.Center) || r.Top > c.Top || r.Y < c.Y)) yield break;
        float w = Screen.CanvasWidth / 2, h = Screen.CanvasHeight / 2;
        if (r.X < -w || r.Right > w || r.Y < -h || r.Top > h) yield return $"leaves the window: {Say(r)}";
        else if (clip is { } k && (r.X < k.X - 1 || r.Right > k.Right + 1)) yield return "is cut off";

        int ground = -1;
        for (int i = 0; i < at; i++)
            if ((pieces[i].IsGround || IsOn(pieces[at].Widget, pieces[i].Widget)) && pieces[i].Room.Contains(r.Center)) ground = i;
        if (ground >= 0 && pieces[ground].Room is var g && (r.X < g.X || r.Right > g.Right || r.Y < g.Y - 1 || r.Top > g.Top + 1))
            yield return $"{Say(r)} is larger than its ground {Say(g)}";

        for (int i = ground + 1; i < pieces.Count; i++)
        {
            // Of two words on each other one tells.
            bool counts = pieces[i].Widget is Label ? i > at : pieces[i].IsGround || pieces[i].Widget is Sprite { Alpha: > 0.3f };
            if (!counts || IsCovered(pieces, i)) continue;
            var o = pieces[i].Room;
            // A veil over the whole window, or the edge of its own ground.
            if (o.Width > 2 * w && o.Height > 2 * h || ground >= 0 && o == pieces[ground].Room) continue;
            if (Common(r, o) is { Width: > 2, Height: > 2 })
                yield return $"{Say(r)} stands on {(pieces[i].Widget is Label l ? $"\"{l.Text}\"" : pieces[i].Widget.Node.Path)} {Say(o)}";
        }
    }

    /// <summary>Words on a picture are laid out as a part of it.</summary>
    private static bool IsOn(Widget words, Widget picture) => picture is Sprite && words.Node.Parent == picture.Node;

    /// <summary>Places as layouts count them: from the upper left corner, y down.</summary>
    private static string Say(in Rect r) => $"{r.X + 640:0} to {r.Right + 640:0}, {360 - r.Top:0} to {360 - r.Y:0}";

    private static bool IsCovered(List<Piece> pieces, int at)
    {
        var r = pieces[at].Room;
        for (int i = at + 1; i < pieces.Count; i++)
            if (pieces[i].Widget is Box { Alpha: > 0.9f } or Picture && pieces[i].Room is var o && o.Contains(r.Center)
                && o.Width >= r.Width)
                return true;
        return false;
    }

    private static void Gather(Node n, UICamera canvas, Rect? clip, List<Piece> into)
    {
        if (!n.ActiveSelf || n.LocalScale.X == 0 || n.Get<UICamera>() is { } other && other != canvas) return;
        if (n.Get<Panel>() is { } panel)
        {
            if (!panel.Enabled || panel.Alpha < 0.9f) return; // comes or goes
            if (panel.Clip is { } c)
            {
                var inner = OnCanvas(n, c);
                clip = clip is { } o ? Common(o, inner) : inner;
            }
        }
        foreach (var part in n.Components)
        {
            // Without its round corners.
            if (part is Badge { Edge: var edge } && OnCanvas(edge.Node, edge.LocalRect) is var e)
                into.Add(new Piece(edge, new Rect(e.X + 4, e.Y + 4, e.Width - 8, e.Height - 8), clip));
            if (part is not Widget { Enabled: true, OnTop: false, Alpha: > 0.1f } w) continue;
            if (w is Label l && l.Text.Trim().Length > 0) into.Add(new Piece(w, OnCanvas(n, Ink(l)), clip));
            // A slanted band covers little of the room around it.
            else if (w is Sprite or Box or Picture && !IsSlanted(n)) into.Add(new Piece(w, OnCanvas(n, w.LocalRect), clip));
        }
        for (int i = 0; i < n.ChildCount; i++) Gather(n.Child(i), canvas, clip, into);
    }

    private static bool IsSlanted(Node n)
    {
        var along = n.TransformPoint(Vector3.UnitX) - n.TransformPoint(Vector3.Zero);
        return MathF.Abs(along.Y) > 0.2f * MathF.Abs(along.X);
    }

    private static Rect Common(in Rect a, in Rect b)
    {
        float x = Math.Max(a.X, b.X), y = Math.Max(a.Y, b.Y);
        return new Rect(x, y, Math.Max(0, Math.Min(a.Right, b.Right) - x), Math.Max(0, Math.Min(a.Top, b.Top) - y));
    }

    private static Rect OnCanvas(Node n, in Rect r)
    {
        Vector3 a = n.TransformPoint(new Vector3(r.X, r.Y, 0)), b = n.TransformPoint(new Vector3(r.Right, r.Top, 0));
        return new Rect(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y));
    }

    /// <summary>What the letters cover: all accents and signs, but not the tails that every line has.</summary>
    private static Rect Ink(Label l)
    {
        var (r, p) = (l.LocalRect, l.PrintedSize);
        float x = l.Align switch { TextAlign.Center => r.X + (r.Width - p.X) / 2, TextAlign.Right => r.Right - p.X, _ => r.X };
        // Without fonts there are no letters to measure.
        if (TextTools.Atlas is not { } atlas) return new Rect(x, r.Y + (r.Height - p.Y) / 2, p.X, p.Y);
        float size = l.ShownSize, line = l.LineHeight * size;
        var (ascent, descent) = atlas.Metrics(l.Face);
        Letters.Clear();
        atlas.Shape(l.Caps ? l.Text.ToUpperInvariant() : l.Text, l.Face, l.Italic, size, 0, Letters);
        float up = Letters.Max(g => atlas.Reach(g).Up), down = Letters.Max(g => atlas.Reach(g).Down);
        float top = r.Y + (r.Height + p.Y) / 2, above = (line - (ascent + descent) * size) / 2 + ascent * size - up;
        float below = (line + (ascent + descent) * size) / 2 - descent * size;
        below = line - below - (down > 0.3f * size ? down : 0);
        return new Rect(x, top - p.Y + below, p.X, p.Y - above - below);
    }

    private static readonly List<Glyph> Letters = [];
}
