namespace DuridaRuvir;

// What follows a shoot-out.
public sealed partial class Match
{
    /// <summary>Counts the match and leads on: to the next one, or to the party when it won the tournament.</summary>
    public void ContinueFromMatchResult()
    {
        if (StatsService.Get()?.GetCurrMatchStats() is not { } match) return;
        var t = match.tStats;
        bool wonBefore = t.IsWon(), won = match.GetResult() == MatchFinishState.Won;
        match.OnLOMatchCompleted();
        GameScreen.instance?.Hide(false);
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        if (won && t.IsWon() && !wonBefore) TournamentWinScreen.LoadAndShow(t);
        else if (won && t.IsWon() && !t.gmMStats.AllTournamentsWon())
            TournamentSelectScreen.LoadAndShow(t.GetGameMode(), null, MenuScreen.instance);
        else PreGameScreen.LoadAndShow(t, null, MenuScreen.instance);
    }

    public static void ContinueFromTournamentWin(TournamentStats t)
    {
        if (t.gmMStats.AllTournamentsWon()) GMMenu.LoadAndShow(t.GetGameMode());
        else TournamentSelectScreen.LoadAndShow(t.GetGameMode(), null, MenuScreen.instance);
    }

    /// <summary>The last kick is taken again. After a restart the match stands behind its result without ever having begun.</summary>
    public void UndoDeliveryScreenContinue()
    {
        ClearShowScreenFlags();
        GameScreen.instance?.Node.SetActive(true);
        Globals.SetOutfits();
        CrowdMix.Settle();
        ContinueToNextDelivery();
    }
}
