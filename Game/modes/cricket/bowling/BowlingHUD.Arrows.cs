namespace DuridaRuvir;

// Two arrows that sweep along a meter, for the swing and for the speed. Best is the middle; that of the speed is one step too far.
public sealed partial class BowlingHUD
{
    private const float NoStop = -1;

    public Node goArrowSwing = null!, goArrowSpeed = null!, goWide = null!;
    public TweenPosition tpArrowSwing = null!, tpArrowSpeed = null!;
    /// <summary>The zone in which the ball does not count.</summary>
    public Widget sWide = null!;
    /// <summary>Where the running arrow is to stop by itself; -1 for nowhere.</summary>
    public float arrowStopVal = NoStop, lastArrowVal = -1, lastArrowDisplacement;

    private static float Reach(TweenPosition arrow) => Math.Abs(arrow.To.Y);
    private float SpeedReach => Reach(tpArrowSpeed) - sWide.Height / 2;

    private static float Reading(TweenPosition arrow, float divisor)
    {
        float reach = Reach(arrow), y = arrow.Node.LocalPosition.Y;
        return Math.Abs((reach - Math.Abs(y)) / divisor);
    }

    private float SwingReading => Reading(tpArrowSwing, Reach(tpArrowSwing));
    private float SpeedReading => Reading(tpArrowSpeed, SpeedReach);

    private void ShowNoBallZone(bool show)
    {
        Show(goWide, show);
        // To the computer's balls the zone is only the end of the meter.
        bool bowls = show && !auto;
        lblMtrMax.Node.SetActive(!bowls);
        lblMtrNoBall.Node.SetActive(bowls);
    }

    public void ActivateSwingArrow()
    {
        HUDFPS.inst?.PerformanceCriticalSectionStart();
        Sweep(tpArrowSwing);
    }

    public void ActivateSpeedArrow()
    {
        ShowNoBallZone(true);
        Sweep(tpArrowSpeed);
    }

    private static void Sweep(TweenPosition arrow)
    {
        arrow.ToEnd();
        arrow.PlayBackwards();
    }

    public void SetSwingArrowToVal(float v) => Put(tpArrowSwing, Reach(tpArrowSwing) * v - Reach(tpArrowSwing));
    public void SetSpeedArrowToVal(float v) => Put(tpArrowSpeed, SpeedReach * v - Reach(tpArrowSpeed));
    private static void Put(TweenPosition arrow, float y) => arrow.Node.LocalPosition = arrow.Node.LocalPosition with { Y = y };

    /// <summary>For the computer: as if pressed when the arrow is there.</summary>
    public void StopSwingArrowAt(float v) => (arrowStopVal, lastArrowDisplacement, lastArrowVal) = (v, 0, -1);
    public void StopSpeedArrowAt(float v) => StopSwingArrowAt(v);

    protected override void Update()
    {
        if (arrowStopVal == NoStop) return;
        if (tpArrowSwing.IsPlaying)
        {
            float r = SwingReading;
            if (r < lastArrowVal || Reaches(r))
            {
                tpArrowSwing.Halt();
                SetSwingArrowToVal(arrowStopVal);
                SetSwingAmount(Taken());
            }
            else (lastArrowDisplacement, lastArrowVal) = (r - lastArrowVal, r);
        }
        else if (tpArrowSpeed.IsPlaying && Time.DeltaTime > 0)
        {
            float r = SpeedReading, pace = (r - lastArrowVal) / Time.DeltaTime;
            if (Reaches(r) || pace < 0 && lastArrowDisplacement > 0)
            {
                tpArrowSpeed.Halt();
                SetSpeedArrowToVal(arrowStopVal);
                if (!InPlay.Bowler.IsBowlAnimActive()) HUDFPS.inst?.PerformanceCriticalSectionEnd();
                SetSpeed(Taken());
            }
            else (lastArrowDisplacement, lastArrowVal) = (pace, r);
        }

        bool Reaches(float r) => r >= arrowStopVal && lastArrowVal < arrowStopVal;
    }

    /// <summary>The next arrow may be asked for in the answer to this one.</summary>
    private float Taken()
    {
        float v = arrowStopVal;
        (arrowStopVal, lastArrowVal) = (NoStop, -1);
        return v;
    }

    private void SetSwingAmount(float reading)
    {
        nSwing = Math.Abs(reading);
        observer?.OnSwingAmountSelected();
    }

    private void SetSpeed(float reading)
    {
        nSpeed = Math.Abs(reading);
        observer?.OnSpeedSelected();
    }

    public void OnBtnSelectSwing()
    {
        if (!tpArrowSwing.IsPlaying) return;
        ShowSelectSwingButton(false);
        tpArrowSwing.Halt();
        SetSwingAmount(SwingReading);
        TellBadShotProb();
    }

    public void OnBtnSelectSpeed()
    {
        if (!tpArrowSpeed.IsPlaying) return;
        ShowSelectSpeedButton(false);
        tpArrowSpeed.Halt();
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
        SetSpeed(SpeedReading);
        TellBadShotProb();
        if (IsNoBall()) return;
        foreach (var b in Boosts) b.UpdateHighlightState();
    }
}
