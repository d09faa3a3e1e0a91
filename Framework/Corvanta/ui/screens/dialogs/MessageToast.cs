namespace DuridaRuvir;

/// <summary>A short notice that comes and goes by itself. One shows at a time; the others wait for their turn.</summary>
public sealed partial class MessageToast : Component
{
    public static MessageToast? inst { get; private set; }

    private readonly Queue<(string Text, float Seconds)> waiting = new();
    private Routine showing;
    private static double freeAt;

    /// <summary>Makes the toast ahead of its first use.</summary>
    public static void Init()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/MessageToastUIRoot");
    }

    /// <summary>The texts are finished ones; the second line has a colour of its own. 0 s means the usual time.</summary>
    public static void Show(string msg, string msg2 = "", string msg2Clr = "[ffff00]", float aHoldSecs = 0)
    {
        Init();
        var text = msg2.Length == 0 ? msg : $"{msg}\n{msg2Clr}{msg2}";
        if (inst!.lblBgMsg.Node.ActiveSelf && inst.lblBgMsg.text == text) return;
        inst.waiting.Enqueue((text, aHoldSecs > 0 ? aHoldSecs : inst.holdSecs));
        inst.ShowWaiting();
    }

    public static void ShowCommodityFull(string accountName) => Show(Loc("toast" + accountName + "Full"), "", "", 3);

    /// <summary>Takes the toast away at once; the next one, if any, comes.</summary>
    public static void Hide()
    {
        if (!inst.Exists()) return;
        inst.showing.Stop();
        inst.lblBgMsg.Node.SetActive(false);
        inst.ShowWaiting();
    }

    /// <summary>Something else stands in its place for so long; a toast that comes waits.</summary>
    public static void KeepAway(float seconds) => freeAt = Time.RealTime + seconds;

    public static bool IsShown => inst.Exists() && inst.lblBgMsg.Node.ActiveSelf;

    /// <summary>How long a toast takes to come or to go.</summary>
    public static float GetTweenSecs() => inst.Exists() ? inst.tween.Duration : 0;

    protected override void Wake() => inst = this;
    protected override void WhenDestroyed() => inst = null;

    private void ShowWaiting()
    {
        if (!showing.IsRunning && waiting.Count > 0) showing = Run(corShow());
    }

    private async Routine corShow()
    {
        while (Time.RealTime < freeAt) await Wait.NextFrame;
        while (waiting.TryDequeue(out var next))
        {
            lblBgMsg.Node.SetActive(true);
            lblBgMsg.text = next.Text;
            tween.Restart();
            lblBgMsg.Node.Come(0, 40);
            SoundList.PlaySoundVariation("svTipShow");
            await Wait.For(tween);
            await Wait.RealSeconds(next.Seconds);
            tween.PlayBackwards();
            await Wait.For(tween);
            lblBgMsg.Node.SetActive(false);
        }
    }
}
