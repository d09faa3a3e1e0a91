namespace DuridaRuvir;

/// <summary>A page of the upgrades screen. While it is shown it is filled anew every second, as times run down.</summary>
public abstract class UIUpgradesPanel : Component
{
    private Routine ticking;
    protected NativeAdView? nativeAd { get; set; }

    protected UIUpgrades screen { get; private set; } = null!;
    /// <summary>Key of the track it is about; empty for the list.</summary>
    public string uKey { get; private set; } = "";
    /// <summary>Stands over the page that led to it.</summary>
    public virtual bool IsPopUp => false;
    /// <summary>Who stands on the pitch behind it.</summary>
    protected virtual string Figures => "coach";

    protected Upgradable? Track => UpgradesService.Get() is { } s && s.HasUpradable(uKey) ? s.GetUpradable(uKey) : null;

    public static T Build<T>(UIUpgrades screen, Node at) where T : UIUpgradesPanel, new()
    {
        T made = null!;
        at.Add(typeof(T).Name["UIUpgrades".Length..], n =>
        {
            made = n.Add<T>(p => p.screen = screen);
            made.LayOut(n);
            if (!made.IsPopUp) n.Add<HighWindow>();
        }).SetActive(false);
        return made;
    }

    protected abstract void LayOut(Node at);
    public abstract void PopulateUI();

    public virtual void Show(string uKey)
    {
        this.uKey = uKey;
        Node.SetActive(true);
        Splash.ShowFigures("Backdrops/" + Figures);
        PopulateUI();
        nativeAd?.OnScreenShown();
        ticking.Stop();
        ticking = Run(corTick());
        UtilExt.GA_LogScreen(GetType().Name["UI".Length..]);
    }

    public void Hide()
    {
        Rest();
        Node.SetActive(false);
    }

    /// <summary>Nobody looks any more; it stays as it is until the screen has gone.</summary>
    public virtual void Rest() { }

    private async Routine corTick()
    {
        while (true)
        {
            await Wait.RealSeconds(1);
            PopulateUI();
        }
    }

    /// <summary>Any track. What was about that one has nothing more to say.</summary>
    public virtual void OnUpgradeCompleted(Upgradable u)
    {
        if (u.key == uKey) screen.HidePanel(eCloseToPanel.PanelUpgrades);
        else PopulateUI();
    }

    // ---- prices

    protected Purchase Sells(eCurrency currency, string referer, Func<int> price, Func<bool> takesPrice, eCloseToPanel then) => new()
    {
        Screen = screen, Currency = currency, Referer = referer, Price = price, TakesPrice = takesPrice, KeepsScreen = true,
        Paid = _ =>
        {
            PlayerProgressService.Get()?.SaveDelayed();
            // A finished upgrade may have led on already.
            if (Node.ActiveSelf) screen.HidePanel(then, paid: true);
        },
    };
}
