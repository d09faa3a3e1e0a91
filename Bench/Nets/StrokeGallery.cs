namespace DuridaRuvir;

/// <summary>
/// The strokes to look at, beside each other: <c>--scene Strokes</c>. <c>type swing OffDrive_Low</c> shows one from frame to frame,
/// <c>type swing Pull_High 5 6 7 8</c> those frames, <c>type strike Low</c> all that end so at the strike, with the ball on the bat;
/// <c>type run</c> the bowler;
/// <c>type view 9 2 1 0 1 1 20</c> puts the camera there, looks there, by that angle.
/// </summary>
internal sealed class StrokeGallery : Component
{
    private const float Rate = 30, BallRadius = 0.11f;
    private readonly List<Node> shown = [];
    private Camera look = null!;

    [Scene("Strokes")]
    private static void Layout(Scene scene) => scene.Add("Strokes").Add<StrokeGallery>();

    protected override void Wake()
    {
        var stadium = Resources.Instantiate("Stadium", Node)!;
        foreach (var name in (ReadOnlySpan<string>)["Lines", "FlatLines", "Wear", "Spot", "Contact"])
            stadium.Find(name)!.Need<MeshRenderer>().Enabled = false;
        Resources.Instantiate("Stadium/Cricket", Node);
        look = Shots.Add(Node, "Camera", "striking").Need<Camera>();
        View([14, 3, 0, 0, 1.6f, 0, 34]);
        Show("OffDrive_Low", [0, 3, 5, 7, 9, 20]);
    }

    protected override void Update()
    {
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } text }) Do(text.Split(' '));
    }

    private void Do(string[] words)
    {
        float[] Numbers(int from) => [.. words.Skip(from).Select(static w => float.Parse(w, CultureInfo.InvariantCulture))];
        switch (words[0])
        {
            case "view": View(Numbers(1)); break;
            case "swing": Show(words[1], words.Length > 2 ? Numbers(2) : [0, 3, 5, 7, 9, 20]); break;
            case "run": Run(words.Length > 1 ? Numbers(1) : [0, 14, 33, 46, 54, 60, 66, 74, 90]); break;
            case "strike":
                Clear();
                var names = Strokes.All.Keys.Where(n => n.EndsWith(words[1], StringComparison.Ordinal)).ToArray();
                for (int i = 0; i < names.Length; i++) Man(names[i], BatSwing.Strike, i, names.Length);
                break;
        }
    }

    private void View(float[] n)
    {
        var from = new Vector3(n[0], n[1], n[2]);
        look.Node.Position = from;
        look.Node.Rotation = Mathx.LookRotation(new Vector3(n[3], n[4], n[5]) - from, Vector3.UnitY);
        look.FieldOfView = n[6];
    }

    private void Show(string stroke, float[] frames)
    {
        Clear();
        for (int i = 0; i < frames.Length; i++) Man(stroke, frames[i], i, frames.Length);
    }

    /// <summary>The bowler, frame after frame beside each other; each where his run has brought him.</summary>
    private void Run(float[] frames)
    {
        Clear();
        var run = Resources.Load<Clip>("Animations/Bowler@RightArm")!;
        for (int i = 0; i < frames.Length; i++)
        {
            var man = Resources.Instantiate("Characters/bowler", Node)!;
            man.LocalPosition = new Vector3(1.8f * (i - (frames.Length - 1) / 2f), 0, 8);
            man.Need<Animation>().Sample(run, frames[i] / Rate);
            shown.Add(man);
        }
    }

    private void Clear()
    {
        foreach (var n in shown) n.DestroyNow();
        shown.Clear();
    }

    /// <summary>In a row down the pitch.</summary>
    private void Man(string stroke, float frame, int place, int of)
    {
        var man = Resources.Instantiate("Characters/batsman", Node)!;
        man.LocalPosition = new Vector3(0, 0, 2.6f * (place - (of - 1) / 2f));
        man.Find("Man")!.Need<Animation>().Sample(Resources.Load<Clip>("Animations/Batsman/Hitter@" + stroke)!, frame / Rate);
        shown.Add(man);
        if (frame != BatSwing.Strike || !Strokes.All.TryGetValue(stroke, out var swing)) return;
        var bat = swing.At(frame);
        var ball = Resources.Instantiate("Ball", Node)!;
        ball.LocalScale *= BallRadius / 0.55f;
        ball.Position = man.Position + bat.At(-0.27f) - 0.145f * bat.Away;
        shown.Add(ball);
    }
}
