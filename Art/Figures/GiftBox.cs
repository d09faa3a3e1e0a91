namespace DuridaRuvir;

/// <summary>
/// A present on the penalty spot.
/// <c>Send("Fill", new[] { true, true, false })</c> says whether there are diamonds, coins and stamina in it.
/// <c>Send("Open")</c>: it ducks, the lid flies, and what was in it sails into the goal. "ShowOpen" is the end of that, "Shut" its
/// beginning; "Hop" makes a shut one jump, and "Empty" lets what hovers over an open one go. All in real time, as a match may stand still
/// behind it.
/// </summary>
internal sealed class GiftBox : Component
{
    private const float DuckSecs = 0.28f, LidSecs = 0.42f, SailSecs = 0.45f, SailGap = 0.02f, CameraSecs = 0.5f, HopSecs = 0.2f,
        GoneSecs = 0.3f;
    private const float AllSecs = DuckSecs + SailSecs + SailGap * Rewards;
    private const int Rewards = 15;
    private const float HopHeight = 0.14f;
    /// <summary>How what has arrived goes on: up and down in metres, and round in radians, each in so many seconds.</summary>
    private const float BobBy = 0.04f, BobSecs = 2.6f, SwingBy = 0.3f, SwingSecs = 3.7f, BobAfter = 0.8f;

    private static readonly Vector3 Place = new(0, 0, 11), LidShut = new(0, 0.63f, 0), LidOff = new(-0.62f, 0.36f, 0.12f);
    private static readonly Quaternion LidTurn = Metres.Turn(new Vector3(0, 0, 64.2f));

    private Node _gift = null!, _lid = null!, _light = null!, _camera = null!;
    private readonly List<(Node Node, Vector3 Goal, Quaternion Turn, int Sort)> _rewards = [];
    /// <summary>Since it was told to open; below 0 it is shut. And since it began to jump.</summary>
    private float _opening = -1, _hopping = HopSecs;
    /// <summary>Since it was emptied; below 0 everything is there.</summary>
    private float _going = -1;

    public static void Build(Node root, bool open) => root.Add<GiftBox>(g =>
    {
        g._camera = root.Find("Camera")!;
        g._gift = Backdrop.Show(root, "Gift", Props.Gift().Build("Gift"), Place, new(0, 28.6f, 0), 0);
        g._lid = Backdrop.Show(g._gift, "Lid", Props.GiftLid().Build("Lid"), default, default, 0);
        Backdrop.Beam(root, new(0, 7, 9.8f), new(0, 0, 11), 0.4f, 1.6f, 0.36f);
        g._light = Backdrop.Beam(root, new(0, 2.6f, 11), new(0, 0.28f, 11), 1.5f, 0.34f, 0.55f);
        g.Scatter(root);
        g._opening = open ? AllSecs : -1;
        g.Pose();
    });

    /// <summary>Alike every time.</summary>
    private void Scatter(Node root)
    {
        Mesh[] sorts = [Props.Gem(0.10f).Build("gem"), Props.Coin(0.105f).Build("coin", Props.Soft), Props.Bolt(0.24f).Build("bolt")];
        var dice = new Random(3);
        for (int i = 0; i < Rewards; i++)
        {
            var goal = new Vector3(0.12f + (i / 14f - 0.5f) * 1.95f, 0.86f + 0.62f * dice.NextSingle(), 10.75f + 0.5f * dice.NextSingle());
            var turn = new Vector3(dice.NextSingle(), dice.NextSingle(), dice.NextSingle()) * 57 - new Vector3(28);
            for (int sort = 0; sort < sorts.Length; sort++)
            {
                // A coin shows its face.
                var n = Backdrop.Show(root, "Reward", sorts[sort], goal, turn + new Vector3(sort == 1 ? 97 : 0, 0, 0),
                    sort == 2 ? 0.3f : Props.Shine, metal: sort < 2);
                _rewards.Add((n, n.LocalPosition, n.LocalRotation, sort));
            }
        }
        Fill([true, true, false]);
    }

