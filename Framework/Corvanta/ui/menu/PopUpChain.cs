namespace DuridaRuvir;

/// <summary>
/// What may pop up over a menu once it stands: notices, rewards and questions, in their order, until one of them has shown something.
/// After that all menus keep quiet for a while.
/// </summary>
public sealed class PopUpChain : Component
{
    /// <summary>Each gets the menu and tells whether it has shown something. All menus try the same.</summary>
    public static IReadOnlyList<Func<BaseScreen, bool>> Steps { get; set; } = MenuNotices.All;

    private const float SecsOfRest = 20, LongestWait = 3;
    private static double shownAt = double.NegativeInfinity;
    /// <summary>A notice took the place of the menu. Its end leads back here, and is no new visit.</summary>
    private bool isElsewhere;

    protected override void WhenEnabled()
    {
        if (isElsewhere) shownAt = Time.UnscaledTime;
        else if (PlayerProgressService.IsInitialized()) Run(corTrySteps(Node.Need<BaseScreen>()));
        isElsewhere = false;
    }

    private async Routine corTrySteps(BaseScreen menu)
    {
        if (Time.UnscaledTime - shownAt < SecsOfRest) return;
        double latest = Time.RealTime + LongestWait;
        do await Wait.NextFrame;
        while (!menu.Stands || MenuRewards.IsForFriendsComing && Time.RealTime < latest);
        if (GlobalsBase.IsTutorialActiveAndStarted() || !BaseScreen.IsOnlyMenuActive()) return;
        foreach (var step in Steps)
        {
            if (!step(menu)) continue;
            shownAt = Time.UnscaledTime;
            isElsewhere = !menu.IsTouchEnabled();
            return;
        }
    }
}
