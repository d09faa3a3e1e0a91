namespace DuridaRuvir;

// The buttons of the modes: what is new, what waits there, and which one to try next.
public sealed partial class MenuScreen
{
    private sealed record ModeButton(GameMode Mode, Button Button, Badge Waiting, Badge New, Breath Highlight);

    /// <summary>Where a new player is led, one after the other.</summary>
    private static readonly Mode[] Guide = [.. Modes.Playable.Where(static m => m.Lesson > 0).OrderBy(static m => m.Lesson)];

    private readonly List<ModeButton> modeButtons = [];
    private Button btnFirstGame = null!, btnLastPlayed = null!;
    private Label lblLastPlayed = null!;
    private Badge lblNotifiLastPlayed = null!;

    private static bool IsPlayed(GameMode gm) => StatsService.Get()?.GetGMStats(gm)?.GetTotalStat1Stat2() > 0;

    /// <summary>Rewards that wait in a mode.</summary>
    private static int GetGameModeMenuNotifications(GameMode gm) =>
        (DailyChallengeService.Get()?.GetCoinsPendingCollection(gm) > 0 ? 1 : 0)
            + (AchievementsService.Get()?.GetTotalRewardsPendingClaim(gm) ?? 0);

    private void UpdateGameModeButtonsUI()
    {
        var next = Array.Find(Guide, static m => !IsPlayed(m.Id))?.Id;
        bool playLeads = IsInitialMenuFlow();
        foreach (var b in modeButtons)
        {
            b.Waiting.SetCount(GetGameModeMenuNotifications(b.Mode));
            b.New.Text = IsPlayed(b.Mode) ? "" : Loc("New");
            b.Highlight.Enabled = b.Mode == next;
            // When all is new, nothing is: one of them is loud.
            (b.New.Disc.Color, b.New.Label.Color) =
                b.Mode == next && !playLeads ? (Palette.Chalk, Palette.Ink) : (Palette.Plate, Palette.Fog);
        }
        UpdateLastPlayedBtn();
    }

    /// <summary>Another computer does not know the mode played last: there it is the one played most.</summary>
    private static GameMode LastPlayed => Globals.gameModeLast != GameMode.None ? Globals.gameModeLast
        : Modes.Playable.Where(static m => IsPlayed(m.Id)).MaxBy(static m => Kicks(m.Id))?.Id ?? GameMode.None;

    private static int Kicks(GameMode gm) => StatsService.Get()?.GetGMStats(gm) is { } s ? s.GetTotalKicks() + s.GetTotalKeeps() : 0;

    /// <summary>
    /// The way back to the mode played last. Where none is known: for a new player straight into the first game, else to a choice.
    /// </summary>
    private void UpdateLastPlayedBtn()
    {
        var gm = LastPlayed;
        // One who looked at a mode and left before the first kick ended still needs a way to play.
        bool played = modeButtons.Exists(b => b.Mode == gm) && (IsPlayed(gm) || !IsInitialMenuFlow());
        btnLastPlayed.Node.SetActive(played);
        btnFirstGame.Node.SetActive(!played);
        if (!played) return;
        lblLastPlayed.textLoc = Loc(gm.ToString());
        lblNotifiLastPlayed.SetCount(GetGameModeMenuNotifications(gm));
    }

    private void OnBtnLastPlayed() => GoTo(static () => GMMenu.LoadAndShow(LastPlayed));

    private void OnBtnMode(Button pressed)
    {
        var gm = modeButtons.Find(b => b.Button == pressed)!.Mode;
        GoTo(() => GMMenu.LoadAndShow(gm));
    }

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
        Globals.SaveLastPlayedGameMode(Modes.Of(GameMode.HighScore)!.Id, SubGameMode.None);
        StartGameMode(GameMode.HighScore, SubGameMode.None);
    }
}
