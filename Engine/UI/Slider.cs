namespace DuridaRuvir;

public sealed partial class Slider : IControl
{
    private float _value;

    public partial float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (Steps > 0) value = MathF.Round(value * Steps) / Steps;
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
        Value += direction.X / (Steps > 0 ? Steps : 20);
        return true;
    }
}
