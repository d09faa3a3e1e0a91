/*
 * Lets the player pick one of a mode's tournaments and opens its card screen, or explains when a
 * locked one opens. LoadAndShow sets the static mode first, since Stats, the tags and the cards
 * all depend on it. UpdateUI then chooses the one card to stand out and refreshes them all.
 */
namespace DuridaRuvir;

/// <summary>The five tournaments of a shoot-out mode: how far each is won, and which are still locked.</summary>
public sealed partial class TournamentSelectScreen : BaseScreen
{
    private static Mode mode = Modes.All[^1];

    private static GMMatchesStatsBase? Stats => StatsService.Get()?.GetGMMatchesStats(mode.Id);

    public static void LoadAndShow(GameMode gm, BaseScreen? scrBack, BaseScreen? scrClose)
    {
        mode = Modes.Of(gm)!;
        Open<TournamentSelectScreen>(scrBack, scrClose);
    }

    public override void Show()
    {
        UpdateUI();
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
    }

    protected override void OnShown() => TournamentCardScreen.LoadAsync();

    public override void UpdateUI()
    {
        // Without statistics the cards keep what they showed before.
        if (Stats is not { } stats) return;
        tagTurbo.SetActive(mode.IsTurbo);
        tagRelax.SetActive(!mode.IsTurbo);
        // First choice is the earliest tournament that is open but not won; it is null when there
        // is none, and then only the last one played can take its place.
        var next = stats.Tournaments.FirstOrDefault(static t => !t.IsLocked() && !t.IsWon());
        // The player most likely goes on with the one he played last, until its cup is his.
        if (Globals.gameModeLast == mode.Id && stats.GetTournamentStats(Globals.subGameModeLast) is { } last && !last.IsLocked()
            && (next is null || !last.IsWon())) next = last;
        // If next is null the comparison is false for each card, so none is marked as first.
        foreach (var card in cards) card.UpdateUI(stats.GetTournamentStats(card.Sgm)!, next?.sgm == card.Sgm);
    }

    private void OnBtnTournament(Button pressed)
    {
        // Either face of a card may have been pressed, so both are compared.
        var t = Stats!.GetTournamentStats(cards.Find(c => c.Open == pressed || c.Locked == pressed)!.Sgm)!;
        if (t.IsLocked())
            DialogService.Get().ShowMessge(Loc("Game mode locked"), Util.FormatUI(Loc("TournLockedMsg"), LocNum(t.UnlocksAt())),
                MessageBoxType.OK);
        else GoTo(() => TournamentCardScreen.LoadAndShow(t, this, screenClose));
    }

    private void OnBtnClose() => Hide(false, true);
}
