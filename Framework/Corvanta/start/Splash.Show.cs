namespace DuridaRuvir;

// What the player sees meanwhile. The pitch and the player who waits for the ball stay as the backdrop of the menus.
public partial class Splash
{
    /// <summary>The lasting backdrop; off while a match is on.</summary>
    private static Node? s_uiRootSplash;
    /// <summary>Asked for by the match; a picture in depth is switched at once.</summary>
    public static bool s_UseShowHideTween;

    private Label lblTip = null!, lblVersion = null!;
    private SplashBar sldProgress = null!;
    private Tween[] tpInitAnims = [];

    public static void ShowSplash(bool bShow)
    {
        // Who plays before the ball is there has all lamps, too.
        if (!bShow) inst.OrNull()?.sldProgress.Finish();
        s_uiRootSplash.OrNull()?.SetActive(bShow);
    }

    /// <summary>Who stands on the pitch behind the menus now.</summary>
    public static Node? Figures { get; private set; }
    /// <summary>Gives them the shirts of the player's nation.</summary>
    public static Action<Node>? s_Dress;

    /// <summary>Who shall stand there, by template ("Backdrops/menu"). Built when first wanted.</summary>
    public static void ShowFigures(string template)
    {
        if (!s_uiRootSplash.Exists()) return;
        Node? wanted = null;
        foreach (var n in s_uiRootSplash.Children)
        {
            if (!n.Name.StartsWith("Backdrops/", StringComparison.Ordinal)) continue;
            n.SetActive(n.Name == template);
            if (n.ActiveSelf) wanted = n;
        }
        Figures = wanted ?? Resources.Instantiate(template, s_uiRootSplash);
        DressFigures();
    }

    /// <summary>After a change of the nation, too.</summary>
    public static void DressFigures()
    {
        if (Figures.Exists()) s_Dress?.Invoke(Figures);
    }

    private const float TallestAspect = 1.79f, TallHeight = 1000;

    /// <summary>
    /// In a window much taller than wide, a background picture and those beside it become as high as the window, in their proportions.
    /// </summary>
    public static void AdjustSplashSpriteForSuperWide(Sprite? spriteSplashBkg)
    {
        if (!spriteSplashBkg.Exists() || Util.GetScreenVAspect() <= TallestAspect) return;
        foreach (var s in (spriteSplashBkg.Node.Parent ?? spriteSplashBkg.Node).GetAllBelow<Sprite>())
            (s.Width, s.Height) = (s.Width * TallHeight / s.Height, TallHeight);
    }

    /// <summary>Percent towards which the bar moves.</summary>
    private float Progress => sldProgress.Target * 100;
    private bool BarIsFull => sldProgress.Value >= 1;
    /// <param name="progressPercent">Where the bar goes.</param>
    /// <param name="strProgress">Name of the step, for the log.</param>
    /// <param name="tweenSecs">How long it takes to get there.</param>
    protected void SetProgress(float progressPercent, string strProgress, float tweenSecs = 0.5f)
    {
        if (strProgress.Length > 0 && strProgress != lastStep) Log.Info("Start: " + (lastStep = strProgress));
        sldProgress.MoveTo(progressPercent / 100, tweenSecs);
    }

    private string lastStep = "";

    private void ShowTip() => lblTip.textLoc = GetNextTip();

    private async Routine corShowVersion()
    {
        lblVersion.textLoc = "v" + Util.GetVersion();
        while (!AppSettingsService.IsInitialized()) await Wait.NextFrame;
        if (UtilExt.GetUpdateLine() is { Length: > 0 } news) lblVersion.textLoc = news;
    }

    /// <summary>Goes on while its tweens still play.</summary>
    private async Routine PlayInitAnim()
    {
        UtilExt.SetFullFPS();
        foreach (var t in tpInitAnims) t.ToStart();
        if (newcomer) await Yielders.WaitForFrames(10);
        foreach (var t in tpInitAnims) t.Play(true);
        UtilExt.SetMediumFPS();
    }
}
