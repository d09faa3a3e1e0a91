/*
 * Plays the figure of the bowler and turns the stopped arrows into speed and swing. Loading
 * measures, for each arm, where the hand is when the ball leaves it. Reset puts him at his mark
 * with the ball in his hand, and Bowl starts the clip of the current arm. From then on LateUpdate
 * compares the clip's time with that of the frame before and fires the footsteps, the raised knee
 * and the release as they are passed. The release frees the ball and tells the observer how late
 * the frame was, so that the flight can catch up.
 */
namespace DuridaRuvir;

/// <summary>Runs up and throws the ball at the wicket.</summary>
public sealed partial class Bowler : CharacterBase
{
    public interface Observer
    {
        /// <param name="delay">Seconds that have passed since the release.</param>
        void OnBallReleased(float delay);
    }

    private const float IntoTheRun = 0.2f;

    public Observer? observer;
    public readonly List<BowlerTypeData> bowlerTypes = [];
    /// <summary>
    /// Filled from bowlerTypes in LoadCharacter; SetType can choose only an arm that is in it.
    /// </summary>
    public readonly Dictionary<eBowlerType, BowlerTypeData> bowlerTypeToData = [];
    /// <summary>
    /// Follows type: SetType sets the two together, and they must not be changed apart. It is null
    /// until LoadCharacter has run.
    /// </summary>
    public BowlerTypeData btdCurr = null!;
    public eBowlerType initBowlerType, type;
    /// <summary>The computer plays him.</summary>
    public bool autoMode;
    /// <summary>The ball lies in it. One unit there is one of the world's.</summary>
    public Node goRHand = null!;
    public short iAnmSTAND = -1;
    /// <summary>
    /// The clip's time at the last LateUpdate, from which a passed moment is recognised.
    /// </summary>
    public float prevAnimTime;

    /// <summary>From where the arrows stop to the ball: units a second, and to the square.</summary>
    public float swingAccMinBase, swingAccMaxBase = 7.5f, speedMinBase = 111.11f, speedMaxBase = 215.275f;
    /// <summary>Between the speed of the ball and the one that is shown.</summary>
    public float speedHUDF = 1.6f;
    /// <summary>Percent.</summary>
    public float speedBoost, swingBoost, speedBoostMax, swingBoostMax;

    public readonly List<Material> clrChngrMats = [];
    public float clr1Scale = 0.5f;
    public readonly List<MaterialScale> matClrScales = [];
    public readonly Dictionary<string, float> mapMatNameToClrScl = [];

    protected override string GetAnimPath() => "Animations/Bowler";

    protected override void Wake()
    {
        base.Wake();
        // Must come before Reset, which needs btdCurr and the standing clip.
        LoadCharacter();
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        // If a name is listed twice, the later scale holds.
        foreach (var (name, scale) in matClrScales) mapMatNameToClrScl[name] = scale;
        // Without such a track the maximum is 0, so the computer gets no boost from it.
        speedBoostMax = TrackOf(SpeedKey)?.GetValueMax() ?? 0;
        swingBoostMax = TrackOf(SwingKey)?.GetValueMax() ?? 0;
        Reset();
    }

    private void LoadCharacter()
    {
        iAnmSTAND = LoadAnimation("Stand");
        foreach (var data in bowlerTypes)
        {
            bowlerTypeToData[data.type] = data;
            // He has to stand at the mark of this arm before the pose is taken, because the
            // position of the hand is read in the world and not relative to him.
            GoTo(data.transInit);
            data.animIndx = LoadAnimation(data.clip.Name);
            // Frames become seconds: at thirty a second, frame 45 is 1.5 seconds. The pose must be
            // set before the hand is read below.
            SampleAnimation(data.animIndx, data.frameRelease / FramesASecond);
            data.ballReleaseLoc = goRHand.Position;
        }
        // Throws if bowlerTypes has no entry for initBowlerType.
        SetType(initBowlerType);
        // Takes him out of the release pose that the last measurement left him in.
        SampleAnimation(iAnmSTAND, 0);
        Standby();
    }

    private void GoTo(Node place) => (Node.Position, Node.Rotation) = (place.Position, place.Rotation);

    public override void Standby() => PlayAnimation(iAnmSTAND);

