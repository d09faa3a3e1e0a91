/*
 * Tests Fresh, the ground on which the other tests stand. Fresh.Run gives its body a world with
 * its own static state: the locals of the test are shared with it, while Time and Prefs inside are
 * not those outside. What fails in the body is thrown to the caller, and a data folder handed to
 * several runs in turn carries saved values from one to the next.
 */
using DuridaRuvir;

namespace Tests;

public class FreshTests
{
    private enum Side { Left, Right }
    private sealed record Case(string Name, Side Side, int[] Numbers);

    [Theory]
    [InlineData(3)]
    public void The_body_sees_the_tests_variables_in_a_world_of_its_own(int frames)
    {
        int outside = Time.FrameCount, counted = 0;
        var c = new Case("a", Side.Right, [1, 2]);
        var seen = new List<string>();
        Fresh.Run(() =>
        {
            Fresh.Steps(frames);
            counted = Time.FrameCount;
            // Three frames of 1/60 s make 0.050 s, and the world's clock starts at noon, so
            // neither depends on the machine.
            seen.Add(FormattableString.Invariant($"{c.Name} {c.Side} {c.Numbers.Length} {Time.RealTime:0.000} {Time.UtcNow:HH:mm:ss}"));
        });
        Assert.Equal((3, "a Right 2 0.050 12:00:00"), (counted, seen.Single()));
        Assert.Equal(outside, Time.FrameCount);
    }

    /// <summary>Not that of the folder from which this one was copied.</summary>
    [Fact]
    public void A_world_holds_the_code_that_lies_here() => Fresh.Run(static () =>
    {
        var room = new DirectoryInfo(Path.GetDirectoryName(typeof(Host).Assembly.Location)!);
        // The folder may be a link to the real one, so the link is followed before the two paths
        // are compared.
        Assert.Equal(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory), (room.ResolveLinkTarget(true) ?? room).FullName);
    });

    [Fact]
    public void A_restart_finds_what_the_run_before_kept()
    {
        var data = Fresh.Folder();
        Fresh.Run(() => Prefs.SetInt("runs", 1), data);
        Fresh.Run(() => Assert.Equal(1, Prefs.GetInt("runs")), data);
    }

    [Fact]
    public void What_goes_wrong_inside_comes_out()
    {
        // The exception is caught by its type, so the world must use the same test library as the
        // outside, not a copy of its own.
        Assert.Throws<Xunit.Sdk.EqualException>(() => Fresh.Run(() => Assert.Equal(1, 2)));
        var e = Assert.ThrowsAny<Exception>(() => Fresh.Run(() =>
        {
            // A fault in a hook is caught and noted as an error; as nobody takes it with
            // TakeErrors, Run throws at the end.
            Scenes.Persistent.Add("n").Add<Faulty>();
            Fresh.Steps(1);
        }));
        Assert.Contains("a fault in an update", e.Message);
    }

    private sealed class Faulty : Component
    {
        protected override void Update() => throw new InvalidOperationException("a fault in an update");
    }

    [Fact]
    public void Two_copies_never_share_a_data_folder()
    {
        var data = Fresh.Folder();
        // The outer run still holds the folder, so the inner one is refused; one after the other
        // would be fine.
        Fresh.Run(() => Assert.Throws<InvalidOperationException>(() => Fresh.Run(() => { }, data)), data);
    }
}
