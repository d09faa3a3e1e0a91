/*
 * Checks casts and rolling balls against the four kinds of collider. Make sets up a turned shape
 * near z = -40, and the casts are checked against ClosestPoint, a second way to find the same
 * distance. Further tests cover a ball that already touches a box, which layers and nodes a cast
 * sees, what stays in memory after a ball is destroyed, and a body that is thrown and comes to
 * rest.
 */
using DuridaRuvir;

namespace Tests;

public class PhysicsTests
{
    /// <summary>
    /// The names also serve as the names of the nodes and of their layers; "mesh" is the kind that
    /// Make takes for any other word.
    /// </summary>
    private static readonly string[] Shapes = ["sphere", "capsule", "box", "mesh"];

    /// <summary>A turned and moved shape of each kind, about 4 across.</summary>
    private static Collider Make(string kind)
    {
        var n = Scenes.Persistent.Add(kind);
        n.Position = new Vector3(1, 2, -40);
        n.LocalEuler = new Vector3(30, 50, 10);
        return kind switch
        {
            "sphere" => n.Add<SphereCollider>(static c => (c.Center, c.Radius) = (new Vector3(0.5f, 0, 0), 1.4f)),
            "capsule" =>
                n.Add<CapsuleCollider>(static c => (c.Start, c.End, c.Radius) = (new Vector3(0, -2, 0), new Vector3(0, 2, 0.5f), 0.5f)),
            "box" => n.Add<BoxCollider>(static c => c.Size = new Vector3(4, 1, 2)),
            _ => n.Add<MeshCollider>(static c => c.Mesh = new Mesh
            {
                Name = "", Normals = [], Colors = [],
                Positions = [new(-2, 0, -1), new(2, 0, -1), new(0, 1, 2), new(0, 1, 2), new(2, 0, -1), new(2, 3, 1)],
            }),
        };
    }

    [Fact]
    public void A_moving_sphere_stops_where_it_first_touches() => Fresh.Run(() =>
    {
        foreach (var kind in Shapes)
        {
            var shape = Make(kind);
            // A fixed seed, so that a failure with a given number can be repeated.
            var dice = new Random(4);
            int hits = 0;
            for (int i = 0; i < 3000; i++)
            {
                // Starts up to 6 away on each axis and aims at a point up to 4 away, so that there
                // are hits, misses and starts inside.
                Vector3 from = Somewhere(dice, 6) + shape.Node.Position,
                    way = Vector3.Normalize(Somewhere(dice, 4) + shape.Node.Position - from);
                // Each tenth sphere is hardly more than a ray, to try edges and corners.
                float radius = i % 10 == 0 ? 0.02f : (float)dice.NextDouble();
                bool hit = Physics.SphereCast(from, radius, way, 8, Layers.All, out var h);
                float start = Gap(from, radius);
                // So close to touching that rounding decides whether the start is inside; either
                // answer would do.
                if (MathF.Abs(start) < 0.001f) continue;
                if (start < 0)
                {
                    // A sphere that overlaps at the start is left out by SphereCast, but reported
                    // by SphereCastAll with distance 0.
                    Assert.False(hit, $"{kind} {i}: met while inside");
                    Span<CastHit> all = new CastHit[2];
                    Assert.Equal(1, Physics.SphereCastAll(from, radius, way, 8, Layers.All, all));
                    Assert.Equal(0, all[0].Distance);
                    continue;
                }
                // Walks the way in steps of 0.1 up to just before the hit, or all 8 without one,
                // and must not find the sphere inside the shape. This catches hits that are missed
                // or come too late.
                float end = hit ? h.Distance - 0.01f : 8;
                for (float t = 0; t < end; t += 0.1f)
                    Assert.True(Gap(from + way * t, radius) > -0.002f, $"{kind} {i}: goes through at {t} of {end}");
                if (!hit) continue;
                hits++;
                var at = from + way * h.Distance;
                // Here the sphere must just touch, so a hit reported too early fails.
                Assert.True(MathF.Abs(Gap(at, radius)) < 0.003f, $"{kind} {i}: stops {Gap(at, radius)} away");
                // From the point of contact, one radius along the normal leads back to the centre
                // of the sphere.
                Assert.True((h.Point + h.Normal * radius - at).Length() < 0.005f, $"{kind} {i}: point and normal are off");
                Assert.True(Vector3.Dot(h.Normal, way) < 0.001f);
            }
            // Without this the test would also pass if the casts hardly met anything.
            Assert.True(hits > 500);
            shape.Node.DestroyNow();

            // The space between the sphere and the shape, negative where they overlap.
            float Gap(Vector3 p, float radius) => (shape.ClosestPoint(p) - p).Length() - radius;
        }

        static Vector3 Somewhere(Random dice, float size) =>
            (new Vector3((float)dice.NextDouble(), (float)dice.NextDouble(), (float)dice.NextDouble()) * 2 - Vector3.One) * size;
    });

