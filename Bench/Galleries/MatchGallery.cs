namespace DuridaRuvir;

/// <summary>
/// The match scene to look at, steered by typed words (play scripts: <c>type view striking</c>):
/// <code>
/// view NAME                          a camera of the shots' table; "view save 26" the one of that cell
/// view|look X Y Z X Y Z ANGLE        a camera of one's own, in metres: from where, to where, how wide
/// keeper|striker CLIP FRAME          one moment of a clip
/// strip keeper CLIP FROM STEP [YAW]  eight moments of a clip side by side, from a frame on
/// round keeper CLIP FRAME            one moment from eight sides
/// sides keeper CLIP FROM STEP        eight moments from four sides, for gaps at the joints
/// heads MOOD NAME NAME...            people of the figures' table side by side
/// team striker|keeper YAW BR...      nations side by side
/// ball X Y Z                         in metres; "ball 26" where that cell's save has it; "shoot X Y SPEED" over the line into the net
/// stage NAME                         a screen's backdrop; "stage off"
/// aim, safe                          veil on and off, posts green and white
/// cheer, groan                       how the stands take it
/// lamps PART                         from dark, 0, to full light, 1
/// count                              what the last picture cost
/// </code>
/// </summary>
internal sealed class MatchGallery : Component
{
    private Node keeper = null!, striker = null!, ball = null!, goal = null!, veil = null!, stadium = null!, camera = null!;
    private Node? stage;

    [Scene("MatchGallery")]
    private static void Layout(Scene scene) => scene.Add("Gallery").Add<MatchGallery>();

    protected override void Wake()
    {
        stadium = Make("Stadium");
        goal = Make("Stadium/Goal");
        veil = Make("Stadium/GoalCells");
        veil.SetActive(false);
        keeper = Make("Characters/keeper");
        striker = Make("Characters/striker");
        ball = Make("Ball");
        camera = Shots.Add(Node, "Camera", "striking");
        Node.Add("Floor", static n =>
        {
            n.LocalPosition = new Vector3(0, -2.5f, 0);
            n.Add<BoxCollider>(static c => c.Size = new Vector3(600, 5, 600));
        });
    }

    private Node Make(string path) => Resources.Instantiate(path, Node)!;

