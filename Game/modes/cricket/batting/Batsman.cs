namespace DuridaRuvir;

/// <summary>The man with the bat: he waits, steps aside and plays the stroke that was chosen, at the time that was found for it.</summary>
public sealed partial class Batsman : CharacterBase
{
    public interface Observer
    {
        /// <param name="velocity">With which the ball leaves.</param>
        void OnBallHittingBat(Vector3 velocity, float timing);
        void OnUserStrokePlayed();
    }

    /// <summary>How far he may step to either side.</summary>
    public const float MOVE_X_MIN = -0.9f, MOVE_X_MAX = 2.9f;
    public const float LEAVE_ALONE_PERIOD = 0.8f, LEAVE_ALONE_MOVEOUTTIME = 0.4f, LEAVE_ALONE_MOVEOUTDIST = 0.9f;
    public const float D_PERFECT_Z = 0.55f, CATCH_REACTION_TIME = 0.9f;
    public float D_EDGE_Z;

    public Observer? observer;
    public eBatsmanState iState;
    public eBatsmanType type;
    /// <summary>The computer plays him.</summary>
    public bool autoMode;

    // Where he began, where the stroke began, how far it takes him to the side and where it strikes.
    public Vector3 initPos, iResetLoc, lDispStartPos, strikeLoc;
    public Quaternion initRot;
    public float lDisp;

    /// <summary>The ball's clock when the stroke began; 0 while none did.</summary>
    public float playStrokeBallTime, playStrokeDelay;
    public float sndSwingNMissDelay = 0.3f;
    public bool bPlayStrokeLateUpdate, bUserStrokePlayed, bAIStrokePlayed, ballMissed, bMissNonStrikerStumps;
    /// <summary>How much of the bat's own speed goes into the ball.</summary>
    public static float currBatVelSpeedF = 1.3f;
    /// <summary>Share of its speed with which the ball leaves: less than 1 after a press that came early.</summary>
    public float strokePower = 1;

    // Where the ball met the bat, told by the ball.
    public Vector3 batVelAtHitPt, batSpcHitPt, batSpcTouchingSphCtr;

    /// <summary>The bat that is seen, its place at rest, and the one that the ball meets.</summary>
    public Node goBat = null!, goBatHelper = null!, goBatMotion = null!;
    public Node? goHelmet;
    public Collider? colBatMotion;
    /// <summary>Those of his body, and the bat's.</summary>
    public readonly List<Collider> colliders = [];
    public TweenPosition? tp;
    /// <summary>Beyond this the bat cannot meet the ball.</summary>
    public float batMotionSampleBallZMax = 3;

    public readonly List<Material> clrChngrMats = [];
    public float clr1Scale = 0.25f;
    public readonly List<MaterialScale> matClrScales = [];
    public readonly Dictionary<string, float> mapMatNameToClrScl = [];

    private geTimer iTimerShot = null!, iTimerLeaveAlone = null!;
    private ShotTimer timerShot = null!;
    private LeaveAloneTimer timerLeaveAlone = null!;
    private Action missed = null!;
    private float prevAnimTime;
    private bool strokeBegins;

    protected override string GetAnimPath() => ANIM_PATH + "/Hitter";

    protected override void Wake()
    {
        base.Wake();
        D_EDGE_Z = Globals.inst.ballRad + D_PERFECT_Z;
        (iTimerShot, iTimerLeaveAlone) = (Globals.ge.TimerCreate(), Globals.ge.TimerCreate());
        (timerShot, timerLeaveAlone, missed) = (new(this), new(this), SwingAndMiss);
        LoadCharacter();
        tp = Node.Get<TweenPosition>() ?? Node.Add<TweenPosition>(static t => (t.Ease, t.Enabled) = (Ease.InOut, false));
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        mapMatNameToClrScl.Clear();
        foreach (var (name, scale) in matClrScales) mapMatNameToClrScl[name] = scale;
        ReadDynamicPerfectTimingMaxDelay();
    }

    public void LoadCharacter()
    {
        (initPos, initRot) = (Node.Position, Node.Rotation);
        goBat = Node.FindDeep("d_Bat") ?? throw new InvalidOperationException("The batsman has no bat");
        goBatHelper = goBat.Parent!;
        goBatMotion = Node.Find("BatMotion") ?? Node.Add("BatMotion");
        goHelmet = Node.FindDeep("d_Helmet");
        colBatMotion = goBatMotion.GetBelow<Collider>(includeInactive: true);
        colliders.Clear();
        Node.GetAllBelow(colliders);
        if (colBatMotion is not null && !colliders.Contains(colBatMotion)) colliders.Add(colBatMotion);
        Reset();
        LoadShotData();
        foreach (var cam in Node.Find("SlowMoCams")?.Children ?? []) cam.SetActive(false);
        PlayAnimation(iAnmIdle_Tap, 0.1f, 0, true);
    }

