/*
 * Drives the wrappers of one network through lists that the deriving class passes in; only goRoot
 * is kept here. Init moves the places under goRoot, InitAllWrappers starts them, and Update hands
 * each the frame's time and then checks for idleness. CheckNoFill may need several calls: it sends
 * the wrappers away and calls OnNoFill once it finds all of them hidden.
 */
namespace DuridaRuvir;

/// <summary>What one network shows in the stadium. When all of it has been idle for too long, the next network may try.</summary>
public abstract class InPlayManagerBase : Component
{
    public static Func<Camera?>? funcGetGameCam { get; set; }
    public static Func<bool>? funcCanChangeNetwork { get; set; }

    protected Node? goRoot { get; private set; }

    /// <summary>The network has nothing to show.</summary>
    protected abstract void OnNoFill();
    protected virtual bool AreMiscAdsActive() => false;

    /// <summary>Takes the places below it under a root of their own, which stays when the manager is switched off.</summary>
    protected virtual void Init()
    {
        var parent = Node.Parent!;
        goRoot = new Node(Node.Name + "_root");
        goRoot.SetActive(false);
        goRoot.Parent = parent;
        Util.MatchTransform(goRoot, Node);
        // Backwards, because a moved place leaves the list of children. Each goes to the front of
        // the new root, which keeps the order: of A, B, C first C moves, then B before it, then A.
        for (int i = Node.ChildCount - 1; i >= 0; i--)
            if (Node.Child(i) is var place && place.Get<InPlayWrapperBase>() is not null)
            {
                place.Parent = goRoot;
                place.SiblingIndex = 0;
            }
        Node.SetParent(Node.Root, keepWorldPose: true);
        goRoot.SetActive(true);
    }

    protected virtual void InitAllWrappers<T>(List<T> wrappers) where T : InPlayWrapperBase
    {
        // This shortens the caller's own list, so later passes no longer meet the destroyed ones.
        wrappers.RemoveAll(static w => !w.Exists());
        foreach (var w in wrappers) w.Init();
    }

    protected virtual void Update<T>(List<T> wrappers) where T : InPlayWrapperBase
    {
        if (!UserSettings.Ads) return;
        foreach (var w in wrappers) w.ManualUpdate(Time.UnscaledDeltaTime);
        CheckNoFill(wrappers);
    }

    /// <summary>All go before the next network comes, which takes as long as their way out.</summary>
    protected void CheckNoFill<T>(List<T> wrappers) where T : InPlayWrapperBase
    {
        if (funcCanChangeNetwork?.Invoke() == false || HUDFPS.IsInPerformanceCriticalSection() || AreMiscAdsActive()) return;
        // The least idle wrapper decides: with 400 and 20 seconds the value is 20, so one active
        // place holds the network. Those that never attempted activation do not count; if none
        // did, the maximum remains and nothing happens.
        float idle = float.MaxValue;
        foreach (var w in wrappers)
            if (w.ActivationAttempted()) idle = Math.Min(idle, w.inactiveForSecs);
        if (idle == float.MaxValue || idle <= BrandAdService.nwSwitchAfterInactiveSecs) return;
        foreach (var w in wrappers) w.Hide();
        // A wrapper without a running tween is hidden at once, so this can hold in the same call;
        // otherwise a later call gets here.
        if (wrappers.TrueForAll(static w => w.status == InPlayWrapperBase.Status.Hidden)) OnNoFill();
    }

    protected void OnFadeOutCompleted<T>(List<T> wrappers) where T : InPlayWrapperBase
    {
        bool comes = UserSettings.Ads && Util.IsEventProbable(AdsService.GetPlTypBrandAdProb())
            && AdsService.CheckInitAfterGPTM("BrandAd");
        Node.SetActive(comes);
        if (!comes) return;
        foreach (var w in wrappers)
            if (w.Exists()) w.OnFadeOutComplete();
        CheckNoFill(wrappers);
    }

    protected static void ShowBanners<T>(List<T> wrappers, bool bShow) where T : InPlayWrapperBase
    {
        if (!UserSettings.Ads) return;
        foreach (var w in wrappers)
            if (!w.Exists()) continue;
            else if (bShow) w.Show();
            else w.Hide();
    }

    protected static void ForceFill<T>(List<T> wrappers) where T : InPlayWrapperBase => wrappers.ForEach(static w => w.OnAdLoadSuccess());

    protected virtual void DeInitialize<T>(List<T> wrappers) where T : InPlayWrapperBase
    {
        Node.SetActive(false);
        // Comes before goRoot is destroyed: a hidden unit hangs under the tree's root, not under
        // goRoot, and would be left behind.
        wrappers.ForEach(static w => w.Terminate());
        Node.DestroyNow();
        goRoot?.DestroyNow();
    }
}