    public void Fill(bool[] sorts)
    {
        int[] inside = [.. Enumerable.Range(0, sorts.Length).Where(i => sorts[i])];
        for (int i = 0; i < _rewards.Count; i++)
            _rewards[i].Node.SetActive(inside.Length > 0 && _rewards[i].Sort == inside[i / sorts.Length % inside.Length]);
    }

    public void Open() => Begin(0);
    public void ShowOpen() => Begin(AllSecs);
    public void Shut() => Begin(-1);
    public void Hop() => _hopping = 0;
    public void Empty() => _going = 0;

    private void Begin(float at)
    {
        (_opening, _hopping, _going) = (at, HopSecs, -1);
        Pose();
    }

    protected override void Update()
    {
        if (_hopping >= HopSecs && _opening < 0 || _going >= GoneSecs) return;
        bool stands = _opening >= AllSecs;
        _hopping = Math.Min(HopSecs, _hopping + Time.UnscaledDeltaTime);
        if (_opening >= 0) _opening += Time.UnscaledDeltaTime;
        if (_going >= 0) _going = Math.Min(GoneSecs, _going + Time.UnscaledDeltaTime);
        if (stands) PoseRewards();
        else Pose();
    }

    private static float Part(float time, float seconds) => Math.Clamp(time / seconds, 0, 1);

    private void Pose()
    {
        float flown = _opening - DuckSecs, off = Part(flown, LidSecs), jump = _hopping / HopSecs;
        // It ducks, and springs back as the lid goes.
        float low = 0.2f * MathF.Sin(MathF.PI / 2 * Part(_opening, DuckSecs)) * (1 - Part(flown, 0.1f));
        _gift.LocalScale = new Vector3(1 + low / 2, 1 - low, 1 + low / 2);
        _gift.LocalPosition = Metres.ToWorld(Place.X, 4 * HopHeight * jump * (1 - jump), Place.Z);
        _lid.LocalPosition = Metres.ToUnits(Vector3.Lerp(LidShut, LidOff, off) + new Vector3(0, 4 * 0.7f * off * (1 - off), 0));
        _lid.LocalRotation = Quaternion.Slerp(Quaternion.Identity, LidTurn, off);
        _light.SetActive(flown >= 0);
        PoseRewards();
        float back = Part(flown, CameraSecs);
        back = back * back * (3 - 2 * back);
        var (near, far) = (Shots.Table["box"], Shots.Table["boxOpen"]);
        _camera.Position = Metres.ToWorld(0, 0, 0) + Metres.ToUnits(Vector3.Lerp(near.From, far.From, back));
        _camera.Rotation = Quaternion.Slerp(Shots.Aim(near), Shots.Aim(far), back);
    }

    private void PoseRewards()
    {
        float gone = Part(_going, GoneSecs);
        for (int i = 0; i < _rewards.Count; i++)
        {
            var (node, goal, turn, _) = _rewards[i];
            if (!node.ActiveSelf) continue;
            float flown = _opening - DuckSecs - SailGap * (i / 3), sailed = Part(flown, SailSecs), left = (1 - sailed) * (1 - sailed);
            // Where the flight ends it stands still for a moment; then each hovers in its own time.
            float hovers = Part(flown - SailSecs, BobAfter) * (1 - gone);
            hovers *= hovers * (3 - 2 * hovers);
            float bob = hovers * BobBy * MathF.Sin(MathF.Tau * flown / BobSecs + 2 * i),
                swing = hovers * SwingBy * MathF.Sin(MathF.Tau * flown / SwingSecs + 3 * i);
            node.LocalPosition = Vector3.Lerp(goal, Metres.ToWorld(Place.X, 0.3f, Place.Z), left) + Metres.ToUnits(new Vector3(0, bob, 0));
            node.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, swing) * turn;
            node.LocalScale = new Vector3(sailed > 0 ? (1 - 0.6f * left) * (1 - gone * gone) : 0);
        }
    }
}
