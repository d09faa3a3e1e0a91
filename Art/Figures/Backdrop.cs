/*
 * Builds the picture behind a screen from one row of a table: a camera shot, posed figures, loose
 * balls and, after a win, falling paper. Build cuts the prefix off the path, looks up the Stage,
 * adds camera, figures and balls, then the props and the components that keep the picture alive.
 * That order matters, because AddProps, Rivals and Party look for figures among the root's nodes.
 * Party starts afresh whenever it is enabled; Rivals watches the two shirts and dresses the crowd
 * after them.
 */
namespace DuridaRuvir;

/// <summary>
/// Who stands behind a screen: <c>Resources.Instantiate("Backdrops/menu")</c> gives the figures with a camera of their own, drawn over the
/// match's while it is on. Places are in metres.
/// </summary>
internal static partial class Backdrop
{
    /// <summary>
    /// An empty Person makes him the rival in Build. Pose is the part of a clip's name that follows
    /// "Animations/striker@".
    /// </summary>
    private sealed record Actor(string Person, Vector3 Place, float Yaw, string Pose, Mood Mood, int Number = 9, Role Role = Role.Striker)
    {
        public FigureLook Look => new() { Role = Role, Person = Person, Number = Number };
    }

    /// <summary>
    /// Shot names the camera's place, and several stages may share one. Paper is the number of
    /// strips; 0 leaves out Party as well, so nobody jumps.
    /// </summary>
    private sealed record Stage(string Shot, Actor[] Actors, Vector3[] Balls, int Paper = 0);

    /// <summary>
    /// The captain comes first: Build calls the mates "Player" too, and AddProps looks for the man
    /// who lifts the cup by that name.
    /// </summary>
    private static readonly Actor[] Champions =
    [
        Striker(new(0, 0, 13), 0, "pose_lift", Mood.Joy),
        Mate("mate1", -1.25f, 12.3f, 20), Mate("mate2", 1.25f, 12.3f, -20), Mate("mate3", -2.35f, 11.6f, 28.6f),
        Mate("mate4", 2.35f, 11.6f, -28.6f),
    ];

    /// <summary>
    /// Keys are what follows "Backdrops/" in the Template paths on Build. A path without its row
    /// here makes the lookup throw.
    /// </summary>
    private static readonly Dictionary<string, Stage> Table = new()
    {
        ["menu"] = new("menu", [Striker(new(1.40f, 0, 40.75f), -23, "pose_foot", Mood.Calm)], [new(1.13f, 0.11f, 41.12f)]),
        ["mode"] = new("menu", [Striker(new(0.83f, 0, 40.7f), 35.5f, "pose_kick", Mood.Effort)], [new(0.70f, 0.86f, 42.75f)]),
        ["keep"] = new("menu", [Keeper(new(1.05f, 0, 40.9f), -2, "pose_ready", Mood.Focus)], [new(0.93f, 1.08f, 42.4f)]),
        ["cheer"] = new("cheer", [Striker(new(1.52f, 0, 12.7f), -17, "pose_cheer", Mood.Joy)], [], 150),
        ["mineCoin"] = new("mine", [Striker(new(1.52f, 0, 11.9f), -14, "pose_cheer", Mood.Joy)], [], 120),
        ["mineDiamond"] = new("mine", [Striker(new(1.52f, 0, 11.9f), -14, "pose_cheer", Mood.Joy)], [], 120),
        ["out"] = new("out", [Striker(new(1.42f, 0, 12.6f), -31.5f, "pose_sad", Mood.Woe)], []),
        ["tired"] = new("tired", [Striker(new(1.45f, 0, 12.9f), -35.5f, "pose_tired", Mood.Effort)], [new(0.42f, 0.11f, 12.7f)]),
        ["outKeeper"] = new("outKeeper", [Keeper(new(1.42f, 0, 15.8f), -31.5f, "pose_sad", Mood.Woe)], []),
        ["tiredKeeper"] = new("tired", [Keeper(new(1.45f, 0, 12.9f), -35.5f, "pose_tired", Mood.Effort)], [new(0.42f, 0.11f, 12.7f)]),
        ["photo"] = new("photo", [Striker(new(0, 0, 12.9f), 16, "pose_slide", Mood.Joy)], [], 70),
        ["photoKeeper"] = new("photo", [Keeper(new(0, 0, 12.9f), 16, "pose_slide", Mood.Joy)], [], 70),
        ["review"] = new("photo", [Striker(new(0, 0, 12.9f), 16, "pose_fold", Mood.Focus)], []),
        ["umpire"] = new("photo", [new("coach", new(0, 0, 12.9f), 16, "pose_fold", Mood.Calm, 0, Role.Coach)], []),
        ["versus"] = new("versus", [
            Striker(new(-1.60f, 0, 13.4f), 41, "pose_foot", Mood.Focus),
            new("", new(1.60f, 0, 13.4f), -41, "pose_fold", Mood.Focus, 10)], [new(-1.19f, 0.11f, 13.70f)]),
        ["champion"] = new("champion", Champions, [], 190),
        ["shareCup"] = new("champion", Champions, [], 190),
        ["shareSave"] = new("shareSave", [new("heroKeeper", new(-1.1f, 0.75f, 1.2f), 0, "pose_dive", Mood.Effort, 1, Role.Keeper)],
            [new(1.05f, 1.9f, 1.35f)]),
        ["shareStrike"] = new("menu", [Striker(new(-0.35f, 0, 40.7f), 35.5f, "pose_kick", Mood.Effort)], [new(0.28f, 0.86f, 42.75f)]),
        ["save"] = new("menu", [Keeper(new(1.25f, 0, 40.75f), -14, "pose_hold", Mood.Calm)], []),
        ["splash"] = new("menu", [Striker(new(1.40f, 0, 40.75f), -23, "pose_foot", Mood.Calm)], [new(-0.28f, 0.11f, 41.12f)]),
        ["toss"] = new("toss", [], []),
        ["landed"] = new("menu", [], []),
        ["cup"] = new("cup", [], []),
        ["box"] = new("box", [], []),
        ["boxOpen"] = new("boxOpen", [], []),
        ["undo"] = new("undo", [], []),
        ["net"] = new("net", [], []),
        ["coach"] = Waits("coach"), ["coach2"] = Waits("coach2"), ["coach3"] = Waits("coach3"), ["coach4"] = Waits("coach4"),
        ["coachBusy"] = Works("coach"), ["coachBusy2"] = Works("coach2"),
        ["coachBusy3"] = Works("coach3"), ["coachBusy4"] = Works("coach4"),
    };

