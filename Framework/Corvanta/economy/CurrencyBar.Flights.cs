namespace DuridaRuvir;

// Pay-outs as the player sees them: at most ten icons, a tenth of a second apart, however large the amount. All in real time.
public sealed partial class CurrencyBar
{
    private const int MostIcons = 10;
    private const float Gap = 0.1f, BumpSecs = 0.16f, ThrowSecs = 2;

    public Routine corFlyAndCollectDiamonds(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc, CurrencyBarFlyConfig flyConfig, int curBal = -1) =>
        corFlyAndCollect(eCurrency.HC, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, curBal);

    public Routine corFlyAndCollectCoins(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc, CurrencyBarFlyConfig flyConfig) =>
        corFlyAndCollect(eCurrency.SC1, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, -1);

    public Routine corFlyAndCollectStamina(int n, int outOfN, int capacity, Label? lblFrom, Vector3 fromScrSpc, CurrencyBarFlyConfig flyConfig) =>
        corFlyAndCollect(eCurrency.Energy, n, outOfN, capacity, lblFrom, fromScrSpc, flyConfig, -1);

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

    private async Routine corFlyAndCollect(eCurrency currency, int n, int outOfN, int capacity, Label? lblFrom, Vector3 from, CurrencyBarFlyConfig config, int curBal)
    {
        int shown = curBal < 0 ? Balance(currency) : curBal, each = (n + MostIcons - 1) / MostIcons;
        for (int left = n; left > 0;)
        {
            int k = Math.Min(left, each);
            left -= k;
            outOfN -= k;
            if (lblFrom.Exists()) lblFrom.Text = BaseScreen.LocNum(outOfN);
            // The flight is the bar's own: it goes on when the screen that paid closes.
            _ = Run(corFly(currency, from, config, () => Arrive(currency, shown += k, capacity)));
            await Wait.RealSeconds(Gap);
        }
        await Wait.RealSeconds(config.flyDuration + Gap + BumpSecs);
    }

    private async Routine corCollect(eCurrency currency, int n, int capacity)
    {
        Arrive(currency, Balance(currency) + n, capacity);
        await Wait.RealSeconds(BumpSecs);
    }

    private void Arrive(eCurrency currency, int balance, int capacity)
    {
        var plate = PlateOf(currency);
        plate.Amount.Text = Written(balance);
        if (capacity > 0) plate.Full = balance / (float)capacity;
        plate.Amount.Bump();
        SoundList.PlaySoundVariation(currency.ToString(), 1, 0, true);
    }

    private async Routine corFly(eCurrency currency, Vector3 from, CurrencyBarFlyConfig config, Action arrived)
    {
        nFlysInProgress++;
        var icon = TakeIcon(currency);
        var off = new Vector3(Rng.Range(config.pMidDeltaX_MinMax.Min, config.pMidDeltaX_MinMax.Max), Rng.Range(config.pMidDeltaY_MinMax.Min, config.pMidDeltaY_MinMax.Max), 0);
        float middle = Rng.Range(config.sMidScl_MinMax.Min, config.sMidScl_MinMax.Max);
        for (double start = Time.RealTime, e = 0; e < config.flyDuration; e = Time.RealTime - start)
        {
            float f = (float)(e / config.flyDuration);
            // The plates may still slide: the way leads to where the icon of the bar is now.
            var to = IconOf(currency).Node.Position;
            icon.Position = Arc(from, (from + to) / 2 + off, to, f);
            icon.LocalScale = Arc(Vector3.One, new Vector3(middle, middle, 1), new Vector3(0.6f, 0.6f, 1), f);
            await Wait.NextFrame;
        }
        icon.SetActive(false);
        nFlysInProgress--;
        arrived();
    }

    /// <summary>A smooth way over a middle point, at rest at both ends.</summary>
    private static Vector3 Arc(Vector3 from, Vector3 middle, Vector3 to, float f)
    {
        var slope = (to - from) / 2;
        return f < 0.5f ? Hermite(from, Vector3.Zero, middle, slope, f * 2) : Hermite(middle, slope, to, Vector3.Zero, f * 2 - 1);
    }

    private static Vector3 Hermite(Vector3 a, Vector3 slopeA, Vector3 b, Vector3 slopeB, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + t) * slopeA + (3 * t2 - 2 * t3) * b + (t3 - t2) * slopeB;
    }

    private async Routine corWaste(eCurrency currency, int n, Label lblFrom, Vector3 from, Vector3 impulse, Vector3 force)
    {
        int each = (n + MostIcons - 1) / MostIcons;
        for (int left = n; left > 0;)
        {
            left -= Math.Min(left, each);
            if (lblFrom.Exists()) lblFrom.Text = BaseScreen.LocNum(left);
            _ = Run(corThrow(currency, from, impulse, force));
            await Wait.RealSeconds(Gap);
        }
        await Wait.RealSeconds(ThrowSecs + Gap);
    }

    private async Routine corThrow(eCurrency currency, Vector3 from, Vector3 impulse, Vector3 force)
    {
        nFlysInProgress++;
        var icon = TakeIcon(currency);
        for (double start = Time.RealTime, e = 0; e < ThrowSecs; e = Time.RealTime - start)
        {
            icon.Position = from + impulse * (float)e + force * (float)(e * e / 2);
            await Wait.NextFrame;
        }
        icon.SetActive(false);
        nFlysInProgress--;
    }
}
