/*
 * Keeps a share from 0 to 1 and places a thumb and a filled widget to match. Dragging and nudging
 * both go through the setter of Value, which limits and snaps the number, then moves the pieces,
 * then calls Changed. Wake gives the node a button of the slider's size unless it has one with a
 * width.
 */
namespace DuridaRuvir;

/// <summary>Set by dragging, by the wheel and by arrow keys.</summary>
public sealed class Slider : Component, IControl
{
    /// <summary>
    /// Equal intervals, so 4 allows five places; 0 leaves the value unsnapped.
    /// </summary>
    public int Steps { get; set; }
    public float Width { get; set; } = 200;
    public float Height { get; set; } = 40;
    public Pivot Pivot { get; set; }
    public Node? Thumb { get; set; }
    public Widget? Filled { get; set; }
    public Action<float>? Changed { get; set; }

    private float _value;

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            // With 4 steps, 0.6 becomes 2.4, rounds to 2 and gives 0.5.
            if (Steps > 0) value = MathF.Round(value * Steps) / Steps;
            // Compared after snapping, so a drag within one step does not call Changed.
            if (_value == value) return;
            _value = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    protected internal override void Wake()
    {
        var b = Node.GetOrAdd<Button>();
        if (b.Width <= 0) (b.Width, b.Height, b.Pivot) = (Width, Height, Pivot);
        Show();
    }

    private void Show()
    {
        if (Thumb.Exists()) Thumb.LocalPosition = Thumb.LocalPosition with { X = Widget.RectOf(Pivot, Width, Height).X + Width * _value };
        if (Filled.Exists()) Filled.Width = Width * _value;
    }

    void IControl.Clicked() { }

    bool IControl.Held(Vector2 place, bool first)
    {
        Value = (HitTest.ToLocal(Node, place).X - Widget.RectOf(Pivot, Width, Height).X) / Width;
        return true;
    }

    bool IControl.Nudge(Vector2 direction) => Nudge(direction);

    internal bool Nudge(Vector2 direction)
    {
        if (direction.X == 0) return false;
        // One unit moves by a step, or by 0.05 without steps; the setter stops it at the ends.
        Value += direction.X / (Steps > 0 ? Steps : 20);
        return true;
    }
}