    /// <summary>Who stands in the first picture.</summary>
    public static void MakeAhead()
    {
        // Asks for the same look, mood and hands that the stage "menu" will need, and drops the
        // results. If another stage comes first, its key belongs here.
        foreach (var a in Table["menu"].Actors) _ = (FigureArt.Meshes(a.Look), FigureArt.Face(a.Mood, a.Look.Hands));
    }

    private static Actor Striker(Vector3 place, float yaw, string pose, Mood mood) => new("hero", place, yaw, pose, mood);
    private static Actor Keeper(Vector3 place, float yaw, string pose, Mood mood) =>
        new("heroKeeper", place, yaw, pose, mood, 1, Role.Keeper);
    /// <summary>
    /// Number 0 keeps Figure.Show from choosing a colour for a number. The pose is the one that
    /// Party rests in, so Build gives each mate the jump as well.
    /// </summary>
    private static Actor Mate(string name, float x, float z, float yaw) =>
        new(name, new(x, 0, z), yaw, "pose_cheer", Mood.Joy, 0, Role.Mate);
    private static Stage Waits(string coach) => Coach(coach, -20, "wait_b");
    private static Stage Works(string coach) => Coach(coach, -28.6f, "coach_work");
    /// <summary>
    /// The name goes into Person only; the shot is "coach" for all of them, so "coach2" and
    /// "coachBusy2" differ just in yaw and pose.
    /// </summary>
    private static Stage Coach(string name, float yaw, string pose) =>
        new("coach", [new(name, new(1.5f, 0, 12.6f), yaw, pose, Mood.Calm, 0, Role.Coach)], []);

