namespace DuridaRuvir;

/// <summary>Knows whether a player aims at the cells now.</summary>
internal sealed class Veil : Component
{
    public static bool IsShown { get; private set; }
    protected override void WhenEnabled() => IsShown = true;
    protected override void WhenDisabled() => IsShown = false;
}
