namespace DuridaRuvir;

/// <summary>Put on what stands in the upper right corner: it makes room while the currency bar is down.</summary>
public sealed class StepsAside : Component
{
    private const float Secs = 0.12f;
    private Panel panel = null!;

    /// <summary>Balances may pass into each other; anything else comes back when the bar has gone.</summary>
    public bool WaitsForEnd { get; set; }

    private bool HasRoom => CurrencyBar.Inst is not { } bar || !bar.IsShowing() && !(WaitsForEnd && bar.IsHiding());

    protected override void Wake() => panel = Node.GetOrAdd<Panel>();

    protected override void LateUpdate()
    {
        bool room = HasRoom;
        if (panel.Alpha != (room ? 1 : 0)) panel.Alpha = Math.Clamp(panel.Alpha + (room ? 1 : -1) * Time.UnscaledDeltaTime / Secs, 0, 1);
    }
}
