namespace DuridaRuvir;

/// <summary>
/// A short notice that comes and goes by itself. One shows at a time; the others wait for their turn, and for their place.
/// </summary>
public sealed partial class MessageToast : Component, Spot.Guest
{
    public static MessageToast? inst { get; private set; }

    /// <summary>Sent away with less to go, it has been read.</summary>
    private const float WorthAnotherLook = 1;

    private readonly record struct Notice(string Text, float Seconds, bool OfPlay);

    private readonly List<Notice> waiting = [];
    private Notice shown;
    private double until;
    private Routine showing;

    /// <summary>Makes the toast ahead of its first use.</summary>
    public static void Init()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/MessageToastUIRoot");
    }

    /// <summary>The texts are finished ones; the second line has a colour of its own. 0 s means the usual time.</summary>
    /// <param name="ofPlay">Goes with the ball or the run that it tells of.</param>
    public static void Show(string msg, string msg2 = "", string msg2Clr = "[ffff00]", float aHoldSecs = 0, bool ofPlay = false)
    {
        Init();
        inst!.Add(new(msg2.Length == 0 ? msg : $"{msg}\n{msg2Clr}{msg2}", aHoldSecs > 0 ? aHoldSecs : inst.holdSecs, ofPlay));
    }

    public static void ShowCommodityFull(string accountName)
    {
        Init();
        bool grows = CommodityService.ChestOf(accountName)?.IsAtMaxLevel() != true;
        inst!.Add(new(Loc(grows ? "toast" + accountName + "Full" : "toastChestFull"), 3, OfPlay: true));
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
    public static void EndOfPlay()
    {
        if (!inst.Exists()) return;
        inst.waiting.RemoveAll(static n => n.OfPlay);
        if (inst.shown.OfPlay) Hide();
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

    private async Routine corShow()
    {
        while (waiting.Count > 0)
        {
            if (!Spot.Top.Take(lblBgMsg.Node, this))
            {
                await Wait.NextFrame;
                continue;
            }
            shown = waiting[0];
            waiting.RemoveAt(0);
            until = Time.RealTime + tween.Duration + shown.Seconds;
            lblBgMsg.Node.SetActive(true);
            lblBgMsg.text = shown.Text;
            place.At(640 + Aside(lblBgMsg.spr.Width / 2), 28);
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
