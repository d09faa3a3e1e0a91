namespace DuridaRuvir;

/// <summary>Knows what it wants and presses some time off the right moment; without skill it presses whenever it likes.</summary>
public sealed class Robot(double error)
{
    private double _due = -1, _seen = -1;
    private bool _arrow;

    public void Play(GMHUDPenaltyBase hud)
    {
        double now = Time.GameTime;
        if (hud.ArrowSwings != _arrow) (_arrow, _due, _seen) = (hud.ArrowSwings, -1, -1);
        if (_due < 0)
        {
            if (hud.ArrowSwings) _due = error < 0 ? now + Rng.Double * 2 * hud.arrowPeriod : now + 1.5 * hud.arrowPeriod + Off();
            else if (hud.CellShown >= 0)
            {
                if (error < 0) _due = now + Rng.Double * 4;
                else if (hud.CellShown == hud.GetIndxCellMaxChance())
                {
                    // It waits for the star to come round again, as a person does.
                    if (_seen < 0) _seen = now;
                    _due = _seen + hud.cellSeqLength * hud.delaySeqCell + hud.delaySeqEnd + hud.delaySeqCell / 2 + Off();
                }
            }
        }
        if (_due < 0 || now < _due || !hud.ArrowSwings && hud.CellShown < 0 && now < _due + 0.3) return;
        hud.OnTapToSelect();
        (_due, _seen) = (-1, -1);
    }

    /// <summary>Normal, with the mean size of the robot's error.</summary>
    private double Off() => error * 1.2533 * Math.Sqrt(-2 * Math.Log(1 - Rng.Double)) * Math.Cos(2 * Math.PI * Rng.Double);
}
