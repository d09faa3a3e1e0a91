namespace DuridaRuvir;

/// <summary>
/// How a screen comes and goes. Its ground is there at once, its pieces slide in from their side: the big words and the yellow button
/// first, the rest in the order of the layout. What the screen before had at the same place stands still. A pop-up grows from 0.92
/// instead. Played backwards it fades within 120 ms.
/// </summary>
public sealed class ScreenMotion : Tween
{
    private const float Gap = 0.02f, LastStart = 0.1f, Way = 24, WayOfBigWords = 56, BigWord = 72, GrowSecs = 0.16f, OutSecs = 0.12f;

    public bool Grow { get; set; }
    /// <summary>The ground fades in with the rest: for what opens over play and is left for it again.</summary>
    public bool FadesGround { get; set; }

    private static readonly List<(string Name, Vector3 Place, string Words)> Before = [];
    private static int beforeFrame = -10;

    private readonly List<(Node Piece, Widget? Widget)> pieces = [];
    private readonly Action bring;
    private bool begins;

    public ScreenMotion()
    {
        Ease = Ease.OutCubic;
        bring = Bring;
    }

    protected override void Update()
    {
        Duration = !IsForwards ? OutSecs : Grow ? GrowSecs : LastStart + Kit.ComeSecs;
        base.Update();
    }

    protected override void Apply(float f)
    {
        // By the time of the picture the screen has filled its pieces.
        if (!begins && !Grow && f <= 0 && IsForwards) World.OncePlaced(bring);
        begins |= f <= 0 && IsForwards;
        // It can be pressed from its first picture on, so it is never quite unseen.
        Node.Get<Panel>()?.Alpha = Grow || !IsForwards ? Math.Max(f, IsForwards ? 0.03f : 0) : 1;
        if (!Grow) return;
        float size = 0.92f + 0.08f * f;
        Node.LocalScale = f >= 1 ? Vector3.One : new Vector3(size, size, 1);
    }

    // ---- what stands still

    /// <summary>Keeps in mind what a screen shows that goes now: the next one leaves it where it is.</summary>
    public static void Remember(Node screen)
    {
        Before.Clear();
        beforeFrame = Time.FrameCount;
        if (screen.Find("Canvas") is not { } canvas) return;
        for (int i = 0; i < canvas.ChildCount; i++)
            if (canvas.Child(i) is { ActiveSelf: true } n) Before.Add(Sign(n));
    }

    private static (string, Vector3, string) Sign(Node n) => (n.Name, n.Position, n.GetBelow<Label>()?.Text ?? "");

    // ---- who comes when

    private void Bring()
    {
        begins = false;
        pieces.Clear();
        if (!ActiveAndEnabled || Node.Find("Canvas") is not { } canvas) return;
        bool follows = Time.FrameCount - beforeFrame <= 1;
        for (int i = 0; i < canvas.ChildCount; i++)
            if (canvas.Child(i) is { ActiveSelf: true } n && !(follows && Before.Contains(Sign(n)))) Gather(n);
        int later = pieces.Count(static p => !IsFirst(p.Piece, p.Widget)), turn = 0;
        float gap = Math.Min(Gap, LastStart / Math.Max(1, later));
        foreach (var (piece, widget) in pieces)
        {
            // The screen itself brings what was won.
            if (piece.Get<Move>() is { IsPlaying: true }) continue;
            bool big = widget is Label { Size: >= BigWord };
            float way = big ? WayOfBigWords : Way;
            piece.Come(piece.TransformPoint(new Vector3(widget?.LocalRect.Center ?? default, 0)).X > 0 ? way : -way,
                delay: IsFirst(piece, widget) ? 0 : ++turn * gap);
        }
    }

    private static bool IsFirst(Node piece, Widget? widget) =>
        widget is Label { Caps: true } || piece.Get<Button>() is { FirstFocus: true };

    /// <summary>Whatever one sees or presses as one thing. Groups, rows and corners only hold others.</summary>
    private void Gather(Node n)
    {
        Widget? widget = null;
        bool whole = false;
        for (int i = 0; i < n.Components.Count; i++)
            switch (n.Components[i])
            {
                case Scrim:
                    if (FadesGround) n.Come(0);
                    return;
                case Widget { Enabled: true } w: widget = w; break;
                case Button or Panel: whole = true; break;
            }
        if (whole || widget is not null) pieces.Add((n, widget ?? n.GetBelow<Box>()));
        else
            for (int i = 0; i < n.ChildCount; i++)
                if (n.Child(i) is { ActiveSelf: true } child) Gather(child);
    }
}