    /// <summary>The ball lies at the board, far from the middle of the pitch.</summary>
    [Fact]
    public void A_ball_that_touches_a_box_meets_it_when_it_moves_towards_it() => Fresh.Run(() =>
    {
        var box = Scenes.Persistent.Add("board");
        box.Position = new Vector3(20, 3, -110);
        box.Add<BoxCollider>(static c => c.Size = new Vector3(10, 6, 1));
        // Half the box's depth plus the ball's radius: the two touch exactly, with the centre well
        // within the face.
        var ball = new Vector3(21, 1, -110 + 0.5f + 0.55f);
        // Only a way that leads into the face counts as a meeting; gliding along it or moving off
        // must stay free, or a ball at the board would stick. The second way is not of unit
        // length.
        foreach (var (way, meets) in ((Vector3, bool)[])[(new(0, 0, -1), true), (new(3, 0, -1), true), (new(1, 0, 0), false),
            (new(0, 0, 1), false)])
        {
            // The way stands on both sides only so that a failure tells which case it was.
            Assert.Equal((way, meets), (way, Physics.SphereCast(ball, 0.55f, way, 5, Layers.All, out var hit)));
            if (meets) Assert.True(hit.Distance < 0.001f && hit.Normal.Z > 0.999f);
        }
    });

    [Fact]
    public void A_ball_that_is_gone_leaves_nothing_behind() => Fresh.Run(() =>
    {
        // The ball is made in a function of its own, so that no local here keeps it alive when the
        // collector runs.
        var gone = Thrown();
        Fresh.Steps(2);
        GC.Collect();
        Assert.False(gone.IsAlive);

        static WeakReference Thrown()
        {
            var ball = Scenes.Persistent.Add("ball", static n =>
            {
                n.Add<SphereCollider>();
                n.Add<RigidBody>();
                n.Add<ClothRigidBody>();
                n.Add<ClothCollider>();
            });
            Fresh.Steps(2);
            ball.Destroy();
            return new WeakReference(ball);
        }
    });

    [Fact]
    public void Casts_heed_layers_and_switches_and_allocate_nothing() => Fresh.Run(() =>
    {
        foreach (var kind in Shapes) Make(kind).Node.Layer = Layers.Get(kind);
        // Ten in front of the shapes, which all stand at the same place, so one cast along -Z goes
        // through the four of them.
        var from = new Vector3(1, 2, -30);
        var hits = new CastHit[8];
        Assert.Equal(4, Physics.SphereCastAll(from, 1, -Vector3.UnitZ, 30, Layers.All, hits));
        Assert.Equal(2, Physics.SphereCastAll(from, 1, -Vector3.UnitZ, 30, Layers.Mask("box", "mesh"), hits));
        // The length of the span is the limit: further hits are left out and not counted.
        Assert.Equal(1, Physics.SphereCastAll(from, 1, -Vector3.UnitZ, 30, Layers.All, hits.AsSpan(0, 1)));
        Scenes.FindNode("/box")!.SetActive(false);
        Assert.Equal(3, Physics.SphereCastAll(from, 1, -Vector3.UnitZ, 30, Layers.All, hits));
        Assert.True(Physics.RayCast(from, -Vector3.UnitZ, 30, Layers.Mask("sphere"), out var hit));
        Assert.Equal("sphere", hit.Node.Name);
        // The box is met by its layer but is switched off above.
        Assert.False(Physics.RayCast(from, -Vector3.UnitZ, 30, Layers.Mask("box"), out _));

        // Casts are made many times over, and garbage from each would add up to pauses by the
        // collector.
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                Physics.SphereCast(from, 1, -Vector3.UnitZ, 30, Layers.All, out _);
                Physics.SphereCastAll(from, 1, -Vector3.UnitZ, 30, Layers.All, hits);
            }
        }));
    });

    [Fact]
    public void A_thrown_ball_bounces_rolls_and_rests_on_the_ground() => Fresh.Run(() =>
    {
        Scenes.Persistent.Add("Floor", static n =>
        {
            // The box is 2 thick, so its top lies at height 0 and a resting ball has its centre at
            // 0.55.
            n.LocalPosition = new Vector3(0, -1, 0);
            n.Add<BoxCollider>(static c => c.Size = new Vector3(400, 2, 400));
        });
        Scenes.Persistent.Add("Post", static n =>
            n.Add<CapsuleCollider>(static c => (c.Start, c.End, c.Radius) = (new Vector3(20, 0, 0), new Vector3(20, 12, 0), 0.3f)));
        var ball = Scenes.Persistent.Add("Ball", static n => n.LocalPosition = new Vector3(0, 5, 0));
        ball.Add<SphereCollider>(static c => c.Radius = 0.55f);
        var body = ball.Add<RigidBody>(static b => (b.Radius, b.Velocity) = (0.55f, new Vector3(140, 0, 0)));
        // A body that is not simulated stays put, whatever its velocity.
        Fresh.Steps(10);
        Assert.Equal(new Vector3(0, 5, 0), ball.Position);

        body.Simulated = true;
        float lowest = 9;
        for (int i = 0; i < 1200; i++)
        {
            Fresh.Steps();
            lowest = Math.Min(lowest, ball.Position.Y);
            // At 140 a second the ball covers 2.3 per frame, more than post and ball together are
            // thick (1.7), so a check at the end of each frame alone could miss the post. They
            // touch at 20 - 0.3 - 0.55 = 19.15; the limit leaves a little room.
            Assert.True(ball.Position.X < 19.3f, "it went through the post");
        }
        // The ball may touch the floor at 0.55 but hardly sink into it, not even in the first
        // bounce.
        Assert.True(lowest > 0.549f);
        // Exactly zero: the body must come to rest and not creep on for ever.
        Assert.Equal(Vector3.Zero, body.Velocity);
        Assert.Equal(0.55f, ball.Position.Y, 0.02f);
        Assert.True(ball.Position.X < 5, "it did not come back from the post");
    });
}
