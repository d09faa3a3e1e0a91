namespace DuridaRuvir;

/// <summary>A tap skips what is being shown. Whoever shows something takes the control over; the last one does.</summary>
public sealed class TapToSkip : Component
{
    public interface Observer { void OnSkip(); }

    public Panel pnl = null!;
    private Observer? observer;
    private double pressedBefore;

    protected override void FirstFrame() => Deactivate();

    public void Activate(Observer o)
    {
        (observer, pressedBefore) = (o, TapKeys.LastPress);
        pnl.Node.SetActive(true);
    }

    public void Deactivate() => pnl.Node.SetActive(false);

    protected override void Update()
    {
        if (BaseScreen.GetTotalActiveScreens() <= 1 && TapKeys.Pressed()) OnBtnTapToSkip();
    }

    public void OnBtnTapToSkip()
    {
        // The second half of a double press was meant for what was there before.
        if (pnl.Node.ActiveInTree && !Input.IsEcho(pressedBefore, cameAt: 0)) observer?.OnSkip();
    }
}
