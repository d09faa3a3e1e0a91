namespace DuridaRuvir;

/// <summary>
/// The mines side by side. With a store they stand at the left of what it sells,
/// and the screen is the shop; without one nothing here has a price.
/// </summary>
public sealed partial class UIShop : BaseScreenWithRewardedAd
{
    /// <summary>Runs once when the shop closes, in place of the way back.</summary>
    public static Action? callbackOnClosed { get; private set; }
    /// <summary>What gets the focus when the shop next opens: "GemMine", "GoldMine" or "ActiveOffers".</summary>
    public static string strScrollTo = "";
    /// <summary>What the player came for, or from where.</summary>
    internal static string referer { get; private set; } = "";

    /// <summary>"Mines" while nothing is sold.</summary>
    public static string Title => SellsPacks ? "Shop" : "Mines";
    /// <summary>There is something in it. Until then nothing leads here.</summary>
    public static bool HasCards => SellsPacks || HasMine;
    public static bool HasMine => OpenMines.Any();

    private static IEnumerable<Collector> OpenMines =>
        CollectorService.Get() is { } mines ? mines.Collectors.Where(mines.IsUnlocked) : [];

    /// <summary>Mines that are worth a visit. Gifts do not count: without a mine or a pack to buy they open no way to this page.</summary>
    public static int GetNotificationCount() => OpenMines.Count(static m => m.currCount > 0 && m.currCount >= m.capacity * 0.5f);

    /// <param name="afterwards">Follows this visit only: who leaves it by another way than back does not come back to it.</param>
    public static void LoadAndShow(BaseScreen? scrBack, string referer, Action? afterwards = null)
    {
        (UIShop.referer, callbackOnClosed) = (referer, afterwards);
        Open<UIShop>(scrBack);
    }

    protected override void Wake()
    {
        screenName = "Shop";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        PopulateUI();
        LeadToMine();
    }

    public void PopulateUI()
    {
        ShowMines();
        ShowPacks();
        ShowGifts();
    }

    protected override void OnBack() => OnBtnBack();

    internal void DoClose()
    {
        instantPercentMore = 0;
        var goOn = callbackOnClosed;
        callbackOnClosed = null;
        Hide(goOn is null);
        goOn?.Invoke();
    }
}