    /// <summary>Before every ball, and after every stroke: on his place, with nothing chosen and nothing pending.</summary>
    public override void Reset()
    {
        goBat.Parent = goBatHelper;
        (goBat.LocalPosition, goBat.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        goBat.SetActive(true);
        ResetChances();
        UpdateEngagementFactors();
        (Node.Position, Node.Rotation) = (initPos, initRot);
        (lDispStartPos, iResetLoc, lDisp, ballMissed) = (initPos, Node.Position, 0, false);
        shotSel = new ShotSel { iDir = SHOT_DIR_LEAVEALONE, iAerial = shotSel.iAerial };
        CancelShotTimers();
        CancelCall(missed);
        strokeBegins = bUserStrokePlayed = bPerfectSelfTiming = bAssisted = bAIStrokePlayed = bNoContactPossible = false;
        currentAnimIndx = -1;
        (playStrokeBallTime, playStrokeDelay, strokePower) = (0, 0, 1);
        SetColliders(true);
    }

    public override void Standby() => StartBatting();
    public void StartBatting() => PlayAnimation(iAnmIdle_Tap, 0.1f, 0, false);

    public void SetState(eBatsmanState state)
    {
        if (state == eBatsmanState.BAS_START) state = eBatsmanState.BAS_LATERAL_MOVEMENT;
        if (state == eBatsmanState.BAS_SHOT_SELECT) iTimerLeaveAlone.Start(LEAVE_ALONE_PERIOD, timerLeaveAlone);
        iState = state;
    }

    public eBatsmanState GetState() => iState;
    public eBatsmanType GetBatsmanType() => type;
    public void SetType(eBatsmanType to) => type = to;

    protected override void Update()
    {
        // A clip stands still in the first frame in which it is seen, but the ball does not.
        if (strokeBegins) UpdateAnim(Time.DeltaTime);
        strokeBegins = false;
        ProcessLateralDisp(InPlay.Ball.GetTime());
    }

    /// <summary>He has his pose of this frame, and the ball its place.</summary>
    protected override void LateUpdate()
    {
        CheckEvents();
        // Before the ball is looked for: one long frame may hold a whole swing and what it meets.
        if (bPlayStrokeLateUpdate)
        {
            bPlayStrokeLateUpdate = false;
            PlayStroke(iShotSelectedAnim, playStrokeDelay);
        }
        InPlay.Ball.CheckCollisionBetweenCurrentAndPrevLoc();
    }

    private ClipState? CurrentClip => currentAnimIndx < 0 ? null : animC?[animNames[currentAnimIndx]];

    /// <summary>At the end of a stroke he goes back to his place.</summary>
    private void CheckEvents()
    {
        if (!IsAnimShot() || shots[shotSel.iDir, shotSel.iAerial] is null || CurrentClip is not { } clip) return;
        bool ended = clip.Time >= clip.Length && prevAnimTime < clip.Length;
        prevAnimTime = clip.Time;
        if (!ended) return;
        PlayAnimation(iAnmIdle_Tap, 0.1f, 0, false);
        InPlay.Match.BattingShotComplete();
        Reset();
    }

    // ---- steps

    public void UserLateralMovement(Vector3 delta) => MoveBatsman(float.IsFinite(delta.X) ? 0.01f * delta.X : 0);

    public void MoveBatsman(float distance)
    {
        var at = Node.Position;
        Node.Position = at with { X = Math.Clamp(at.X + distance, MOVE_X_MIN, MOVE_X_MAX) };
        TutorialService.OnBatsmanMoved(Node);
    }

    public float GetCurrentDisplacement() => Node.Position.X - iResetLoc.X;

    /// <summary>During a stroke he steps to the side, and is there when it strikes; or out of the way of a ball that he leaves.</summary>
    private void ProcessLateralDisp(float ballTime)
    {
        if (lDisp == 0 || playStrokeBallTime == 0 || Globals.cutsceneManager.IsActive()) return;
        float t = ballTime - playStrokeBallTime,
            whole = IsPlayingLeaveAlone() ? LEAVE_ALONE_MOVEOUTTIME : SelectedShot?.strikeTime ?? 0;
        Node.Position = lDispStartPos + new Vector3(t >= whole ? lDisp : Math.Max(0, t) * lDisp / whole, 0, 0);
    }

    public void SetColliders(bool bEnabled)
    {
        foreach (var c in colliders) c.Enabled = bEnabled;
    }

    public bool IsBatColliderEnabled() => colBatMotion is { Enabled: true };

    // ---- what he wears

    public void SetOutfitColor(Color clr) => MaterialScale.Dye(clrChngrMats, mapMatNameToClrScl, clr1Scale, clr);

    /// <summary>A black second colour stands for none.</summary>
    public void SetOutfitColor(Color clr1, Color clr2, Color clr3)
    {
        if (clr2 == Color.Black) SetOutfitColor(clr1);
        else MaterialScale.Dye(clrChngrMats, clr1, clr2, clr3);
    }

    public void OnNewMatchStart() { }
    public void OnMatchStart() { }

    // ---- asked

    /// <summary>He plays a stroke, and does not just wait.</summary>
    public bool IsAnimShot() => currentAnimIndx >= 0 && currentAnimIndx != iAnmIdle_Tap && currentAnimIndx != iAnmIdle_Loop
        && currentAnimIndx != iAnmIdle_HitPretend;
    public bool UserStrokePlayed() => bUserStrokePlayed;
    public bool AIStrokePlayed() => bAIStrokePlayed;
    public bool GetMissNonStrikerStumps() => bMissNonStrikerStumps;
    public static float GetBatVelSpeedF() => currBatVelSpeedF;
    public Node GetBat() => goBat;
    public Node? GetHelmet() => goHelmet;
    public Node GetBatMotionGo() => goBatMotion;
    public Vector3 GetRootBonePos() => transRootBone.Position;
    public void SetBallMissed() => (lDisp, ballMissed) = (0, true);
    public void UpdateAnim(float dt) { if (CurrentClip is { } clip) clip.Time += dt; }
}
