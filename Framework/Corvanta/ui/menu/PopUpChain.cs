namespace DuridaRuvir;

/// <summary>
/// What may pop up over a menu once it stands: notices, rewards and offers, in their order, until one of them has shown something.
/// </summary>
public sealed class PopUpChain : Component
{
    /// <summary>Each gets the menu and tells whether it has shown something.</summary>
    public static IReadOnlyList<Func<BaseScreen, bool>> Steps { get; set; } = [];

    protected override void WhenEnabled()
    {
        if (PlayerProgressService.IsInitialized()) Run(corTrySteps(Node.Need<BaseScreen>()));
    }

    private static async Routine corTrySteps(BaseScreen menu)
    {
        do await Wait.NextFrame;
        while (menu.IsTweening() || !menu.IsTouchEnabled());
        foreach (var step in Steps)
            if (step(menu)) return;
    }
}
