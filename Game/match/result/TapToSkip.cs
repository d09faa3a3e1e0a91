namespace DuridaRuvir;

/// <summary>A tap skips what is being shown. Whoever shows something takes the control over; the last one does.</summary>
public sealed class TapToSkip : Component
{
    public interface Observer { void OnSkip(); }

    public Panel pnl = null!;
    private Observer? observer;

    protected override void FirstFrame() => Deactivate();

    public void Activate(Observer o)
    {
        observer = o;
        pnl.Node.SetActive(true);
    }

    public void Deactivate() => pnl.Node.SetActive(false);

    protected override void Update()
    {
        if (BaseScreen.GetTotalActiveScreens() <= 1 && TapKeys.Pressed()) OnBtnTapToSkip();
    }

    public void OnBtnTapToSkip()
    {
        if (pnl.Node.ActiveInTree) observer?.OnSkip();
    }
}
