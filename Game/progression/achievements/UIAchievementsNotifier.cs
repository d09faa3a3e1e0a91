namespace DuridaRuvir;

/// <summary>
/// Says that an achievement has a new star. In a menu at once; in play only after a success, between the new score and the next choice.
/// What finds no room waits.
/// </summary>
public sealed partial class UIAchievementsNotifier : Component, AchievementsService.Observer, PlayerProgressService.Observer
{
    /// <summary>From the first to the last picture, and how much of it is the way in and out.</summary>
    private const float Secs = 1.6f, InSecs = 0.18f, OutSecs = 0.12f, StarAfter = 0.15f, StarFrom = 3.4f, Dip = 6;
    /// <summary>A menu stands first, and may have a notice of its own.</summary>
    private const float CalmSecs = 0.3f;

    private static UIAchievementsNotifier? inst;

    /// <summary>What it will say is written at once: between two kicks nothing is made anew.</summary>
    private readonly record struct News(Achievement Achv, int Stars, string Icon, string Title);

    private readonly List<News> waiting = [];
    private News shown;
    private Routine showing;
    private bool landed;
    /// <summary>So long nothing else has moved in the menu.</summary>
    private float calm;

    public static void Load()
    {
        if (!inst.Exists()) Resources.Instantiate(PrefabPath);
    }

    protected override void Wake()
    {
        inst = this;
        Service.Listen(this);
    }

    protected override void WhenDestroyed()
    {
        Service.Leave(this);
        inst = null;
    }

    /// <summary>Of several stars of one crest the last is shown.</summary>
    void AchievementsService.Observer.OnAchievementTargetReached(Achievement achv)
    {
        var news = new News(achv, achv.currTargetIndx, achv.IconPath, achv.GetTitleLoc());
        int at = waiting.Count - 1;
        while (at >= 0 && waiting[at].Achv != achv) at--;
        if (at < 0) waiting.Add(news);
        else waiting[at] = news;
    }

    /// <summary>Whoever has collected it knows.</summary>
    void AchievementsService.Observer.OnAchievementRewardClaimed(Achievement achv)
    {
        if (!achv.IsRewardClaimPending()) waiting.RemoveAll(w => w.Achv == achv);
    }

    /// <summary>Another player's stars may have come.</summary>
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => waiting.Clear();

    // ---- when there is room

    /// <summary>The new score has gone, and the next choice is still to come.</summary>
    public static void OnScoreGone()
    {
        if (inst.OrNull() is { } n && !Globals.fadeEffect.IsFading() && !TapKeys.AreTaken && BaseScreen.Front is GameScreen)
            n.ShowNext();
    }

    /// <summary>
    /// The player plays on, or something else needs the eyes: it goes at once, and waits again unless its star was seen.
    /// </summary>
    public static void GiveWay() => inst.OrNull()?.Leave();

    protected override void Update()
    {
        if (showing.IsRunning && !HasRoom) Leave();
        if (showing.IsRunning || waiting.Count == 0) calm = 0;
        else if (!InMenu || TapKeys.AreTaken || BaseScreen.IsAnyScreenTweening() || DialogService.Get().IsDialogActive()) calm = 0;
        else if ((calm += Time.UnscaledDeltaTime) > CalmSecs) ShowNext();
    }

    private static bool InMenu => BaseScreen.Front is MenuScreen or GMMenu;
    private static bool HasRoom => InMenu || BaseScreen.Front is GameScreen;

    // ---- the show

    private void ShowNext()
    {
        if (waiting.Count == 0 || showing.IsRunning || MessageToast.IsShown) return;
        shown = waiting[0];
        waiting.RemoveAt(0);
        showing = Run(corShow());
    }

    private async Routine corShow()
    {
        MessageToast.KeepAway(Secs);
        if (InMenu) UtilExt.SetFullFPS();
        landed = false;
        lblTitle.textLoc = shown.Title;
        crest.Show(shown.Icon, shown.Stars, newest: true);
        crest.Land(shown.Stars, InSecs + StarAfter, StarFrom);
        banner.SetActive(true);
        tpSlider.Duration = InSecs;
        tpSlider.Restart();
        await Wait.RealSeconds(Secs - OutSecs);
        tpSlider.Duration = OutSecs;
        tpSlider.PlayBackwards();
        await Wait.For(tpSlider);
        Rest();
    }

    private void OnStarLanded()
    {
        landed = true;
        banner.Hop(default, -Dip);
    }

    private void Rest()
    {
        banner.SetActive(false);
        if (InMenu) UtilExt.SetMediumFPS();
    }

    private void Leave()
    {
        if (!showing.IsRunning) return;
        showing.Stop();
        Rest();
        if (!landed) waiting.Insert(0, shown);
    }
}
