namespace DuridaRuvir;

/// <summary>Put on what stands in the upper right corner: it makes room while the currency bar is down.</summary>
public sealed class StepsAside : Component
{
    private const float Secs = 0.12f;
    private Panel panel = null!;

    protected override void Wake() => panel = Node.GetOrAdd<Panel>();

    protected override void LateUpdate()
    {
        bool room = CurrencyBar.Inst?.IsShowing() != true;
        if (panel.Alpha != (room ? 1 : 0)) panel.Alpha = Math.Clamp(panel.Alpha + (room ? 1 : -1) * Time.UnscaledDeltaTime / Secs, 0, 1);
    }
}
