namespace DuridaRuvir;

/// <summary>
/// A penalty as all modes play it: each of the player's two choices gives a chance and a draw, and striker, keeper and ball show what was
/// drawn. What the ball then meets is passed on to the kick flow, which counts what was seen.
/// </summary>
public abstract partial class GMContPenaltyBase
    : GameModeControllerBase, Striker.Observer, Keeper.Observer, Ball.Observer2, TapToSkip.Observer
{
    public enum State
    {
        unknown = 0, Standby = 1, CellSelect = 2, ChanceSelect = 3, Striking = 4, GoalScored = 5, GoalSaved = 6,
        Cutscene = 7
    }

    /// <summary>Plays by itself; set in a template only.</summary>
    public bool auto;
    /// <summary>Chance in percent of the best cell and of every other.</summary>
    public int specialCellProb = 100, otherCellProb = 70;
    /// <summary>From this chance on a goal is certain.</summary>
    public int alwaysScoreMinProb = 90;
    public bool bMaxCellSelPrev;
    public float chanceSldValPrev;

    protected State state;
    private bool bShowStrkerFrontAnim, bTappedToSkip, bHandsAtBall;

    public abstract GMHUDPenaltyBase Hud { get; }
    public abstract int GetLevelNum();
    /// <summary>A ring is laid. True when it may hold a cell that pays: only the first of a kick may.</summary>
    public abstract bool TakePayingRing();
    /// <summary>The cameras of the side the player plays now.</summary>
    private GameModeHelpers Rig => IsPlayerStriking() ? Globals.gmhStriking : Globals.gmhKeeping;
    /// <summary>Seconds between the whistle and the choice, and before the whistle when there is no intro.</summary>
    private const float WhistleSecs = 0.5f, SettleSecs = 0.2f;

    public State GetState() => state;
    public override GameModeHUDBase GetHUD() => Hud;
    public override Camera GetMainCam() => Rig.cam1;
    public override void PrepareForCutScene() => Hud.pnlInfo.Node.SetActive(false);
    public override void ResetAfterCutscene() => Hud.pnlInfo.Node.SetActive(true);

    public override void ResumeSaved(SubGameMode subGameMode)
    {
        AddObservers();
        Node.SetActive(true);
    }

    public override void OnNewMatchStart()
    {
        bMaxCellSelPrev = bShowStrkerFrontAnim = true;
        chanceSldValPrev = 100;
        inARow = 0;
    }

    public override void OnGoToMenu()
    {
        TimerService.SetTimeScale(1);
        GameScreen.instance?.Hide(false);
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        GMMenu.LoadAndShow(GetGameMode());
    }

    public override void Exit()
    {
        RemoveObservers();
        StopAllRoutines();
        // A hint left open would hold the game's time.
        Hud.hints.OrNull()?.Reset();
        Node.SetActive(false);
        BrandAdService.BannersShow(false);
    }

    private void AddObservers() => (Globals.striker.observer, Globals.keeper.observer, InPlay.Ball.observer2) = (this, this, this);
    private static void RemoveObservers() =>
        (Globals.striker.observer, Globals.keeper.observer, InPlay.Ball.observer2) = (null, null, null);

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Globals.OnGameControllerDestroy(this);
    }

    public override void Reset()
    {
        base.Reset();
        Globals.gmhStriking.ActivateCam(false);
        Globals.gmhKeeping.ActivateCam(false);
        InPlay.Match.SetCurrentCamera(GetMainCam());
        CountRow();
        state = State.unknown;
        Globals.striker.Reset();
        Globals.keeper.Reset();
        Hud.Reset(auto);
        StopAllRoutines();
        bTappedToSkip = bHandsAtBall = IsDrawn = false;
    }

    /// <summary>The handler runs first, then the state is taken: a second touch of the keeper is no second save.</summary>
    public void SetState(State s)
    {
        if (s == state) return;
        switch (s)
        {
            case State.Standby:
                StandBy();
                Run(corStandby());
                break;
            case State.CellSelect: Hud.StartGoalCellSelect(); break;
            case State.ChanceSelect: Hud.StartGoalChanceSelect(); break;
            case State.Striking: OnStateAttempting(); break;
            case State.GoalScored: OnStateGoalScored(); break;
            case State.GoalSaved: OnStateGoalSaved(); break;
            default:
                UtilExt.GA_LogException("GMContHighScore Unsupported state: " + s);
                return;
        }
        state = s;
    }

    /// <summary>The player's own man is looked at first: he gets ready, and only then stands by.</summary>
    private void StandBy()
    {
        CharacterBase own = Globals.striker, other = Globals.keeper;
        if (!IsPlayerStriking()) (own, other) = (other, own);
        other.Standby();
        if (bShowStrkerFrontAnim) own.GetReady();
        else own.Standby();
    }

    private async Routine corStandby()
    {
        if (bShowStrkerFrontAnim) await corIntro();
        else
        {
            InPlay.Match.SetCurrentCamera(GetMainCam());
            Hud.KeepCorners();
            Rig.Follow("next");
            await Wait.Seconds(SettleSecs);
        }
        BrandAdService.BannersShow(true);
        SoundList.PlaySoundVariation("WhistleBlow");
        await Wait.Seconds(WhistleSecs);
        SetState(State.CellSelect);
    }

    /// <summary>The first kick of a run begins with a look at the player; a tap skips it.</summary>
    private async Routine corIntro()
    {
        HUDFPS.inst?.PerformanceCriticalSectionStart();
        BrandAdService.BannersShow(false);
        bShowStrkerFrontAnim = false;
        Hud.pnlInfo.Alpha = 0;
        var intro = Rig.camIntro;
        intro.Node.SetActive(true);
        InPlay.Match.SetCurrentCamera(intro.cam);
        Globals.tapToSkip.Activate(this);
        float length = intro.PlayAnimationRandom(0.1f, 0, true);
        double start = Time.GameTime;
        while (Time.GameTime - start < length && !bTappedToSkip) await Wait.NextFrame;
        Globals.tapToSkip.Deactivate();
        intro.Node.SetActive(false);
        InPlay.Match.SetCurrentCamera(GetMainCam());
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
    }

    public void OnSkip() => bTappedToSkip = true;

    protected override void LateUpdate()
    {
        InPlay.Ball.CheckCollisionBetweenCurrentAndPrevLoc();
        if (bHandsAtBall && state == State.Striking && !InPlay.Match.IsDeliveryResultPending()) InPlay.Ball.MeetKeeper();
        bHandsAtBall = false;
    }
}
