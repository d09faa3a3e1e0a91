namespace DuridaRuvir;

public sealed partial class CheckBox : IControl
{
    private bool _checked;

    public partial bool Checked { get => _checked; set => Set(value, true); }
    public partial void SetWithoutNotify(bool on) => Set(on, false);

    private void Set(bool on, bool tell)
    {
        if (_checked == on) return;
        _checked = on;
        // The one that was on goes off first, so that a listener never sees two.
        if (on && Group != 0 && Node?.GetAbove<UICamera>(true) is { } canvas)
            foreach (var other in canvas.Node.GetAllBelow<CheckBox>(true))
                if (other != this && other.Group == Group) other.Set(false, tell);
        if (tell) Changed?.Invoke(on);
    }

    protected internal override void Wake() => Node.GetOrAdd<Button>();

    void IControl.Clicked()
    {
        if (Group == 0 || !_checked) Checked = !_checked;
    }
}
