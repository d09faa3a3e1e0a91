namespace DuridaRuvir;

/// <summary>The game's own start: adds its services and screens to the framework's.</summary>
public sealed partial class Splash2 : Splash
{
    [Scene("Splash")]
    private static void Layout(Scene scene)
    {
        var s = Layout<Splash2>(scene);
        // Who knows the game waits for nothing; a newcomer can read the tip.
        (s.splashHoldTime, s.firstLaunchAdditionalSplashHoldTime) = (0, 1.5f);
    }

    protected override void ShowMenu() => MenuScreen.s_Show(null);
}
