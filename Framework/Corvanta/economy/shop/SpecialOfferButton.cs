namespace DuridaRuvir;

/// <summary>
/// The way to the special offer in a menu's lower right corner, with the time that is left. It is there while the offer runs.
/// </summary>
public sealed class SpecialOfferButton : Component, IAPPackService.Observer
{
    private Button button = null!;
    private Label lblSpecialOfferTimeLeft = null!;

    /// <param name="row">What a menu offers beside its ways.</param>
    public static void Build(Node row)
    {
        if (!IAPPackService.HasStore) return;
        row.Add<SpecialOfferButton>(s =>
        {
            s.button = row.Button(ButtonKind.Chalk, "", "offer", nameof(OnBtnSpecialOffer), h: 60, iconSize: 26, gap: 12, padLeft: 14,
                padRight: 18).Named("Special offer");
            var words = s.button.Content().Column(4);
            words.Heading("Special offer", 17);
            s.lblSpecialOfferTimeLeft = words.Text("", 17);
        });
    }

    protected override void WhenEnabled()
    {
        Service.Listen(this);
        Run(corCountDown());
    }

    protected override void WhenDisabled() => Service.Leave(this);
    void IAPPackService.Observer.OnIAPBillerReady() => UpdateSpecialOfferTimeLeftUI();

    private async Routine corCountDown()
    {
        while (true)
        {
            UpdateSpecialOfferTimeLeftUI();
            await Wait.RealSeconds(1);
        }
    }

    private void UpdateSpecialOfferTimeLeftUI()
    {
        int secs = PlayerProgressService.IsInitialized() ? SpecialOfferService.Get()?.GetSpecialOfferSecsLeft() ?? 0 : 0;
        button.Node.SetActive(secs >= 1);
        if (secs >= 1) lblSpecialOfferTimeLeft.textLoc = UtilExt.ConvertSecondsToReadableTime(secs, bShortStrings: true, depth: 3);
    }

    private void OnBtnSpecialOffer()
    {
        var menu = Node.GetAbove<BaseScreen>()!;
        menu.Hide(false);
        SpecialOfferScreen.LoadAndShow(menu);
    }
}
