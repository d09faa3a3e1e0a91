namespace DuridaRuvir;

/// <summary>Who holds the bat in the nets while nobody is there.</summary>
public enum NetsBatsman
{
    /// <summary>The game's own.</summary>
    Computer,
    /// <summary>Chooses, steps to the mark and presses in the middle of the green.</summary>
    OnTheMark,
    /// <summary>The same, but presses long before the green.</summary>
    TooEarly
}

/// <summary>Plays one ball after another with the player's own buttons, and tells what became of each.</summary>
public sealed class NetsRobot(NetsBatsman who)
{
    /// <param name="Stroke">There was one, at a ball within reach, and neither its timing nor its place was spoilt on purpose.</param>
    /// <param name="Aim">Degrees from straight ahead that were chosen.</param>
    /// <param name="Way">With which the ball left the bat.</param>
    /// <param name="Top">How high it rises.</param>
    /// <param name="Seconds">From this ball to the next.</param>
    public readonly record struct Ball(bool Stroke, bool Met, int Direction, bool Lofted, float Aim, Vector3 Way, float Top,
        double Seconds)
    {
        public float Off => MathF.Abs(MathF.Atan2(Way.X, Way.Z) / Mathx.Deg2Rad - Aim);
    }

    /// <summary>A frame of the last one may hold a whole swing.</summary>
    public static readonly (string Name, Func<double> Frame)[] Displays = [.. KickTrial.Displays, ("4", static () => 0.25)];

    /// <summary>A ball that lasts longer than this is not going to end.</summary>
    public const double Forever = 30;
    /// <summary>The ball has just left the bat; whether high.</summary>
    public Action<bool>? Struck { get; set; }
    /// <summary>How far from the man who took it the ball was, and how high. Of those that somebody took.</summary>
    public List<(float Gap, float Reach, float Height, bool Caught)> Taken { get; } = [];
    private static readonly float[] Aims = [40, 10, -10, -50];
    private int balls;
    private bool pressedRight;

    /// <summary>Null for a ball that does not end.</summary>
    /// <param name="frame">Seconds of the next one.</param>
    public Ball? Play(Func<double> frame)
    {
        int turn = balls++, direction = turn % 4;
        bool lofted = turn / 4 % 2 == 1, spoilt = who == NetsBatsman.Computer && turn % 4 == 3, ended = false, met = false, stroke = false;
        pressedRight = false;
        var practice = InPlay.Practice;
        var next = practice.DeliveryStarted;
        double began = Time.GameTime, start = Time.UnscaledTime;
        var (way, top) = (Vector3.Zero, 0f);
        practice.DeliveryStarted = () =>
        {
            next?.Invoke();
            ended = true;
        };
        var (ball, batsman) = (InPlay.Ball, InPlay.Batsman);
        while (!ended)
        {
            if (Time.UnscaledTime - start > Forever) return null;
            if (who != NetsBatsman.Computer) Press(direction, lofted);
            else
            {
                if (!InPlay.Batting.auto) InPlay.Batting.SetAuto(true);
                if (!spoilt) batsman.edgeProb = batsman.missTimeProb = 0;
            }
            bool rolls = InPlay.Fielding.bUpdateBallPos;
            var before = ball.Node.Position;
            World.Step(frame());
            if (ended) break;
            if (rolls && !InPlay.Fielding.bUpdateBallPos) Taken.Add(Look(before));
            stroke |= !ball.IsInHand() && batsman.IsAnimShot() && !InPlay.Bowling.IsPitchBall()
                && (who == NetsBatsman.Computer || pressedRight);
            if (met || !ball.collidedWithBat) continue;
            met = true;
            ball.GetVelocity(out way);
            top = ball.Node.Position.Y + (way.Y > 0 ? way.Y * way.Y / 2 / DuridaRuvir.Ball.gravityAcc : 0);
            if (who == NetsBatsman.Computer) (direction, lofted) = (batsman.shotSel.iDir, batsman.shotSel.iAerial == 1);
            Struck?.Invoke(lofted);
        }
        practice.DeliveryStarted = next;
        float aim = direction < Aims.Length ? Aims[direction] : 0;
        return new Ball(stroke && !spoilt, met, direction, lofted, aim, way, top, Time.GameTime - began);
    }

    /// <param name="before">Where the ball was a frame ago.</param>
    private static (float, float, float, bool) Look(Vector3 before)
    {
        var field = InPlay.Fielding;
        var ball = InPlay.Ball.Node.Position;
        InPlay.Ball.GetVelocity(out var way);
        // A long frame has taken it on, unless he had it in his hands already.
        if (ball != before) ball -= way with { Y = 0 } * (float)(Time.GameTime - field.timeFielded);
        var mark = field.tpUIFielders[field.iFieldedBy].Node.LocalPosition;
        float gap = Vector2.Distance(new Vector2(ball.X, ball.Z), new Vector2(mark.X, mark.Y) / Fielding.SCALE_WLD_TO_MAP);
        return (gap, field.bDive ? field.DivingReach : Fielding.Reach, ball.Y, field.bCaught);
    }

    private void Press(int direction, bool lofted)
    {
        var hud = InPlay.Batting.GetHUD();
        var (ball, batsman, practice) = (InPlay.Ball, InPlay.Batsman, InPlay.Practice);
        if (!practice.bShotDirSelected)
        {
            if (hud.iAerial == 1 != lofted) hud.OnBtnShotAerial();
            ReadOnlySpan<Button> pad = [hud.btnDir0, hud.btnDir1, hud.btnDir2, hud.btnDir3];
            pad[direction].Click();
        }
        else if (practice.bBallSpeedSelected && !InPlay.Batting.IsReady)
        {
            batsman.MoveBatsman(batsman.GetPerfectStrikePos().X - batsman.Node.Position.X);
            hud.btnReady.Click();
        }
        if (ball.IsInHand() || !hud.btnStrike.IsInReach()) return;
        float green = InPlay.TimingHint.dynamicPerfectTimingMaxDelay, best = InPlay.TimingHint.perfectDelay;
        bool now = who == NetsBatsman.TooEarly ? ball.GetTime() <= best - Batsman.EARLY_TIMING_SECS : ball.GetTime() > best - green / 2;
        if (!now) return;
        hud.btnStrike.Click();
        // One long frame is enough to miss the green.
        pressedRight = InPlay.TimingHint.timingStatus == (who == NetsBatsman.TooEarly ? eTimingStatus.TooEarly : eTimingStatus.Perfect);
    }
}
