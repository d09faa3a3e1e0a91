namespace DuridaRuvir;

/// <summary>The best run so far: a photo to keep, in a pose that the player picks. Closing it ends the run or starts the next.</summary>
public sealed partial class NewHighScoreScreen : BaseScreen
{
    /// <summary>What closing does: "EndGame" or "RestartGame". Whoever opens the screen sets it first.</summary>
    public static string strOnCloseMethod = "EndGame";
    /// <summary>What is celebrated, and the best before it: the run itself has ended and been booked by then.</summary>
    private static int iScore, iBest;

    private static GMHSStatsBase? Stats => StatsService.Get()?.GetCurrGMHSStats();

    /// <summary>Celebrates the run in progress, once: it ends here, even if the player closes the game on this page.</summary>
    public static void Celebrate(string onClose)
    {
        (strOnCloseMethod, iScore, iBest) = (onClose, Stats?.GetCurrStat1() ?? 0, Stats?.GetTopScore() ?? 0);
        NewHighScoreScreen.LoadAndShow(GameScreen.instance);
        InPlay.Match.EndHSMatch();
    }

    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "NewHighScore";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        if (Globals.match is not null)
        {
            // The beaten keeper would shine through as a ghost.
            CutSceneAnimator.ShowMatch(false);
            GameScreen.instance?.Node.SetActive(true);
            GameScreen.instance?.EnableCam(false);
        }
        bool again = comesBack;
        comesBack = false;
        if (again) return;
        shownAt = Time.RealTime;
        lblOn.textLoc = Loc(strOnCloseMethod == "RestartGame" ? "Next run" : "Continue");
        int score = iScore;
        lblPointsScored.textLoc = Loc("PointsScored_Pen" + (Globals.IsPlayerStriking() ? "Str" : "Sav"));
        int beaten = ShowFriendsBeaten(score);
        SetPose(Rng.Range(0, iPosesMax));
        SoundList.PlaySoundClaps();
        int from = ShowBeaten(score);
        // The photo falls onto its place, flashes, and the score counts up from the old best to the new one.
        lblHighScore.Text = LocNum(from);
        card.Land(turn: 7, then: () =>
        {
            flash.Color = Color.White;
            flash.Flash();
            crossed.Enabled = true;
            lblHighScore.CountTo(score, from, seconds: 0.3f, written: static n => LocNum(n));
            SoundList.PlaySoundVariation("Pop");
            paper.Rain(5, card);
        });
        if (score >= 50) RateMeService.Get()?.OnEngagementEvent("HSNewHighScore25up");
        UtilExt.GA_LogEvent("NewHighScore", Util.ToString(score), Util.ToString(beaten), score, logToFB: true, evCode: "NwHS");
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (Globals.match is not null) CutSceneAnimator.ShowMatch(true);
    }

    protected override void OnBack() => OnBtnClose();

    protected override void Update()
    {
        base.Update();
        if (iPhotoVersion != Screen.Version) TakePhoto();
    }

    /// <summary>What the run has beaten; answers it. A best that came in from another computer meanwhile may not be below it.</summary>
    private int ShowBeaten(int score)
    {
        bool beats = iBest > 0 && iBest < score;
        lblFirst.Node.SetActive(iBest == 0 && score > 0);
        lblOldBest.Node.Parent!.SetActive(beats);
        crossed.Enabled = false;
        if (!beats) return 0;
        lblOldBest.Text = LocNum(iBest);
        lblAhead.Text = "+" + LocNum(score - iBest);
        lblAhead.Pop(delay: Kit.LandSecs + 0.3f);
        return iBest;
    }

    /// <summary>Names the first friend whose best the run has passed, and counts the others.</summary>
    private int ShowFriendsBeaten(int score)
    {
        int count = 0;
        string name = "", id = "";
        foreach (var line in LeaderboardsService.Get()?.GetFriendsScore(Modes.Playing) ?? [])
        {
            var fields = line.Split(',');
            if (!int.TryParse(fields[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int theirs) || theirs >= score) continue;
            count++;
            if (name.Length == 0 && fields.Length > 2) (name, id) = (fields[1], fields[2]);
        }
        goYouJustBeat.SetActive(count > 0);
        if (count == 0) return 0;
        lblYouJustBeat.textLoc = count == 1 ? Util.FormatUI(Loc("nhsYouJustBeat"), name)
            : Util.FormatUI(Loc("nhsYouJustBeatNMore"), name, LocNum(count - 1));
        ShowFriend(null);
        FacebookService.Get()?.GetPic(id, picture => { if (this.Exists()) ShowFriend(picture); });
        return count;
    }

    private void ShowFriend(Texture? picture)
    {
        texFriendPic.Texture = picture;
        texFriendPic.Node.SetActive(picture.Exists());
    }

    // ---- on

    private void OnBtnClose()
    {
        if (strOnCloseMethod == "RestartGame") RestartGame();
        else EndGame();
    }

    private void EndGame()
    {
        Hide(false);
        InPlay.Match.ResetAfterCutscene();
        GameModeControllerBase.s_OnGoToMenu();
    }

    private void RestartGame()
    {
        Hide(false);
        GALogBackScreen();
        InPlay.Match.StartNewMatch();
    }
}