    /// <summary>Before every delivery: at his mark, with the ball in his hand.</summary>
    public override void Reset()
    {
        base.Reset();
        var ball = InPlay.Ball.Node;
        // The parent comes first, since the local values set next are relative to the hand. The
        // ball is still under transGame after a delivery.
        ball.Parent = goRHand;
        (ball.LocalPosition, ball.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        // A change of arm moves him only here, at the next delivery.
        GoTo(btdCurr.transInit);
        Standby();
    }

    /// <summary>
    /// Throws for an arm without data; ChangeType checks for that first.
    /// </summary>
    public void SetType(eBowlerType to) => (type, btdCurr) = (to, bowlerTypeToData[to]);
    public eBowlerType GetBowlerType() => type;
    public void ResetType() => SetType(eBowlerType.RightArm);

    /// <summary>With the other arm, unless a lesson has said how the ball comes.</summary>
    public void ChangeType()
    {
        var other = type == eBowlerType.RightArm ? eBowlerType.LeftArm : eBowlerType.RightArm;
        // A bowler with one arm only keeps it.
        if (TutorialService.GetDeliveryConfigArr().Length == 0 && bowlerTypeToData.ContainsKey(other)) SetType(other);
    }

    // ---- his clip and its moments

    public void Bowl() => PlayAnimation(btdCurr.animIndx);

    public void PlayAnimation(short index)
    {
        currentAnimIndx = -1;
        PlayAnimation(index, index == iAnmSTAND ? 0 : IntoTheRun, 0, false);
        // A new clip starts with its moments still ahead; the time of the last clip would hide
        // those that lie before it.
        prevAnimTime = 0;
    }

    public bool IsBowlAnimActive()
    {
        foreach (var data in bowlerTypes)
            if (data.animIndx == currentAnimIndx) return true;
        return false;
    }

    /// <summary>
    /// Gives 0 when no clip is current or the animation is not there.
    /// </summary>
    public float GetCurrAnimTime() => currentAnimIndx >= 0 ? animC?[animNames[currentAnimIndx]]?.Time ?? 0 : 0;
    public Vector3 GetBallReleaseLoc() => btdCurr.ballReleaseLoc;
    public void GetPosition(out Vector3 pos) => pos = transRootBone.Position;
    public bool IsOverTheWicket() => true;

    /// <summary>The figure has its pose of this frame.</summary>
    protected override void LateUpdate()
    {
        float t = GetCurrAnimTime(), before = prevAnimTime;
        // Stored before the return below, so that the next frame has the right time to compare
        // with even when he was not bowling in this one.
        prevAnimTime = t;
        if (!IsBowlAnimActive()) return;
        // The calls stand in the order of the run. If one slow frame passes several moments, all
        // of them fire in it, each with its own delay.
        if (Passes(btdCurr.frameFootStep01, out float late)) AnimFrameAchievedFootStep01(late);
        if (Passes(btdCurr.frameFootStep02, out late)) AnimFrameAchievedFootStep02(late);
        if (Passes(btdCurr.frameKneeUp, out late)) InPlay.Batting.OnPitcherKneeUp(late);
        if (Passes(btdCurr.frameRelease, out late)) Release(late);

        bool Passes(float frame, out float delay)
        {
            // Holds only in the frame that reaches the moment. Frame 30 is 1 second: going from
            // 0.98 to 1.01 fires it with a delay of 0.01, and the next frame starts from 1.01 and
            // does not. A moment at frame 0 does not fire, as the time before is then not below
            // it.
            delay = t - frame / FramesASecond;
            return delay >= 0 && before < frame / FramesASecond;
        }
    }

    private void Release(float delay)
    {
        var ball = InPlay.Ball.Node;
        ball.Parent = Globals.transGame;
        // The measured place is used and not that of the hand in this frame, which may be a little
        // past the release. The ball so starts from the same point at any frame rate, and the
        // delay carries the rest.
        ball.Position = btdCurr.ballReleaseLoc;
        observer?.OnBallReleased(delay);
    }

    public void AnimFrameAchievedFootStep01(float delay) => SoundList.PlayFootStep01();
    public void AnimFrameAchievedFootStep02(float delay) => SoundList.PlayFootStep02();

    // ---- speed and swing

    public float SpeedMax => speedMaxBase * (1 + speedBoost * 0.01f);
    /// <summary>
    /// A boost of 20 percent raises the base of 7.5 to 9.
    /// </summary>
    public float SwingAccMax => swingAccMaxBase * (1 + swingBoost * 0.01f);
    /// <summary>
    /// The sign of n is dropped. Without a boost, 0 gives 111.11 and 1 gives 215.275; a value above
    /// 1 goes beyond the maximum, so 1.1 gives about 225.7.
    /// </summary>
    public float GetAbsoluteSpeed(float n) => speedMinBase + Math.Abs(n) * (SpeedMax - speedMinBase);
    /// <summary>
    /// Here the sign is kept, unlike with the speed. With the base values 0.5 gives 3.75.
    /// </summary>
    public float GetAbsoluteSwing(float n) => swingAccMinBase + n * (SwingAccMax - swingAccMinBase);
    /// <summary>
    /// For display only; the ball itself flies by GetAbsoluteSpeed. With the base values the range
    /// is about 128 to 248 km/h.
    /// </summary>
    public float GetAbsoluteSpeedKmph(float n) => speedHUDF * GetAbsoluteSpeed(n) * 3600 / 5000;
    /// <summary>
    /// Steps for the record: without a boost, full speed is 215.275 / 17 = 12.66, which becomes 13,
    /// and the slowest ball becomes 7.
    /// </summary>
    public float GetQuantizedSpeed(float n) => MathF.Round(GetAbsoluteSpeed(n) / 17);
    /// <summary>
    /// Full swing without a boost is 7.5 * 0.125 = 0.94, which becomes 1; half of it becomes 0.
    /// </summary>
    public float GetQuantizedSwing(float n) => MathF.Round(GetAbsoluteSwing(n) * 0.125f);

    public float SpeedBoost { get => speedBoost; set => speedBoost = value; }
    public float SwingBoost { get => swingBoost; set => swingBoost = value; }
    public void SetBoosts(float swing, float speed) => (swingBoost, speedBoost) = (swing, speed);
    public void UpdateBoostParams() { }

    // ---- what he wears

    public void SetOutfitColor(Color c) => MaterialScale.Dye(clrChngrMats, mapMatNameToClrScl, clr1Scale, c);

    /// <summary>A black second colour stands for none.</summary>
    public void SetOutfitColor(Color c1, Color c2, Color c3)
    {
        // The third colour is dropped as well in this case.
        if (c2 == Color.Black) SetOutfitColor(c1);
        else MaterialScale.Dye(clrChngrMats, c1, c2, c3);
    }
}
