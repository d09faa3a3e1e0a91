/*
 * Checks that a running match allocates nothing and that the assets which tables and menus name
 * can be loaded. The first test plays the same moves twice in the gallery scene and measures the
 * second time. The other instantiates each backdrop, looks for its camera and its balls' shadows,
 * and then compares the tables' frames with the lengths of their clips.
 */
using DuridaRuvir;

namespace Tests;

public class MatchSceneTests
{
    [Fact]
    public void The_running_match_takes_no_memory() => Fresh.Run(() =>
    {
        Scenes.Load("MatchGallery");
        var keeper = Scenes.FindNode("/Gallery/keeper")!.Need<Animation>();
        var striker = Scenes.FindNode("/Gallery/striker")!.Need<Animation>();
        // The clips that Run fades to are added beforehand, so that loading them isn't part of the
        // measurement.
        foreach (var (who, clip) in ((Animation, string)[])[(keeper, "keeper@save_26"), (keeper, "keeper@idle_a"),
            (striker, "striker@kickRight_a")])
            who.AddClip(Resources.Load<Clip>("Animations/" + clip)!);
        Input.Push(new InputEvent(InputKind.Text, Key.None, default, Time.RealTime, Text: "shoot 1 1 25"));
        // A first pass, not measured: whatever is allocated only once, on first use, is done
        // before the count.
        Run();
        Assert.Equal(0, Fresh.Allocated(Run));

        void Run()
        {
            striker.CrossFade("kickRight_a");
            keeper.CrossFade("idle_a");
            Fresh.Steps(10);
            keeper.CrossFade("save_26");
            Fresh.Steps(30);
        }
    });

    [Fact]
    public void Every_backdrop_and_every_clip_of_the_tables_is_there() => Fresh.Run(() =>
    {
        var at = Scenes.Persistent.Add("Screens");
        int balls = 0;
        foreach (var path in Resources.TemplatePaths.Where(static p => p.StartsWith("Backdrops/", StringComparison.Ordinal)).ToArray())
        {
            var n = Resources.Instantiate(path, at);
            Assert.True(n is not null, path);
            Assert.NotNull(n.GetBelow<Camera>());
            // Where goals are shown as balls there are some.
            n.Send("ShowGoals", (int[])[3, 12, 1]);
            // Grouped by mesh name, so that balls and shadows can be looked up. A name that is
            // missing gives an empty group, not an error.
            var things = n.GetAllBelow<MeshRenderer>().ToLookup(static r => r.Mesh?.Name, static r => r.Node.Position);
            // Balls 0.2 m up or higher need no shadow.
            foreach (var ball in things["ball"].Where(static b => b.Y < 0.2f * Metres.Units))
            {
                balls++;
                // Height is dropped, so only the offset in the ground plane counts.
                Assert.True(things["ball shadow"].Any(s => (s - ball) with { Y = 0 } is var off && off.Length() < 0.01f),
                    $"{path}: the ball at {ball} floats");
            }
            n.DestroyNow();
        }
        // Guards the loop above, which would pass without checking a thing if no ball were found.
        Assert.InRange(balls, 10, 40);
        // The frame in a row has to lie before the end of its clip: frame 24 needs more than 24 /
        // 30 = 0.8 s.
        foreach (var (who, table, part) in ((string, string, string)[])[("keeper", "KeeperData", "SaveData"),
            ("keeper", "KeeperData", "MissData"), ("striker", "StrikerData", "StrikeData")])
            foreach (var row in Json.Parse(Resources.Text("Text/" + table))![part].Items)
                Assert.True(Resources.Load<Clip>($"Animations/{who}@{row[0].AsText}") is { } c
                    && c.Length > row[1].AsFloat / 30, $"{row}");
        foreach (var name in (string[])["keeper@idle_a", "keeper@distract_a", "keeper@newHighScorePoses", "striker@idle_a",
            "striker@newHighScorePoses"])
            Assert.NotNull(Resources.Load<Clip>("Animations/" + name));
        Assert.Null(Resources.Load<Clip>("Animations/keeper@nothing"));
    });
}
