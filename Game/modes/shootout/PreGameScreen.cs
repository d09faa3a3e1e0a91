namespace DuridaRuvir;

/// <summary>
/// Two players measure each other: who plays, how strong the rival is, and what a win pays. The hub between two matches.
/// </summary>
public sealed partial class PreGameScreen : BaseScreen
{
    private static TournamentStats s_TourStats => TournamentFlow.Tournament;

    public static void LoadAndShow(TournamentStats tS, BaseScreen? scrBack, BaseScreen? scrClose)
    {
        TournamentFlow.Tournament = tS;
        Open<PreGameScreen>(scrBack, scrClose);
    }

    public override void Show()
    {
        NationStage.Show("versus", s_TourStats.ladder.Next.countryCode);
        UpdateUI();
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
        SoundList.StopCrowdBG();
        SoundList.StopCrowdMiscSound();
    }

    protected override void OnShown()
    {
        if (!s_TourStats.currMatchStats.DidStart()) TossScreen.LoadAsync();
        LoadingAPScreen.LoadAsync();
    }

    public override void UpdateUI()
    {
        var rival = s_TourStats.ladder.Next;
        lblTitle.textLoc = Util.FormatUI("{0} {1}", Loc("Game"), LocNum(s_TourStats.GetTotalMatchesWon() + 1));
        me.Show(Globals.PlayerNation());
        vs.Show(rival);
        float strength = s_TourStats.GetCurrMatchDifficulty();
        sldPitch.Width = Math.Clamp(1 - strength, 0.06f, 0.94f) * BarWidth;
        boxRival.Color = ColorOf(rival);
        s_TourStats.GetMatchRewards(out int coins, out int diamonds);
        lblRewardDiamonds.Text = LocNum(diamonds);
        lblRewardCoins.Text = LocNum(coins);
        bool begun = s_TourStats.currMatchStats.DidStart();
        btnStart.Node.SetActive(!begun);
        btnContinue.Node.SetActive(begun);
    }

    /// <summary>The first of a nation's colours that stands out from the player's white and from the dark ground.</summary>
    private static Color ColorOf(CricketPlayingNations.Data nation)
    {
        foreach (var c in (ReadOnlySpan<Color>)[nation.Color1, nation.Color2, nation.Color3])
            if (c.R + c.G + c.B is > 0.6f and < 2.4f) return c;
        return Palette.Flame;
    }

    /// <summary>To where the match stands: into play, back to the toss, or to the call.</summary>
    private void OnBtnPlay()
    {
        if (!MenuScreen.CanPlay()) return;
        var m = s_TourStats.currMatchStats;
        Globals.SaveLastPlayedGameMode(s_TourStats.GetGameMode(), s_TourStats.sgm);
        Hide(false);
        if (m.IsInningsInProgress() || m.tossState is TossState.won_batting or TossState.won_bowling) TransitionToActionPhase(s_TourStats);
        else TossScreen.LoadAndShow(this);
    }

    public static void TransitionToActionPhase(TournamentStats t) => MenuScreen.EnterMatch(t.GetGameMode(), t.sgm);

    private void OnBtnBack() => Hide(true);
    private void OnBtnClose() => Hide(false, true);
}
