namespace DuridaRuvir;

// Pay-outs as the player sees them: a few icons close behind each other, however large the amount. All in real time. A payer credits the
// accounts first and shows it then, so that nothing on its way can be lost.
public sealed partial class CurrencyBar
{
    private const float BumpSecs = DuridaRuvir.Bump.Secs, ThrowSecs = 0.9f;
    private static readonly Vector3 ThrowImpulse = new(-100, 0, 0), ThrowForce = new(0, -980, 0);

    /// <summary>What the plates say; the accounts may be ahead.</summary>
    private readonly Dictionary<eCurrency, int> shown = [];
    /// <summary>Goes up when the player has seen enough.</summary>
    private int haste;

    /// <summary>Everything that still flies is there at once.</summary>
    public void Hurry()
    {
        haste++;
        foreach (var icons in resting.Values)
            foreach (var icon in icons) icon.Need<Flight>().Land();
    }

    /// <summary>Shows the purse as it was, lets fly what is in it already, and goes.</summary>
    public async Routine corBringHome(eCurrency currency, int n, int balance, int capacity, Vector3 from, CurrencyBarFlyConfig config)
    {
        bool coins = currency == eCurrency.SC1;
        await corShow(coins ? -1 : balance, coins ? balance : -1, -1);
        await corFlyAndCollect(currency, n, n, capacity, null, from, config, -1);
        await corHide();
    }

    public Routine corFlyAndCollectDiamonds(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc,
        CurrencyBarFlyConfig flyConfig, int curBal = -1, float delay = 0) =>
        corFlyAndCollect(eCurrency.HC, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, curBal, delay);

    public Routine corFlyAndCollectCoins(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc,
        CurrencyBarFlyConfig flyConfig, float delay = 0) =>
        corFlyAndCollect(eCurrency.SC1, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, -1, delay);

    public Routine corFlyAndCollectStamina(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc,
        CurrencyBarFlyConfig flyConfig) =>
        corFlyAndCollect(eCurrency.Energy, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, -1);

    /// <summary>What is paid flies in; what has no room falls away.</summary>
    /// <param name="count">Counts down while it goes.</param>
    public async Routine corPay(eCurrency currency, int n, int lost, Label? count, Vector3 from)
    {
        await corFlyAndCollect(currency, n, n + lost, Capacity(currency), count, from, new(), -1);
        if (lost > 0) await corWaste(currency, lost, count, from, ThrowImpulse, ThrowForce);
    }

    /// <summary>Adds to the bar's figure at once: for a screen that lets its own things fly.</summary>
    public Routine corCollectHC(int n, int capacity) => corCollect(eCurrency.HC, n, capacity);
    public Routine corCollectSC1(int n, int capacity) => corCollect(eCurrency.SC1, n, capacity);
    public Routine corCollectEnergy(int n, int capacity) => corCollect(eCurrency.Energy, n, capacity);

    /// <summary>Throws away what does not fit.</summary>
    public Routine corWasteDiamonds(int n, Label lblFrom, Vector3 fromScrSpc, Vector3 curWasteImpulse, Vector3 curWasteForce) =>
        corWaste(eCurrency.HC, n, lblFrom, fromScrSpc, curWasteImpulse, curWasteForce);

    public Routine corWasteCoins(int n, Label lblFrom, Vector3 fromScrSpc, Vector3 curWasteImpulse, Vector3 curWasteForce) =>
        corWaste(eCurrency.SC1, n, lblFrom, fromScrSpc, curWasteImpulse, curWasteForce);

    public Vector3 GetScreenPosDiamonds() => IconOf(eCurrency.HC).Node.Position;
    public Vector3 GetScreenPosCoins() => IconOf(eCurrency.SC1).Node.Position;

    private async Routine corFlyAndCollect(eCurrency currency, int n, int outOfN, int capacity, Label? lblFrom, Vector3 from,
        CurrencyBarFlyConfig config, int curBal, float delay = 0)
    {
        if (curBal >= 0) shown[currency] = curBal;
        int icons = Math.Min(n, Flight.Most), flying = icons, began = haste, landed = 0;
        // The plates may still slide: the way leads to where the icon of the bar is now.
        var goal = () => IconOf(currency).Node.Position;
        var arrived = () =>
        {
            nFlysInProgress--;
            flying--;
            landed++;
            Arrive(currency, Part(landed) - Part(landed - 1), capacity);
        };
        // All that takes memory is done before the first one flies.
        for (int i = 1, balance = shown.GetValueOrDefault(currency, Balance(currency)); i <= icons; i++)
        {
            LocNum(outOfN - Part(i));
            Said(currency, balance + Part(i));
        }
        MakeIcons(currency, icons);
        if (delay > 0) await Wait.RealSeconds(delay);
        for (int i = 0; i < icons; i++)
        {
            if (lblFrom.Exists()) lblFrom.Text = LocNum(outOfN - Part(i + 1));
            nFlysInProgress++;
            var flight = TakeIcon(currency).Need<Flight>();
            flight.Start(i, from, goal, 0, arrived, config.flyDuration);
            if (began != haste) flight.Land();
            else await Wait.RealSeconds(Flight.Gap);
        }
        while (flying > 0) await Wait.NextFrame;

        int Part(int sent) => n * sent / icons;
    }

    private async Routine corCollect(eCurrency currency, int n, int capacity)
    {
        Arrive(currency, n, capacity);
        await Wait.RealSeconds(BumpSecs);
    }

    private void Arrive(eCurrency currency, int n, int capacity)
    {
        var plate = PlateOf(currency);
        int balance = shown[currency] = shown.GetValueOrDefault(currency, Balance(currency)) + n;
        plate.Amount.Text = Said(currency, balance);
        if (capacity > 0) plate.Full = balance / (float)capacity;
        plate.Node.Bump();
        SoundList.PlaySoundVariation(SoundOf(currency), 1, 0, true);
    }

    private static string SoundOf(eCurrency currency) => currency switch
    {
        eCurrency.HC => nameof(eCurrency.HC),
        eCurrency.SC1 => nameof(eCurrency.SC1),
        eCurrency.Energy => nameof(eCurrency.Energy),
        _ => currency.ToString(),
    };

    private async Routine corWaste(eCurrency currency, int n, Label? lblFrom, Vector3 from, Vector3 impulse, Vector3 force)
    {
        int icons = Math.Min(n, Flight.Most);
        for (int i = 1; i <= icons; i++) LocNum(n - n * i / icons);
        MakeIcons(currency, icons);
        var last = default(Routine);
        for (int i = 1; i <= icons; i++)
        {
            if (lblFrom.Exists()) lblFrom.Text = LocNum(n - n * i / icons);
            last = Run(corThrow(currency, from, impulse, force));
            await Wait.RealSeconds(Flight.Gap);
        }
        // Not by the clock, which goes on while the player looks away.
        while (last.IsRunning) await Wait.NextFrame;
    }

    private async Routine corThrow(eCurrency currency, Vector3 from, Vector3 impulse, Vector3 force)
    {
        nFlysInProgress++;
        var icon = TakeIcon(currency);
        icon.Need<Flight>().Enabled = false;
        int began = haste;
        for (double start = Time.RealTime, e = 0; e < ThrowSecs && began == haste; e = Time.RealTime - start)
        {
            icon.Position = from + impulse * (float)e + force * (float)(e * e / 2);
            await Wait.NextFrame;
        }
        icon.SetActive(false);
        nFlysInProgress--;
    }
}
