using System.Numerics;
using DuridaRuvir;

namespace Tests;

/// <summary>Scenes, templates, copies and places in the tree.</summary>
public class TreeTests
{
    private sealed class Row : Component
    {
        public Label Title = null!;
        public Node[] Parts = [];
        public List<(Node Node, int Index)> Places = [];
        public readonly Dictionary<string, Component> ByName = [];
        public Action? Act;
        public Component? Outside;
        public int Clicks, Woken;
        private Routine _running;

        protected override void Wake()
        {
            Woken++;
            _running = Run(corForever());
        }

        private static async Routine corForever() { while (true) await Wait.NextFrame; }
        public void StopIt() => _running.Stop();
        public void OnRow() => Clicks++;
    }

    [Fact]
    public void A_copy_of_a_live_node_leads_to_its_own_parts() => Fresh.Run(() =>
    {
        var list = Scenes.Persistent.Add("List");
        var shared = list.Add<Row>();
        var node = list.Add("Row");
        node.LocalPosition = new Vector3(3, 4, 5);
        var label = node.Add("Title").Add<Label>(static l => l.Text = "first");
        var row = node.Add<Row>(r => (r.Title, r.Parts, r.Outside) = (label, [label.Node], shared));
        row.Places.Add((label.Node, 7));
        row.ByName["title"] = label;
        row.Act = () => label.Text += "!";
        var button = node.Add("Go").Add<Button>(b => (b.Target, b.Message, b.UserData) = (row, nameof(Row.OnRow), "item"));
        button.Clicked = row.OnRow;
        Fresh.Steps();

        var copy = node.Clone(beforeWake: static n => n.Need<Row>().Title.Text = "second");
        var its = copy.Need<Row>();
        Assert.Equal("/List/Row", copy.Path);
        Assert.Equal(node.LocalPosition, copy.LocalPosition);
        Assert.Same(copy.Find("Title"), its.Title.Node);
        Assert.Same(its.Title.Node, its.Parts[0]);
        Assert.Equal((its.Title.Node, 7), its.Places[0]);
        Assert.Same(its.Title, its.ByName["title"]);
        Assert.Same(shared, its.Outside);
        its.Act!();
        Assert.Equal(("first", "second!"), (label.Text, its.Title.Text));
        var its_button = copy.Find("Go")!.Need<Button>();
        its_button.Click();
        Assert.Equal((0, 2, "item"), (row.Clicks, its.Clicks, its_button.UserData));

        // It woke once as itself, and what runs on the original is not its to stop.
        Assert.Equal((1, 2), (row.Woken, its.Woken));
        Assert.Equal(3, Routine.Alive);
        its.StopIt();
        Assert.Equal(2, Routine.Alive);
        copy.DestroyNow();
        Assert.True(label.Exists());
    });

    [Scene("TreeTests.Ground")]
    private static void Ground(Scene scene)
    {
        scene.Add("Ground", static n => n.Add("Players").Add("striker"));
        scene.Add("Stand");
    }

    [Scene("TreeTests.Broken")]
    private static void Broken(Scene scene) => throw new InvalidOperationException("no grass");

    [Template("TreeTests/Ball")]
    private static Node Ball() => new("ball");

    [Fact]
    public void Scenes_load_beside_each_other_and_go_one_by_one() => Fresh.Run(() =>
    {
        var order = new List<string>();
        var held = Scenes.LoadAsync("TreeTests.Ground", allowActivation: false)!;
        var low = Scenes.LoadAsync("TreeTests.Ground")!;
        var high = Scenes.LoadAsync("TreeTests.Ground")!;
        high.Priority = 1;
        low.Completed = _ => order.Add("low");
        high.Completed = _ => order.Add("high");
        var progress = new List<float>();
        for (int i = 0; i < Scenes.LoadFrames; i++)
        {
            Assert.False(low.IsDone);
            progress.Add(low.Progress);
            Fresh.Steps();
        }
        Assert.Equal(["high", "low"], order);
        Assert.Equal((1f, true, "TreeTests.Ground"), (low.Progress, low.IsDone, low.Scene!.Name));
        Assert.True(progress[0] == 0 && progress[^1] is > 0 and < 1);
        Fresh.Steps(10);
        Assert.False(held.IsDone);
        held.AllowActivation = true;
        Fresh.Steps();
        Assert.Equal(3, Scenes.Loaded.Count);

        var striker = Scenes.FindNode("/Ground/Players/striker")!;
        Assert.Same(striker.Scene, Scenes.Loaded[0]);
        Assert.Equal(["Ground", "Stand"], striker.Scene!.Roots.Select(static r => r.Name));
        Scenes.Persist(striker);
        Scenes.Unload(Scenes.Loaded[0]);
        Assert.True(striker.Exists());
        Assert.Equal(2, Scenes.Loaded.Count);
        Assert.NotNull(Scenes.FindNode("/Ground/Players/striker"));
    });

    [Fact]
    public void What_cannot_be_loaded_is_none_and_never_throws() => Fresh.Run(() =>
    {
        Assert.Null(Scenes.Load("TreeTests.Nowhere"));
        Assert.Null(Scenes.LoadAsync("TreeTests.Nowhere"));
        var broken = Scenes.LoadAsync("TreeTests.Broken")!;
        Fresh.Steps(Scenes.LoadFrames);
        Assert.Equal((true, 1f, null), (broken.IsDone, broken.Progress, broken.Scene));
        Assert.Equal(4, Fresh.TakeErrors().Length);

        Assert.Null(Resources.Instantiate("TreeTests/Nothing"));
        Assert.Null(Resources.Text("Text/Nothing"));
        Assert.Null(Resources.Bytes("../Engine.dll"));
        Assert.Null(Resources.Load<Mesh>("mesh/nothing"));
        Assert.Null(Scenes.FindNode("/Nowhere/at/all"));
        Assert.Equal("/ball", Resources.Instantiate("TreeTests/Ball")!.Path);
    });

    [Fact]
    public void A_node_keeps_its_place_in_the_world_when_asked() => Fresh.Run(() =>
    {
        var stand = Scenes.Persistent.Add("stand");
        (stand.LocalPosition, stand.LocalEuler, stand.LocalScale) = (new Vector3(10, 0, 0), new Vector3(0, 90, 0), new Vector3(2));
        var ball = Scenes.Persistent.Add("ball");
        ball.LocalPosition = new Vector3(1, 2, 3);
        int version = ball.PoseVersion;
        ball.SetParent(stand, keepWorldPose: true);
        Assert.True(Vector3.Distance(new Vector3(1, 2, 3), ball.Position) < 1e-4f);
        Assert.Equal(new Vector3(0.5f), ball.LocalScale);
        Assert.Equal(version + 1, ball.PoseVersion);
        stand.LocalPosition = default;
        Assert.Equal(version + 2, ball.PoseVersion);
        Assert.True(Vector3.Distance(new Vector3(-9, 2, 3), ball.Position) < 1e-4f);
        Assert.Throws<ArgumentException>(() => stand.Parent = ball);
    });
}
