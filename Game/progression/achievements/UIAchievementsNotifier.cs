namespace DuridaRuvir;

/// <summary>
/// Says that an achievement has a new star. In a menu at once; in play only after a success, between the new score and the next choice.
/// What finds no room waits.
/// </summary>
public sealed partial class UIAchievementsNotifier
    : Component, Spot.Guest, AchievementsService.Observer, PlayerProgressService.Observer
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
    /// <summary>It came over a menu, and goes with it: a match has its score there.</summary>
    private bool isOfMenu;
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

    protected override void Update()
    {
        if (showing.IsRunning && !HasRoom) Leave();
        if (showing.IsRunning || waiting.Count == 0 || TapKeys.AreTaken) calm = 0;
        else if (Succeeded) ShowNext();
        else if (!InMenu || BaseScreen.IsAnyScreenTweening() || DialogService.Get().IsDialogActive()) calm = 0;
        else if ((calm += Time.UnscaledDeltaTime) > CalmSecs) ShowNext();
    }

    private static bool InMenu => BaseScreen.Front is MenuScreen or GMMenu;
    /// <summary>Until the player plays on.</summary>
    private bool HasRoom => isOfMenu ? InMenu : BaseScreen.Front is GameScreen && !PayOut.Pressed;
    /// <summary>A kick went well and is still enjoyed. The new score comes first: it has claimed the place.</summary>
    private static bool Succeeded => BaseScreen.Front is GameScreen && !Globals.fadeEffect.IsFading()
        && InPlay.Match is { Succeeded: true } match && match.IsDeliveryResultPending();

    // ---- the show

    private void ShowNext()
    {
        if (!Spot.Top.Take(banner, this)) return;
        (shown, isOfMenu) = (waiting[0], InMenu);
        waiting.RemoveAt(0);
        showing = Run(corShow());
    }

    private async Routine corShow()
    {
        if (InMenu) UtilExt.SetFullFPS();
        landed = false;
        lblTitle.textLoc = shown.Title;
        crest.Show(shown.Icon, shown.Stars, newest: true);
        crest.Land(shown.Stars, InSecs + StarAfter, StarFrom);
        place.At(InMenu ? LeftInMenu : Left, 0);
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

    void Spot.Guest.GiveWay() => Leave();

    /// <summary>It goes at once, and waits again unless its star was seen.</summary>
    private void Leave()
    {
        showing.Stop();
        Rest();
        if (!landed) waiting.Insert(0, shown);
    }
}
