/*
 * Shows progress by sizing a box to a clamped share of the full width.
 */
namespace DuridaRuvir;

/// <summary>Fills from the left.</summary>
public sealed class ProgressBar : Component
{
    public Box Filled { get; set; } = null!;
    /// <summary>
    /// Set before Value; a later change resizes nothing until Value is set again.
    /// </summary>
    public float Width { get; set; }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => field;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Filled.Width = Width * field;
        }
    }
}
