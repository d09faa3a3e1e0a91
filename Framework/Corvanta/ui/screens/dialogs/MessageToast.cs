namespace DuridaRuvir;

/// <summary>
/// A short notice that comes and goes by itself. One shows at a time; the others wait for their turn, and for their place.
/// </summary>
public sealed partial class MessageToast : Component, Spot.Guest
{
    public static MessageToast? inst { get; private set; }

    /// <summary>Sent away with less to go, it has been read.</summary>
    private const float WorthAnotherLook = 1;

    private readonly record struct Notice(string Text, float Seconds, bool OfPlay, BaseScreen? Page = null);

    private readonly List<Notice> waiting = [];
    private Notice shown;
    private double until;
    private float aside;
    private Routine showing;

    /// <summary>Makes the toast ahead of its first use.</summary>
    public static void Init()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/MessageToastUIRoot");
    }

    /// <summary>The texts are finished ones; the second line has a colour of its own. 0 s means the usual time.</summary>
    /// <param name="ofPlay">Goes with the ball or the run that it tells of.</param>
    /// <param name="ofPage">Goes with the page that it tells of: the one on top.</param>
    public static void Show(string msg, string msg2 = "", string msg2Clr = "[ffff00]", float aHoldSecs = 0, bool ofPlay = false,
        bool ofPage = false)
    {
        Init();
        inst!.Add(new(msg2.Length == 0 ? msg : $"{msg}\n{msg2Clr}{msg2}", aHoldSecs > 0 ? aHoldSecs : inst.holdSecs, ofPlay,
            ofPage ? BaseScreen.Page : null));
    }

    public static void ShowCommodityFull(string accountName)
    {
        Init();
        bool grows = CommodityService.ChestOf(accountName)?.IsAtMaxLevel() != true;
        inst!.Add(new(Loc(grows ? "toast" + accountName + "Full" : "toastChestFull"), 3, OfPlay: true, BaseScreen.Page));
    }

    /// <summary>Takes the toast away at once; the next one, if any, comes.</summary>
    public static void Hide()
    {
        if (!inst.Exists()) return;
        inst.showing.Stop();
        inst.lblBgMsg.Node.SetActive(false);
        inst.ShowWaiting();
    }

    /// <summary>Another run or ball begins, or none: what happened in the last one is no news.</summary>
    public static void EndOfPlay() => Drop(static n => n.OfPlay);

    /// <summary>The player has left a page.</summary>
    internal static void EndOfPage(BaseScreen page) => Drop(n => n.Page == page);

    private static void Drop(Predicate<Notice> isOver)
    {
        if (!inst.Exists()) return;
        inst.waiting.RemoveAll(isOver);
        if (isOver(inst.shown)) Hide();
    }

    /// <summary>How long a toast takes to come or to go.</summary>
    public static float GetTweenSecs() => inst.Exists() ? inst.tween.Duration : 0;

    protected override void Wake() => inst = this;
    protected override void WhenDestroyed() => inst = null;

    private void Add(Notice notice)
    {
        if (lblBgMsg.Node.ActiveSelf && shown.Text == notice.Text || waiting.Exists(w => w.Text == notice.Text)) return;
        waiting.Add(notice);
        ShowWaiting();
    }

    private void ShowWaiting()
    {
        if (!showing.IsRunning && waiting.Count > 0) showing = Run(corShow());
    }

    /// <summary>It comes again, for the rest of its time.</summary>
    void Spot.Guest.GiveWay()
    {
        float left = (float)(until - Time.RealTime);
        if (left > WorthAnotherLook) waiting.Insert(0, shown with { Seconds = left });
        Hide();
    }

    /// <summary>One of two lines begins higher, and ends above a page's tabs.</summary>
    private float Top => Math.Clamp(97 - lblBgMsg.spr.Height, 12, 28);

    /// <summary>Left of the middle where a menu's buttons reach in from the right, if that is enough to leave them free.</summary>
    private static float Aside(float half)
    {
        const float most = 180, step = 12, field = 400;
        float y = Screen.CanvasHeight / 2 - 54;
        for (float x = 0; x > -most; x -= step)
            if (IsFree(x)) return x;
        return 0;

        bool IsFree(float x)
        {
            for (float at = x + half + step; at > x; at -= 2 * step)
                if (UICamera.ButtonAt(new Vector2(at, y)) is { Width: < field }) return false;
            return true;
        }
    }

    /// <summary>Buttons may come after it, and it makes room for them.</summary>
    protected override void Update()
    {
        if (!lblBgMsg.Node.ActiveSelf) return;
        if (!TakesPlace)
        {
            ((Spot.Guest)this).GiveWay();
            return;
        }
        if ((Time.FrameCount & 7) == 0) aside = Aside(lblBgMsg.spr.Width / 2);
        float x = place.LocalPosition.X - 640, step = 900 * Time.UnscaledDeltaTime;
        if (x != aside) place.At(640 + x + Math.Clamp(aside - x, -step, step), Top);
    }

    /// <summary>Not any more when the match below goes on.</summary>
    private bool TakesPlace => Spot.Top.Take(lblBgMsg.Node, this, overPause: true);

    private async Routine corShow()
    {
        while (waiting.Count > 0)
        {
            if (!TakesPlace)
            {
                await Wait.NextFrame;
                continue;
            }
            shown = waiting[0];
            waiting.RemoveAt(0);
            until = Time.RealTime + tween.Duration + shown.Seconds;
            lblBgMsg.Node.SetActive(true);
            lblBgMsg.text = shown.Text;
            place.At(640 + (aside = Aside(lblBgMsg.spr.Width / 2)), Top);
            tween.Restart();
            lblBgMsg.Node.Come(0, 40);
            SoundList.PlaySoundVariation("svTipShow");
            await Wait.For(tween);
            await Wait.RealSeconds(shown.Seconds);
            tween.PlayBackwards();
            await Wait.For(tween);
            lblBgMsg.Node.SetActive(false);
        }
    }
}
