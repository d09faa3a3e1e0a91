namespace DuridaRuvir;

// One man and one ball: whether he gets it, and when.
public sealed partial class Fielding
{
    /// <summary>Over the ground, as if nothing slowed the ball.</summary>
    private readonly record struct Way(Vector2 Ball, Vector2 Velocity, bool IgnoresFence = false)
    {
        public Vector2 At(float t) => Ball + t * Velocity;
    }

    private readonly record struct Fielder(Vector2 Place, float Reach, float Reaction, bool Jumps);
    private readonly record struct Catch(int Man, float Time, float SqDistance);

    private readonly Action stopBall;
    public Fielding() => stopBall = StopUpdatingBallPos;

    /// <summary>Men who can dive for it come first; only when nobody can, those who stay on their feet.</summary>
    private Catch FirstToReach(in Way way, float keeperExtra)
    {
        var found = Sweep(way, keeperExtra, dives: true);
        bDive |= found.Man >= 0;
        if (found.Man >= 0) return found;
        found = Sweep(way, keeperExtra, dives: false);
        bJump |= found.Man >= 0;
        return found;
    }

    private Catch Sweep(in Way way, float keeperExtra, bool dives)
    {
        var best = new Catch(-1, Never, Never);
        for (int i = 0; i < Positions.Length; i++)
        {
            // A man without a place is not on the field.
            if (i >= FirstFielder && Positions[i] == default) continue;
            float reaction = !dives ? GetAdditionalReactionTime(i, keeperExtra)
                : DiveReaction + GetAdditionalReactionTime(i, keeperExtra);
            var man = new Fielder(GetFielderPosition(i), dives ? DivingReach : Reach, reaction, Jumps: !dives);
            float t = best.Time, d = best.SqDistance;
            if (CanReach(way, man, best.Time, ref t, ref d)) best = new Catch(i, t, d);
        }
        return best;
    }

    /// <param name="before">Later is too late.</param>
    /// <param name="sqDistance">That of the best so far: of two who are there at the same time the nearer one takes it.</param>
    private bool CanReach(in Way way, in Fielder man, float before, ref float t, ref float sqDistance)
    {
        float reaction = man.Reaction + MIN_REACTION_TIME, best = sqDistance;
        t = reaction + Meeting(way.At(reaction) - man.Place, way.Velocity, man.Reach);
        if (!(t < before)) return false;
        sqDistance = Vector2.DistanceSquared(way.At(t), man.Place);
        if (way.IgnoresFence) return true;
        var ball = InPlay.Ball;
        float clock = ball.GetTime();
        var at = ball.GetBallPosition(clock + t);
        if (!IsInsideWallCircle(at)) return false;
        if (at.Y <= (man.Jumps ? PLAYER_VREACH_JUMP : PLAYER_VREACH)) return true;

        // Over him: he waits for it to come down.
        if (!ComesDownTo(PLAYER_VREACH, ref t) || t > before) return false;
        sqDistance = Vector2.DistanceSquared(way.At(t), man.Place);
        if (t == before && sqDistance >= best) return false;
        if (IsThere(way, man, t)) return true;
        if (!man.Jumps || !ComesDownTo(PLAYER_VREACH_JUMP, ref t)) return false;
        sqDistance = Vector2.DistanceSquared(way.At(t), man.Place);
        return IsThere(way, man, t);

        bool ComesDownTo(float height, ref float t)
        {
            ball.GetTimeAtXZplane_ConsiderBounces(height, clock + t, out float up, out float down);
            float later = Math.Max(up, down);
            if (later == Never) return false;
            t = Math.Max(0, later - clock);
            return true;
        }

        bool IsThere(in Way way, in Fielder man, float t)
        {
            float runs = man.Reach + RunSpeed * (t - reaction);
            return Vector2.DistanceSquared(way.At(t), man.Place) <= runs * runs && IsInside(way.At(t));
        }
    }

    /// <summary>Grass slows the ball a little: he waits for it where he would have met it.</summary>
    private static float OnGrass(float speed, float t)
    {
        float slows = InPlay.Ball.retardation;
        return slows <= 0 ? t : (speed - MathF.Sqrt(Math.Max(0, speed * speed - 2 * slows * speed * t))) / slows;
    }

    /// <summary>
    /// When a ball meets a circle that grows as fast as a man runs. The roots are taken so that a ball of just his speed needs no other
    /// way: then one of them is infinite.
    /// </summary>
    private float Meeting(Vector2 d, Vector2 v, float reach)
    {
        double speed = RunSpeed, a = v.LengthSquared() - speed * speed, c = d.LengthSquared() - (double)reach * reach;
        if (c < 0) return 0;
        double b = 2 * (Vector2.Dot(v, d) - reach * speed), root = b * b - 4 * a * c;
        if (root < 0) return Never;
        double q = -(b + Math.CopySign(Math.Sqrt(root), b)) / 2;
        return (float)Math.Min(OrNever(q / a), OrNever(c / q));

        static double OrNever(double t) => t is >= 0 and < Never ? t : Never;
    }
}
