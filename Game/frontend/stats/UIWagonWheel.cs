/*
 * Each Show runs the base's first, then Done on the picture region and Open on the wheel.
 */
namespace DuridaRuvir;

/// <summary>Where the player's goals of all modes went.</summary>
public sealed partial class UIWagonWheel : BaseScreen
{
    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "WagonWheel";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        captureRegionBC.Done();
        wheel.Open();
    }

    /// <summary>
    /// Layout passes this handler and the next by name, to header and Share button.
    /// </summary>
    private void OnBtnClose() => Hide(true);
    private void OnBtnShareFB() => captureRegionBC.Share(this, "statsWheel", "WagonWheel");
}
