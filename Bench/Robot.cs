namespace DuridaRuvir;

/// <summary>Knows what it wants and presses some time off the right moment; without skill it presses whenever it likes.</summary>
public sealed class Robot(double error)
{
    private double due = -1, seen = -1;
    private bool arrow;

    public void Play(GMHUDPenaltyBase hud)
    {
        double now = Time.GameTime;
        if (hud.ArrowSwings != arrow) (arrow, due, seen) = (hud.ArrowSwings, -1, -1);
        if (due < 0)
        {
            if (hud.ArrowSwings) due = error < 0 ? now + Rng.Double * 2 * hud.arrowPeriod : now + 1.5 * hud.arrowPeriod + Off();
            else if (hud.CellShown >= 0)
            {
                if (error < 0) due = now + Rng.Double * 4;
                else if (hud.CellShown == hud.GetIndxCellMaxChance())
                {
                    // It waits for the star to come round again, as a person does.
                    if (seen < 0) seen = now;
                    due = seen + hud.cellSeqLength * hud.delaySeqCell + hud.delaySeqEnd + hud.delaySeqCell / 2 + Off();
                }
            }
        }
        if (due < 0 || now < due || !hud.ArrowSwings && hud.CellShown < 0 && now < due + 0.3) return;
        hud.OnTapToSelect();
        (due, seen) = (-1, -1);
    }

    /// <summary>Normal, with the mean size of the robot's error.</summary>
    private double Off() => error * 1.2533 * Math.Sqrt(-2 * Math.Log(1 - Rng.Double)) * Math.Cos(2 * Math.PI * Rng.Double);
}
