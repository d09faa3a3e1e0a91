namespace DuridaRuvir;

/// <summary>
/// A check box or switch: the button on its node turns it (one is added where there is none). Boxes with the same <see cref="Group"/>
/// other than 0 under one canvas are radio buttons.
/// </summary>
public sealed class CheckBox : Component, IControl
{
    public int Group { get; set; }
    public Action<bool>? Changed { get; set; }

    private bool _checked;

    public bool Checked { get => _checked; set => Set(value, true); }
    public void SetWithoutNotify(bool on) => Set(on, false);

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