    [Template("Backdrops/menu"), Template("Backdrops/mode"), Template("Backdrops/keep"), Template("Backdrops/cheer"),
        Template("Backdrops/out"), Template("Backdrops/tired"), Template("Backdrops/outKeeper"), Template("Backdrops/tiredKeeper"),
        Template("Backdrops/save"), Template("Backdrops/splash"), Template("Backdrops/toss"), Template("Backdrops/landed"),
        Template("Backdrops/cup"), Template("Backdrops/box"), Template("Backdrops/boxOpen"), Template("Backdrops/undo"),
        Template("Backdrops/net"), Template("Backdrops/photo"), Template("Backdrops/photoKeeper"), Template("Backdrops/review"),
        Template("Backdrops/umpire"), Template("Backdrops/versus"), Template("Backdrops/champion"), Template("Backdrops/coach"),
        Template("Backdrops/coach2"), Template("Backdrops/coach3"), Template("Backdrops/coach4"), Template("Backdrops/coachBusy"),
        Template("Backdrops/coachBusy2"), Template("Backdrops/coachBusy3"), Template("Backdrops/coachBusy4"),
        Template("Backdrops/mineCoin"), Template("Backdrops/mineDiamond"), Template("Backdrops/shareCup"),
        Template("Backdrops/shareSave"), Template("Backdrops/shareStrike")]
    private static Node Build(string path)
    {
        string name = path["Backdrops/".Length..];
        var stage = Table[name];
        var root = new Node(path);
        var camera = Shots.Add(root, "Camera", stage.Shot).Need<Camera>();
        // The masks below go by the shot and not by the name, so "splash", "landed" and the others
        // with the shot "menu" lose the left lamps too.
        camera.Order = 1;
        // It would end the word that stands there like a full stop, or peep out below the box.
        if (stage.Shot is "out" or "outKeeper" or "box" or "boxOpen") camera.LayerMask = ~Layers.Mask("Spot");
        // Words stand there, and dimmed behind these the lamps look broken.
        else if (stage.Shot is "menu" or "toss") camera.LayerMask = ~Layers.Mask(StadiumArt.LeftLamps);
        foreach (var a in stage.Actors)
        {
            // The figure called "Player" gets the shirt of the player's nation; a rival has the head that his nation has in the match.
            var (called, kit) = a.Role == Role.Coach ? ("Coach", Outfit.Coach) : a.Person.Length == 0 ? ("Rival", Outfit.Red)
                : ("Player", Outfit.Home);
            var player = FigureArt.Build(called, a.Look, kit, a.Place, a.Yaw, a.Pose, a.Mood);
            player.Parent = root;
            if (a.Pose == "pose_hold") HoldBall(player);
            var moves = player.Need<Animation>();
            // Party counts its seconds in real time. The clips have to run by the same clock, or
            // the change from jump to rest would come at another point of the jump.
            moves.OnRealTime = true;
            // Without a clip, or with one that does not loop, he keeps the pose that he was built
            // in and nothing is played.
            if (Resources.Load<Clip>("Animations/striker@" + a.Pose) is not { } pose) continue;
            // The cheering pose is played whether it loops or not. Its man gets the jump as a
            // second clip, and by that clip Party finds him later.
            if (a.Pose == Party.Rests) moves.AddClip(Resources.Load<Clip>("Animations/striker@" + Party.Jumps)!);
            else if (!pose.Loop) continue;
            moves.AddClip(pose);
            moves.Play(a.Pose);
        }
        foreach (var b in stage.Balls) BallArt.Put(root, b);
        AddProps(root, name);
        if (name == "versus") root.Add<Rivals>();
        // This goes by the name: "splash" has the same man in the same shot, but he does not get
        // the component.
        if (name == "menu") root.Find("Player")!.Add<LookOver>();
        if (name is "out" or "outKeeper") root.Add<CameraTrack>(t => t.Keys = Nearer(Shots.Table[stage.Shot]));
        // This comes after the figures, because Party starts their jumps as soon as it is enabled
        // and they need the clip by then.
        if (stage.Paper > 0) root.Add("Paper", n => Paper(n, stage.Paper, Shots.Table[stage.Shot].At));
        return root;
    }

    /// <summary>While somebody takes it badly the camera comes a little nearer to him.</summary>
    private static CameraTrack.Key[] Nearer(Shots.Shot shot)
    {
        // Measured from the shot, the camera goes from 0.4 m to -0.5 m along z by time 1.9, so it
        // travels 0.9 m, while the point it looks at shifts by only 0.10 and 0.06 m.
        return [Key(0, new(-0.05f, 0.10f, 0.4f), default), Key(1.9f, new(0.30f, 0.05f, -0.5f), new(0.10f, 0.06f, 0))];

        // The offsets are metres, so they are added before World converts the sum.
        CameraTrack.Key Key(float time, Vector3 from, Vector3 at) =>
            new(time, World(shot.From + from), World(shot.At + at), shot.Angle, Ease.Out);
        static Vector3 World(Vector3 p) => Metres.ToWorld(p.X, p.Y, p.Z);
    }

    /// <summary>Between the palms.</summary>
    private static void HoldBall(Node player)
    {
        // The hands are measured as they are now, so the figure must already be in its pose. The
        // ball hangs on the figure and not on a hand: arms that moved later would leave it behind.
        var palm = Metres.ToUnits(0, -0.11f, 0);
        var between = (player.FindDeep("handL")!.TransformPoint(palm) + player.FindDeep("handR")!.TransformPoint(palm)) / 2;
        var ball = BallArt.Plain("Ball", default);
        ball.Parent = player;
        ball.Position = between + player.Forward * 0.2f;
    }

    /// <summary>Behind two who will meet sit those who came for them.</summary>
    private sealed class Rivals : Component
    {
        /// <summary>
        /// The sum of both shirt materials' versions when the crowd was last dressed. One number
        /// stands for the two, and the crowd is dressed again only when it differs.
        /// </summary>
        private int _seen = -1;

