namespace DuridaRuvir;

/// <summary>The balances that come down over a screen while coins and diamonds fly to them.</summary>
public sealed partial class CurrencyBar : Component
{
    public static CurrencyBar? inst;
    public void HideWhenDone() { }
    public async Routine corShow(int hc, int sc1, int energy) => await Wait.NextFrame;
    public async Routine corHide() => await Wait.NextFrame;
    public async Routine corFlyAndCollectCoins(int n, int outOfN, int cap, Label lblAmt, Vector3 from, CurrencyBarFlyConfig config) => await Wait.NextFrame;
    public async Routine corFlyAndCollectDiamonds(int n, int outOfN, int cap, Label lblAmt, Vector3 from, CurrencyBarFlyConfig config, int vault) => await Wait.NextFrame;
    public async Routine corWasteCoins(int n, Label lblAmt, Vector3 from, Vector3 impulse, Vector3 force) => await Wait.NextFrame;
    public async Routine corWasteDiamonds(int n, Label lblAmt, Vector3 from, Vector3 impulse, Vector3 force) => await Wait.NextFrame;
}

/// <summary>How collected pieces fly to the currency bar.</summary>
public sealed partial class CurrencyBarFlyConfig;
