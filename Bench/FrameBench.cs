/*
 * Measures what the engine allocates in a frame, for an empty world, a scene at rest and the same
 * scene in motion, and fails if the sum is above zero. Build makes the scene under the persistent
 * root: two figures, a screen of rows, and walkers to fill up the number of nodes. Its flag
 * decides whether tweens, clips and routines run, so the two scenes have the same nodes and differ
 * only in movement.
 */
namespace DuridaRuvir;

/// <summary>The engine's own load: 250 active nodes, 60 widgets and two figures of 16 joints, at rest and in motion.</summary>
public static class FrameBench
{
    [Bench("frames", "bytes and frames a second of a plain scene, beside an empty world")]
    private static int Run()
    {
        Host.Start(new HostSetup
        {
            Seed = 1, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc),
            Rooms = [typeof(Host).Assembly, typeof(FrameBench).Assembly]
        });
        Meter.Head();
        double bytes = Meter.Frames("empty world", static () => { });
        bytes += Meter.Frames("250 nodes, 60 widgets, 2 figures", static () => Build(moving: false));
        bytes += Meter.Frames("  with tweens, routines, clips", static () => Build(moving: true));
        if (bytes > 0) Console.WriteLine("A frame must allocate nothing.");
        return bytes > 0 ? 1 : 0;
    }

    public static void Build(bool moving)
    {
        var root = Scenes.Persistent.Add("Ground");
        for (int i = 0; i < 2; i++) AddFigure(root, moving);
        var screen = Scenes.Persistent.Add("Screen", static n => n.Add<UICamera>());
        for (int i = 0; i < 20; i++)
        {
            var row = screen.Add("Row" + i, static n => n.Add<Box>());
            row.LocalPosition = new Vector3(0, 300 - 30 * i, 0);
            row.Add("Name").Add<Label>(static l => l.Text = "A name");
            row.Add("Icon").Add<Sprite>(static s => s.Name = "icon/ball");
            if (!moving || i >= 10) continue;
            // Both ends are taken from the row's position, so it has to be set before. Only the
            // first ten rows move.
            row.Add(new TweenPosition
            {
                From = row.LocalPosition, To = row.LocalPosition + Vector3.UnitX * 50,
                Style = TweenStyle.PingPong, PlayOnWake = true
            });
        }
        // The ground with its figures has 1 + 2 * 17 = 35 nodes and the screen 1 + 20 * 3 = 61, so
        // 154 walkers are added. Numbering goes on from the two figures, and every fourth number
        // moves.
        for (int i = root.ChildCount; Count(root) + Count(screen) < 250; i++)
            root.Add("Walker" + i).Add<Walker>(w => w.Moving = moving && i % 4 == 0);
    }

    private static int Count(Node node) => 1 + node.Children.Sum(Count);

    private static void AddFigure(Node parent, bool moving)
    {
        var figure = parent.Add("Figure");
        var joints = new Node[16];
        for (int i = 0; i < joints.Length; i++)
        {
            // The joints form a binary tree: 1 and 2 hang on 0, 3 and 4 on 1, and 15 on 7, five
            // joints deep.
            joints[i] = (i == 0 ? figure : joints[(i - 1) / 2]).Add("Joint" + i);
            joints[i].LocalPosition = Vector3.UnitY;
        }
        var animation = figure.Add<Animation>(a => a.Joints = joints);
        // The first and last keys are equal, so the loop closes without a jump.
        animation.AddClip(new Clip
        {
            Name = "sway", Length = 2, Loop = true, Times = [0, 1, 2], Hips = [default, Vector3.UnitX, default],
            Joints = [.. new[] { 0f, 0.5f, 0f }
                .Select(turn => Enumerable.Repeat(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn), joints.Length).ToArray())],
        });
        if (moving) animation.Play("sway");
    }

    /// <summary>What most parts of a match do: look at the time, move a little, start something small now and then.</summary>
    private sealed class Walker : Component
    {
        public bool Moving;
        private float next;

        protected override void Update()
        {
            if (!Moving) return;
            Node.LocalPosition = new Vector3(MathF.Sin((float)Time.GameTime), 0, 0);
            // The timer begins at 0, so a moving walker starts its first routine in its first
            // update, and then one about every half second.
            if ((next -= Time.DeltaTime) > 0) return;
            next = 0.5f;
            Run(corPause());
        }

        private static async Routine corPause()
        {
            await Wait.Seconds(0.1);
            await Wait.Frames(2);
        }
    }
}
