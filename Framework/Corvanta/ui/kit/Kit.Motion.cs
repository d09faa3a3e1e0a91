namespace DuridaRuvir;

// How pieces move. A screen's own pieces come by themselves; the rest is for what was won, paid or chosen just now. A piece can be pressed
// where it stands from the first picture on, and its neighbours stay.
public static partial class Kit
{
    public const float ComeSecs = 0.16f, LandSecs = 0.16f, PopSecs = 0.2f, HopSecs = 0.2f, ClimbSecs = 0.45f;
    /// <summary>What is larger than this falls from less high.</summary>
    private const float Large = 100;

    /// <summary>A piece of a screen: it slides to its place and fades in.</summary>
    /// <param name="x">How far from the right of its place it starts.</param>
    /// <param name="y">... and from above.</param>
    public static void Come(this Node piece, float x, float y = 0, float delay = 0)
    {
        piece.Go(ComeSecs, Ease.OutCubic, delay, null, shift: new(x, y), alpha: 0.03f);
        // No first picture without anything on it.
        if (delay <= 0) piece.Need<Move>().Factor = 0.1f;
    }

    /// <summary>What was won: it falls onto its place, and <paramref name="then"/> the ground gives, or a number counts.</summary>
    /// <param name="from">Times its size; 0 is the usual height.</param>
    /// <param name="turn">Degrees from which it straightens.</param>
    public static void Land(this Widget piece, float delay = 0, float from = 0, float turn = 0, Action? then = null) =>
        piece.Node.Go(LandSecs, Ease.In, delay, then, size: from > 0 ? from : Math.Max(piece.Width, piece.Height) > Large ? 1.3f : 2,
            turn: turn);

    /// <summary>What comes out of something: it grows out of its middle, a little over.</summary>
    public static void Pop(this Node piece, float delay = 0, Action? then = null) => piece.Go(PopSecs, Ease.OutBack, delay, then, size: 0);
    public static void Pop(this Widget piece, float delay = 0, Action? then = null) => piece.Node.Pop(delay, then);

    /// <summary>What received something. The one thing that is meant grows to 1.25.</summary>
    public static void Bump(this Widget piece, float to = 1.12f, float delay = 0) => piece.Node.Bump(to, delay);
    public static void Bump(this Node piece, float to = 1.12f, float delay = 0) => piece.GetOrAdd<Bump>().Start(to, delay);

    /// <summary>It gets now what its movements need, not with the first of them: that may come in a match.</summary>
    public static void WillMove(this Node piece)
    {
        piece.GetOrAdd<Guise>();
        piece.GetOrAdd<Bump>();
        piece.GetOrAdd<Move>();
    }

    /// <summary>What changes its place for another: it hops there from where it was.</summary>
    /// <param name="from">The place it left, counted from the new one, y up.</param>
    public static void Hop(this Node piece, Vector2 from, float height = 46) =>
        piece.Go(HopSecs, Ease.Linear, 0, null, shift: from, alpha: 1, height: height);

    /// <summary>What stands higher than before: it comes up over its neighbours.</summary>
    public static void Climb(this Node piece, float height) =>
        piece.Go(ClimbSecs, Ease.InOut, 0, null, shift: new(0, -height), alpha: 1);

    /// <summary>A white flash over a picture that has just been taken.</summary>
    public static void Flash(this Box light)
    {
        var fade = light.Node.GetOrAdd<TweenAlpha>();
        (fade.From, fade.To, fade.Duration) = (1, 0, 0.2f);
        fade.Restart();
    }

    /// <summary>A won number, counted and bumped. It is true within half a second; a price never counts.</summary>
    public static void CountTo(this Label label, long amount, long from = 0, float seconds = 0.35f, float delay = 0, float bump = 1.12f,
        Func<long, string>? written = null) =>
        label.Node.GetOrAdd<CountUp>().Start(from, amount, seconds, delay, bump, written);

    /// <summary>
    /// What is paid: icons burst out of one place and shoot into another, which bumps at each. <paramref name="at"/> holds them and lies
    /// over both. Coins, diamonds and stamina fly to the balances by the currency bar.
    /// </summary>
    /// <param name="arrived">Told of each, from 1 on.</param>
    public static void Fly(this Node at, string icon, int count, Node from, Widget to, float size = 34, float gap = Flight.Gap,
        Action<int>? arrived = null)
    {
        int landed = 0;
        for (int i = 0; i < Math.Min(count, Flight.Most); i++)
        {
            Flight? free = null;
            for (int k = 0; k < at.ChildCount && free is null; k++)
                if (!at.Child(k).ActiveSelf && at.Child(k).Name == icon) free = at.Child(k).Get<Flight>();
            free ??= at.Add(icon, n =>
            {
                n.Add<Sprite>(s => (s.Name, s.Width, s.Height, s.ClickThrough) = ("icon/" + icon, size, size, true));
                n.Add<Flight>();
            }).Need<Flight>();
            free.Start(i, from.Position, () => to.Node.TransformPoint(new Vector3(to.LocalRect.Center, 0)), i * gap, () =>
            {
                to.Bump();
                arrived?.Invoke(++landed);
            });
        }
    }

    /// <summary>"Try this", while it is enabled.</summary>
    public static Breath Breathing(this Node piece, float to = 1.05f) => piece.Add<Breath>(b => b.To = to);

    private static void Go(this Node piece, float seconds, Ease ease, float delay, Action? then, Vector2 shift = default, float size = 1,
        float turn = 0, float alpha = 0,
        float height = 0)
    {
        var move = piece.GetOrAdd<Move>();
        (move.Shift, move.Size, move.Turn, move.Alpha, move.Height) = (shift, size, turn, alpha, height);
        (move.Duration, move.Ease, move.Delay, move.Finished) = (seconds, ease, delay, then);
        move.Restart();
    }
}
