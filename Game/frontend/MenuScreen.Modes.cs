namespace DuridaRuvir;

// The buttons of the modes: what is new, what waits there, and which one to try next.
public sealed partial class MenuScreen
{
    private sealed record ModeButton(GameMode Mode, Button Button, Badge Waiting, Badge New, Tween Highlight);

    /// <summary>Where a new player is led, one after the other.</summary>
    private static readonly GameMode[] Guide = [GameMode.PenaltyShootoutTurbo, GameMode.VuvodidOzavudUrovo, GameMode.PenaltySaveTurbo];

    private readonly List<ModeButton> modeButtons = [];
    private Button btnFirstGame = null!, btnLastPlayed = null!;
    private Label lblLastPlayed = null!;
    private Badge lblNotifiLastPlayed = null!;

    private static bool IsPlayed(GameMode gm) => StatsService.Get()?.GetGMStats(gm)?.GetTotalStat1Stat2() > 0;

    /// <summary>Rewards that wait in a mode.</summary>
    private static int GetGameModeMenuNotifications(GameMode gm) =>
        (DailyChallengeService.Get()?.GetCoinsPendingCollection(gm) > 0 ? 1 : 0) + (AchievementsService.Get()?.GetTotalRewardsPendingClaim(gm) ?? 0);

    private void UpdateGameModeButtonsUI()
    {
        var next = Array.Find(Guide, gm => modeButtons.Exists(b => b.Mode == gm) && !IsPlayed(gm));
        foreach (var b in modeButtons)
        {
            b.Waiting.SetCount(GetGameModeMenuNotifications(b.Mode));
            b.New.Text = IsPlayed(b.Mode) ? "" : Loc("New");
            if (b.Mode == next) b.Highlight.Play();
            else b.Highlight.ToStart();
        }
        UpdateLastPlayedBtn();
    }

    /// <summary>The way back to the mode played last; for a new player, straight into the first game.</summary>
    private void UpdateLastPlayedBtn()
    {
        var gm = Globals.gameModeLast;
        // One who looked at a mode and left before the first kick ended still needs a way to play.
        bool played = modeButtons.Exists(b => b.Mode == gm) && (IsPlayed(gm) || !IsInitialMenuFlow());
        btnLastPlayed.Node.SetActive(played);
        btnFirstGame.Node.SetActive(!played && IsInitialMenuFlow());
        if (!played) return;
        lblLastPlayed.textLoc = Loc(gm.ToString());
        lblNotifiLastPlayed.SetCount(GetGameModeMenuNotifications(gm));
    }

    private void OnBtnLastPlayed()
    {
        if (modeButtons.Find(static b => b.Mode == Globals.gameModeLast) is { } b) Messages.Call(this, b.Button.Message);
    }

    private void OnBtnVuvodidOzavudUrovo() => GoTo(static () => MenuVuvodidOzavudUrovoScreen.LoadAndShow(null));
    private void OnBtnPenaltyStrikeRelax() => GoTo(static () => MenuPenaltyStrikeRelaxScreen.LoadAndShow(null));
    private void OnBtnPenaltySaveTurbo() => GoTo(static () => MenuPenaltySaveTurboScreen.LoadAndShow(null));
    private void OnBtnPenaltySaveRelax() => GoTo(static () => MenuPenaltySaveRelaxScreen.LoadAndShow(null));
    private void OnBtnPenaltyShootoutTurbo() => GoTo(static () => MenuPenaltyShootoutTurboScreen.LoadAndShow(null));
    private void OnBtnPenaltyShootoutRelax() => GoTo(static () => MenuPenaltyShootoutRelaxScreen.LoadAndShow(null));

    /// <summary>A player who has never kicked is put in front of the goal at once.</summary>
    private void OnBtnGameModeSelect()
    {
        if (!CanPlay()) return;
        if (!IsInitialMenuFlow())
        {
            GoTo(() => GameModeSelectScreen.LoadAndShow(this));
            return;
        }
        Hide(false);
        Globals.SaveLastPlayedGameMode(GameMode.VuvodidOzavudUrovo, SubGameMode.None);
        StartGameMode(GameMode.HighScore, SubGameMode.None);
    }
}