        protected override void LateUpdate()
        {
            // The first figure among the children counts as the own man and the last one after him
            // as the other, so the order of the actors in "versus" decides whose kit is whose.
            Figure? own = null, other = null;
            foreach (var n in Node.Children)
                if (n.Get<Figure>() is { } f) (own, other) = own is null ? (f, null) : (own, f);
            // The "is var" part only gives the sum a name and cannot fail. With fewer than two
            // figures _seen stays as it was, and the next frame tries again.
            if (own is null || other is null || own.Upper.Material.Version + other.Upper.Material.Version is var version
                && version == _seen) return;
            _seen = version;
            MatchFigure.Wear(Kit(own), Kit(other));
        }

        private static (Color, Color) Kit(Figure f) => (f.Upper.Material.GetColor("_Clr1"), f.Upper.Material.GetColor("_Clr2"));
    }

    /// <summary>Behind winners the stands are glad, paper falls and the men jump, each time they come. Then all is still.</summary>
    private sealed class Party : Component
    {
        public const string Jumps = "coach_cheer", Rests = "pose_cheer";
        /// <summary>
        /// Counted from the moment of enabling and the same for all, though the later men begin
        /// further on in the clip.
        /// </summary>
        private const float JumpSecs = 4.7f;

        public Particles Paper = null!;
        private bool _begun, _rests;
        private double _since;

        protected override void WhenEnabled()
        {
            (_begun, _rests, _since) = (false, false, Time.RealTime);
            Strew(Paper);
            int i = 0;
            foreach (var man in Men())
            {
                // Each man begins 0.7 seconds further into the clip, at 0, 0.7, 1.4 and 2.1 for
                // the four mates, so that they do not jump as one. Men lets through only those who
                // have the clip, so it is there.
                man[Jumps]!.Time = 0.7f * i++;
                man.Play(Jumps);
            }
        }

        protected override void Update()
        {
            // The stands are told in the first Update after enabling, and _begun keeps it to that
            // one. Without a current StadiumView nobody is told.
            if (!_begun) StadiumView.Current?.Celebrate(Node);
            _begun = true;
            // Without _rests the cross-fade would be called again in every frame after JumpSecs.
            if (_rests || Time.RealTime - _since < JumpSecs) return;
            _rests = true;
            foreach (var man in Men()) man.CrossFade(Rests, 0.25f);
        }

        /// <summary>
        /// The paper hangs on the root, so its siblings are the figures. The captain was not given
        /// the jump by Build, so he is left out and goes on lifting the cup.
        /// </summary>
        private IEnumerable<Animation> Men() =>
            Node.Parent!.Children.Select(static n => n.Get<Animation>()).OfType<Animation>().Where(static a => a[Jumps] is not null);
    }

    private static readonly int[] PaperColors = [0xFFD21E, 0xFFFFFF, 0x2F4BFF, 0xFF6B2C];

    /// <summary>Strips that fall for a win.</summary>
    private static void Paper(Node n, int count, Vector3 around)
    {
        n.LocalPosition = Metres.ToWorld(around.X, around.Y, around.Z + 1.4f);
        var paper = n.Add<Particles>(p =>
        {
            // The strips spin and show both sides, so the material is double-sided. The array is
            // made once, and Strew fills the same one again each time.
            p.Material = new Material { Name = "paper", Shading = Shading.Flat, DoubleSided = true, Fog = false };
            (p.Gravity, p.Drag, p.Items) = (new Vector3(0, -5, 0), 1.6f, new Particles.Particle[count]);
        });
        // Paper must be set before Party is enabled, because WhenEnabled strews it at once.
        n.Add<Party>(p => p.Paper = paper);
    }

    private static void Strew(Particles paper)
    {
        // Count goes back to the whole array, so that all strips fall again whatever was left of
        // them. Colours go round by index: with four of them, strip 5 gets the second.
        paper.Count = paper.Items.Length;
        for (int i = 0; i < paper.Count; i++)
            paper.Items[i] = new Particles.Particle
            {
                Position = new Vector3(Rng.Range(-15f, 15f), Rng.Range(-8f, 14f), Rng.Range(-10f, 10f)),
                Velocity = new Vector3(0, -2, 0),
                Turn = new Vector3(Rng.Range(0f, 6f), Rng.Range(0f, 6f), Rng.Range(0f, 6f)),
                Spin = new Vector3(Rng.Range(-4f, 4f), Rng.Range(-2f, 2f), Rng.Range(-4f, 4f)),
                Size = new Vector2(Rng.Range(0.17f, 0.32f), Rng.Range(0.45f, 0.7f)),
                Color = Color.Rgb(PaperColors[i % PaperColors.Length]).Packed, Life = 8,
            };
    }
}
