namespace DuridaRuvir;

/// <summary>What every mode's controller answers to the match, the statistics and the screens.</summary>
public abstract class GameModeControllerBase : Component, AppSettingsService.Observer, NotificationsService.Observer
{
    public Mode mode = null!;
    /// <summary>Outcome of the current kick: the ball goes in. Starts as what is good for the player.</summary>
    public bool bGoal;
    /// <summary>Goal probability of the current kick in percent.</summary>
    public int goalProb;
    public int slowMoProbStrikerUser, slowMoProbStrikerAI, slowMoProbKeeperUser, slowMoProbKeeperAI;
    public bool bAntiCheatOn;

    public void OnAppSettingsUpdating(Json jnSettings) => UpdateFromAppSettings(jnSettings);
    public virtual void OnAppSettingsUpdatedNextFrame() { }
    public void OnScheduleNotifications() => ScheduleNotifications();
    public virtual void OnReturnAfterComebackDelay(Notification n) { }

    public abstract SubGameMode GetSubGameMode();
    public abstract GameModeHUDBase GetHUD();
    public abstract void UpdateHUD();
    public abstract void PrepareForCutScene();
    public abstract void ResetAfterCutscene();
    public abstract void OnGoToMenu();
    public abstract Camera GetMainCam();
    public abstract void UpdateFromAppSettings(Json jnSettings);

    public GameMode GetGameMode() => mode.Id;
    /// <summary>The name of the mode's settings node.</summary>
    public string GetAppSettingsKey() => mode.Name;
    public bool IsTurobo() => mode.IsTurbo;
    public virtual bool IsPlayerStriking() => mode.Side == Side.Strikes;

    public virtual void OnCountryChanged() { }
    /// <summary>Counts a kick that was left after its bad outcome was drawn.</summary>
    public virtual void CheatPreventCheck() { }
    public virtual void OnHSMatchEnd() => ClearRequiresCheatPrevent();
    public virtual void ResumeSaved(SubGameMode subGameMode) { }
    public virtual void Exit() { }
    public virtual void OnNewMatchStart() { }
    public virtual void StartNewKick() { }
    /// <summary>Whether a failed kick ends the run at this point.</summary>
    public virtual bool CanShowSaveMe() => false;
    public virtual void ScheduleNotifications() { }
    public virtual bool IsHeadStartAvailable() => false;
    public virtual void SaveLastCoinsHeadStartTime() { }
    public virtual int GetCoinHeadStartCooldownTimeLeft() => 0;
    /// <summary>Factor on the price of a continue.</summary>
    public virtual float GetSavemeCostF() => 1;

    protected override void Wake()
    {
        Node.SetActive(false);
        foreach (var label in Node.GetAllBelow<Label>(includeInactive: true)) label.MakeRoom();
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateFromAppSettings(settings);
        Service.Listen(this);
    }

    protected override void WhenDestroyed() => Service.Leave(this);

    /// <summary>Before every kick.</summary>
    public virtual void Reset()
    {
        bool strikes = IsPlayerStriking();
        bGoal = strikes;
        Globals.matPoles.Color = Globals.clrPolesInit;
        Globals.matPoles.Striped = false;
        Globals.striker.slowMoProb = strikes ? slowMoProbStrikerUser : slowMoProbStrikerAI;
        Globals.keeper.slowMoProb = strikes ? slowMoProbKeeperAI : slowMoProbKeeperUser;
        Globals.tapToSkip.Deactivate();
        InPlay.HudUICam.Visible = true;
    }

    public bool IsAntiCheatOn() => bAntiCheatOn;
    public bool IsGoal() => bGoal;
    public int GoalProb() => goalProb;

    /// <summary>The kick in play, now that its end is known.</summary>
    public SettledKick Settle(bool goal, GoalRegion where)
    {
        bool strikes = IsPlayerStriking();
        return new(goal, where, strikes, strikes ? goalProb : 100 - goalProb);
    }

    // ---- a kick whose bad outcome is drawn counts, whatever the player does

    /// <summary>"1.0.bGl": mode and sub-mode.</summary>
    public string GetbGoalKey()
    {
        var now = (GetGameMode(), GetSubGameMode());
        if (goalKey is null || goalKeyOf != now) (goalKeyOf, goalKey) = (now, GoalKeyOf(now.Item1, now.Item2));
        return goalKey;
    }

    private static string GoalKeyOf(GameMode gm, SubGameMode sgm) => $"{(int)gm}.{(int)sgm}.bGl";

    /// <summary>The game was closed in a kick that is lost: it is counted when the run goes on.</summary>
    public static bool HasLostKickAhead(GMHSStatsBase run) =>
        KickMark.IsLeft(GoalKeyOf(run.GetGameMode(), SubGameMode.None), run.GetTotalStat2());

    private (GameMode, SubGameMode) goalKeyOf;
    private string? goalKey;

    /// <summary>Kicks that the mode's statistics hold: by them a mark knows whether its own is among them.</summary>
    protected virtual int KicksCounted() => StatsService.Get()?.GetGMStats(GetGameMode())?.GetTotalStat2() ?? 0;

    public bool RequiresCheatPrevent() => bAntiCheatOn && KickMark.Pending(GetbGoalKey(), KicksCounted());

    /// <summary>After the draw: only an outcome that is bad for the player is marked.</summary>
    public void SetRequiresCheatPrevent()
    {
        if (bAntiCheatOn && bGoal != IsPlayerStriking()) KickMark.Set(GetbGoalKey(), bGoal, KicksCounted());
    }

    public void ClearRequiresCheatPrevent() => KickMark.ClearOnceSaved(GetbGoalKey(), KicksCounted());

    // ---- regions of the goal

    public virtual GoalRegion GetGoal1Region() => GetGoal1Region(GetHUD().GetGoalCellSelected());

    /// <summary>Three columns each; the keeper sees left and right the other way round.</summary>
    public GoalRegion GetGoal1Region(int cell)
    {
        int column = cell is >= 0 and <= 26 ? cell % 9 : 8;
        var region = column < 3 ? GoalRegion.Left : column < 6 ? GoalRegion.Center : GoalRegion.Right;
        return region == GoalRegion.Center || !GetHUD().IsGoalCellSelectorFlipped() ? region
            : region == GoalRegion.Left ? GoalRegion.Right : GoalRegion.Left;
    }

    public GoalRegion GetGoal2Region(int cell) => GetGoal1Region(cell);

    // ---- out of the mode

    public static void s_OnGoToMenu() => s_OnGoToMenu(Globals.gameMode);

    public static void s_OnGoToMenu(GameMode gameMode)
    {
        if (gameMode == GameMode.None || Globals.GetGameController(gameMode) is not { } controller || !controller.Exists())
        {
            MenuScreen.s_Show(null);
            return;
        }
        controller.OnGoToMenu();
        SoundList.StopCrowdMiscSound();
    }
}
