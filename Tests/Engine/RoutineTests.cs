using DuridaRuvir;

namespace Tests;

public class RoutineTests
{
    private sealed class Runner : Component
    {
        public readonly List<string> Seen = [];
        public async Routine corParent()
        {
            Seen.Add("start");
            await Wait.NextFrame;
            await corChild();
            Seen.Add("after child " + Time.FrameCount);
        }
        private async Routine corChild()
        {
            await Wait.Frames(2);
            Seen.Add("child " + Time.FrameCount);
        }
    }

    [Fact]
    public void A_parent_goes_on_in_the_step_in_which_its_child_ends()
    {
        var node = Scenes.Persistent.Add("n");
        var r = node.Add<Runner>();
        int now = Time.FrameCount;
        var handle = r.Run(r.corParent());
        Assert.Equal(["start"], r.Seen);
        for (int i = 0; i < 5; i++) World.Step(1 / 60.0);
        Assert.Equal(["start", $"child {now + 3}", $"after child {now + 3}"], r.Seen);
        Assert.False(handle.IsRunning);
    }
}
