namespace DuridaRuvir;

/// <summary>
/// What may pop up over a menu once it stands: notices, rewards and questions, in their order, until one of them has shown something.
/// </summary>
public sealed class PopUpChain : Component
{
    /// <summary>Each gets the menu and tells whether it has shown something. All menus try the same.</summary>
    public static IReadOnlyList<Func<BaseScreen, bool>> Steps { get; set; } = MenuNotices.All;

    /// <summary>So long after something was shown the menu keeps quiet: the one that every way leads through needs that.</summary>
    public float SecsOfRest { get; set; }
    private double shownAt = double.NegativeInfinity;
    /// <summary>A notice took the place of the menu. Its end leads back here, and is no new visit.</summary>
    private bool isElsewhere;

    protected override void WhenEnabled()
    {
        if (PlayerProgressService.IsInitialized() && !isElsewhere) Run(corTrySteps(Node.Need<BaseScreen>()));
        isElsewhere = false;
    }

    private async Routine corTrySteps(BaseScreen menu)
    {
        double before = shownAt;
        if (Time.UnscaledTime - before < SecsOfRest) return;
        shownAt = Time.UnscaledTime;
        do await Wait.NextFrame;
        while (DialogService.Get().IsDialogActive() || !menu.IsTouchEnabled() || BaseScreen.IsAnyScreenTweening());
        if (GlobalsBase.IsTutorialActiveAndStarted() || !BaseScreen.IsOnlyMenuActive()) return;
        foreach (var step in Steps)
        {
            if (!step(menu)) continue;
            isElsewhere = !menu.IsTouchEnabled();
            return;
        }
        shownAt = before;
    }
}