    protected override void Update()
    {
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } text }) Do(text.Split(' '));
    }

    private void Do(string[] words)
    {
        switch (words)
        {
            case ["view", "save", var cell]: Look(Shots.Save(Cells.Middle((int)Number(cell)))); break;
            case ["view", var x, var y, var z, var toX, var toY, var toZ, var angle]:
                Look(new(new(Number(x), Number(y), Number(z)), new(Number(toX), Number(toY), Number(toZ)), Number(angle)));
                break;
            case ["view", var name]: Look(Shots.Table[name]); break;
            case ["keeper", var clip, var frame]: Pose(keeper, "keeper", clip, Number(frame)); break;
            case ["striker", var clip, var frame]: Pose(striker, "striker", clip, Number(frame)); break;
            case ["look", ..] when words.Length == 8:
                float At(int i) => Number(words[i]);
                Look(new Shots.Shot(new(At(1), At(2), At(3)), new(At(4), At(5), At(6)), At(7), 200, 400));
                break;
            case ["strip", var who, var clip, var from, var step, .. var yaw]:
                Strip(who, clip, Number(from), Number(step), yaw.Length > 0 ? Number(yaw[0]) : who == "keeper" ? 0 : 70);
                break;
            case ["round", var who, var clip, var frame]: Strip(who, clip, Number(frame), 0, 0, 45); break;
            case ["sides", var who, var clip, var from, var step]:
                Strip(who, clip, Number(from), Number(step), 0);
                for (int side = 1; side < 4; side++) Row(who, clip, Number(from), Number(step), 90 * side, 0, 2.4f * side);
                Look(new Shots.Shot(new(0, 5.3f, 75), new(0, 4.75f, 30), 13.2f, 200, 400));
                break;
            case ["heads", var mood, .. var names]:
                Stage(Node.Add("Heads"));
                for (int i = 0; i < names.Length; i++)
                    Stand(i, names.Length, new FigureLook { Role = RoleOf(names[i]), Person = names[i], Number = 9 }, "", 0,
                        Enum.Parse<Mood>(mood, ignoreCase: true));
                break;
            case ["team", var who, var yaw, .. var codes]:
                Stage(Node.Add("Team"));
                for (int i = 0; i < codes.Length; i++)
                    Stand(i, codes.Length, new FigureLook { Role = RoleOf(who), Number = i % 2 == 0 ? 10 : 9 }, codes[i], Number(yaw),
                        Mood.Focus);
                break;
            case ["ball", var x, var y, var z]: Put(new(Number(x), Number(y), Number(z))); break;
            case ["ball", var cell]: Put(new(Cells.Middle((int)Number(cell)), Cells.SavedBefore)); break;
            case ["shoot", var x, var y, var speed]: Shoot(Number(x), Number(y), Number(speed)); break;
            case ["aim"]: veil.SetActive(!veil.ActiveSelf); break;
            case ["safe"]: Safe(); break;
            case ["count"]: Console.WriteLine($"{Graphics.Device?.DrawCalls} draw calls, {Graphics.Device?.Triangles} triangles"); break;
            case ["lamps", var part]: stadium.Broadcast("LightLamps", Number(part)); break;
            case ["groan"]: stadium.Broadcast("Groan"); break;
            case ["cheer"]: stadium.Broadcast("Cheer"); break;
            case ["stage", "off"]: Stage(null); break;
            case ["stage", var name]:
                Stage(Make("Backdrops/" + name));
                stage!.Send("ShowGoals", new[] { 18, 9, 25 });
                break;
            default: Log.Error($"The gallery does not know '{string.Join(' ', words)}'"); break;
        }
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private void Look(Shots.Shot shot)
    {
        camera.DestroyNow();
        camera = Shots.Add(Node, "Camera", shot);
    }

    private static void Pose(Node who, string folder, string clip, float frame)
    {
        var animation = who.Need<Animation>();
        if (animation[clip] is null && Resources.Load<Clip>($"Animations/{folder}@{clip}") is { } found) animation.AddClip(found);
        animation.Stop();
        animation.Sample(clip, frame / 30);
    }

    private void Stage(Node? stage)
    {
        this.stage?.DestroyNow();
        this.stage = stage;
        foreach (var n in (Node[])[striker, keeper, ball]) n.SetActive(stage is null);
    }

    private static Role RoleOf(string name) =>
        name switch
        {
            "keeper" or "heroKeeper" => Role.Keeper,
            "coach" => Role.Coach,
            _ =>
        name.StartsWith("mate") ? Role.Mate : Role.Striker
        };

    private void Stand(int i, int count, FigureLook look, string nation, float yaw, Mood mood)
    {
        var kit = look.Role == Role.Coach ? Outfit.Coach : Outfit.Home;
        var one = FigureArt.Build(look.Keeper ? "keeper" : "striker", look, kit, new((i - (count - 1) / 2f) * 0.9f, 0, 4), yaw,
            "idle_a", mood);
        one.Parent = stage;
        if (nation.Length > 0) CharacterBase.Dress(one, WorldCupModeConfig.Get().cpn.GetNationData(nation));
    }

    private void Strip(string who, string clip, float from, float step, float yaw, float turn = 0)
    {
        Stage(Node.Add("Strip"));
        Look(new Shots.Shot(new(0, 2.2f, 75), new(0, 1.2f, 30), 13.2f, 200, 400));
        Row(who, clip, from, step, yaw, turn);
    }

    private void Row(string who, string clip, float from, float step, float yaw, float turn, float up = 0)
    {
        const int moments = 8;
        const float apart = 2.2f;
        bool keeper = who == "keeper";
        var look = new FigureLook
        {
            Role = keeper ? Role.Keeper : Role.Striker, Person = keeper ? "heroKeeper" : "hero",
            Number = keeper ? 1 : 9
        };
        for (int i = 0; i < moments; i++)
        {
            var place = new Vector3((i - (moments - 1) / 2f) * apart, up, 30);
            var one = FigureArt.Build(who, look, keeper ? Outfit.Keeper : Outfit.Home, place, yaw + turn * i);
            one.Need<Figure>().ShowMood(FigureTables.MoodAt(clip, (from + step * i) / 30));
            one.Parent = stage;
            Pose(one, who, clip, from + step * i);
        }
    }

    private void Put(Vector3 metres)
    {
        ball.Need<RigidBody>().Simulated = false;
        ball.Need<ClothRigidBody>().Enabled = ball.Need<ClothCollider>().Enabled = false;
        ball.Position = Metres.ToWorld(metres.X, metres.Y, metres.Z);
    }

    private void Shoot(float x, float y, float speed)
    {
        Put(new(x, y, 0));
        ball.Need<ClothRigidBody>().Enabled = ball.Need<ClothCollider>().Enabled = true;
        var body = ball.Need<RigidBody>();
        (body.Simulated, body.Velocity) = (true, new Vector3(0, 0, -speed * Metres.Units));
    }

    private void Safe()
    {
        var m = goal.Find("GoalPoles")!.Need<MeshRenderer>().Material;
        m.Striped = !m.Striped;
        m.Color = m.Striped ? Color.Rgb(0x00C389) : Color.White;
    }
}
