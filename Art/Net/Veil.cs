namespace DuridaRuvir;

/// <summary>Knows whether a player aims at the cells now.</summary>
internal sealed class Veil : Component
{
    /// <summary>Players and the ball are drawn after it: it dims only what is behind them.</summary>
    public const int After = 5;

    public static bool IsShown { get; private set; }
    protected override void WhenEnabled() => IsShown = true;
    protected override void WhenDisabled() => IsShown = false;
}
