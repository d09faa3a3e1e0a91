using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// A screen of the game: shown and hidden, never unloaded, alone in a scene of its own. Its class says what it does, its layout file where
/// the widgets stand. While it is shown it hears each service whose Observer it implements. Everything a class needs to be opened from
/// anywhere comes with it: see <see cref="ScreenClasses"/>.
/// </summary>
public partial class BaseScreen : Words
{
    private static readonly List<BaseScreen> activeScreens = new(2);

    /// <summary>Name for analytics and adverts; the scene's, unless the screen sets another before it wakes.</summary>
    public string screenName { get; set; } = "BaseScreen";
    public string screenNamePostFix { get; set; } = "";
    public BaseScreen? screenBack { get; set; }
    public BaseScreen? screenClose { get; set; }
    /// <summary>Its enabled flag is the screen's touch switch.</summary>
    public UICamera? uiCam { get; set; }
    public Button? btnBack { get; set; }
    public Button? btnClose { get; set; }
    public Tween? twInOut { get; set; }
    public Tween? twInOutBkg { get; set; }
    protected bool bIsTweening { get; private set; }
    /// <summary>Made once: screens come and go over a match.</summary>
    private readonly Action arrived, leave, wayEnds;
    private Action afterTween = static () => { };
    /// <summary>From its showing until it is told to go.</summary>
    private bool isShown;
    /// <summary>Told to go, but another one comes in its place.</summary>
    private bool handsOver;
    /// <summary>It woke without a failure, and came if it was asked for.</summary>
    private bool isAwake;
    private double cameAt;
    private Button? ledAway;

    public BaseScreen() => (arrived, leave, wayEnds) = (Arrived, Leave, WayEnds);

    /// <summary>Told the name of every screen that has come in.</summary>
    public static Action<string>? OnScreenShown { get; set; }
    /// <summary>Run once, at the start of the next <see cref="Show"/>.</summary>
    public static Action? s_CallbackPreShow { get; set; }

    public virtual void UpdateUI() { }
    protected virtual bool ShouldUseTweenInOut() => true;
    public virtual bool IsAnyTweenActive() => bIsTweening;
    /// <summary>
    /// The screen of the match itself. Time stands still over a match and runs everywhere else, whoever opens the screen.
    /// </summary>
    public virtual bool IsMatch => false;
    /// <summary>The player's progress is saved soon after the screen came.</summary>
    protected virtual bool SavesOnShow => false;
    /// <summary>... and at once, for those who have signed in.</summary>
    protected virtual bool SaveImmediateOnShow() => false;

    /// <summary>A page has the focus where it was left when one comes back to it. A menu starts anew.</summary>
    protected virtual bool KeepsPlace => false;

    /// <summary>Once the screen has come in.</summary>
    protected virtual void OnShown() { }
    /// <summary>Once for each time it was shown, as soon as it is told to go and before the next screen comes.</summary>
    protected virtual void OnHidden() { }
    /// <summary>The back key. By itself it presses the Back, Close or cross that is there.</summary>
    protected virtual void OnBack()
    {
        if (WayOut is not { } way) return;
        // It is not struck by habit.
        way.Waits = false;
        way.Click();
    }

    private Button? WayOut => Node.GetAllBelow<Button>().Find(static b => b.LastToFocus);
    /// <summary>There is nothing more to do here now: whoever goes on pressing leaves.</summary>
    public void LeadOut() => WayOut?.TakeFocus();
    /// <summary>What the player did here is done: keys and pad start anew.</summary>
    public void LeadAnew() => uiCam.OrNull()?.StartFocusAnew();

    /// <summary>A screen waits until it is asked for. What it does on waking comes before its call of the base.</summary>
    protected override void Wake()
    {
        if (screenName == "BaseScreen") screenName = Node.Scene?.Name ?? GetType().Name;
        uiCam ??= Node.GetAbove<UICamera>(includeInactive: true) ?? Node.Root.GetBelow<UICamera>(includeInactive: true);
        twInOut ??= Node.Get<ScreenMotion>();
        foreach (var ad in nativeAds) ad.Node.SetActive(true);
        Leave();
        EnterClass();
        isAwake = true;
    }

    protected override void WhenDestroyed()
    {
        activeScreens.Remove(this);
        KeepTime();
        Service.Leave(this);
        LeaveClass();
    }

    /// <summary>The back key means the screen on top. Each press is heard by one screen only.</summary>
    protected override void Update()
    {
        GoUnlessFollowed();
        if (Front != this || !IsTouchEnabled() || !GlobalsBase.HandleEscapeKey(IsLeaving)) return;
        Input.Consume(Key.Escape);
        if (GlobalsBase.IsSecondBack(cameAt)) return;
        OnBack();
    }

    public virtual void Show()
    {
        var preShow = s_CallbackPreShow;
        s_CallbackPreShow = null;
        preShow?.Invoke();
        MakeRoom();
        if (!activeScreens.Contains(this)) activeScreens.Add(this);
        // Also one that is still on its way out lies on top again.
        if (!isShown) uiCam.OrNull()?.ToFront();
        (isShown, handsOver) = (true, false);
        KeepTime();
        Service.Listen(this);
        if (!Node.ActiveSelf)
        {
            cameAt = Time.RealTime;
            GALogScreen();
        }
        Node.SetActive(true);
        if (btnBack.Exists()) btnBack.Node.SetActive(screenBack.Exists());
        if (btnClose.Exists()) btnClose.Node.SetActive(screenClose.Exists());
        TweenInOut(true, arrived);
        // It can be pressed from its first picture on.
        TouchEnable();
        bool adShown = PlaceNativeAds();
        SaveAfterShow();
        PlaceBanner(adShown);
        BrandAdService.OnScreenShown();
        UtilExt.StopActivityIndicator();
    }

    private void Arrived()
    {
        if (screenName == "GameScreen") UtilExt.SetFullFPS();
        else UtilExt.SetMediumFPS();
        OnScreenShown?.Invoke(screenName);
        OnShown();
        NativeAdManager.inst.CheckStuckInStatus();
        TimerService.Get()?.DelayedCall_ChkFunc(NoScreenTweening, CollectGarbage, 1);
    }

    /// <summary>Between two screens is the moment when a pause is not felt.</summary>
    private static void CollectGarbage() => GC.Collect(2, GCCollectionMode.Optimized, blocking: false);

    private void SaveAfterShow()
    {
        if (PlayerProgressService.Get() is not { } progress) return;
        if (PlayerProgressService.IsLoggedInToAnySocialNW() && SaveImmediateOnShow()) progress.Save();
        if (SavesOnShow) progress.SaveDelayed(0.65f);
    }

    /// <summary>The screen that comes next, if any, is shown before this one goes.</summary>
    public virtual void Hide(bool bGoToBackScreen, bool bGotoCloseScreen = false)
    {
        UIToolTip.OnScreenClosed();
        if (isShown)
        {
            (isShown, IsLeaving) = (false, Node.ActiveInTree);
            KeepTime();
            Service.Leave(this);
            MessageToast.EndOfPage(this);
            OnHidden();
            ledAway = KeepsPlace ? uiCam.OrNull()?.LastFocus : null;
        }
        if (bGoToBackScreen && screenBack.Exists())
        {
            screenBack.Show();
            screenBack.ledAway.OrNull()?.TakeFocus();
        }
        else if (bGotoCloseScreen && screenClose.Exists()) screenClose.Show();

        if (Node.ActiveInTree)
        {
            UtilExt.SetFullFPS();
            if (ShouldUseTweenInOut() && twInOut.Exists()) WaitForNext();
            else Leave();
        }
        else Leave();
        AdsService.HideBanner();
        TouchDisable();
        UtilExt.StopActivityIndicator();
    }

    /// <summary>Another screen takes the place of this one. A match that stands still below does not go on in between.</summary>
    protected void GoTo(Action open)
    {
        handsOver = true;
        Hide(false);
        open();
    }

    private void Leave()
    {
        Reappear();
        IsLeaving = waitsForNext = handsOver = bIsTweening = false;
        twInOut.OrNull()?.Finished = null;
        twInOut.OrNull()?.ToStart();
        twInOutBkg.OrNull()?.ToStart();
        TouchDisable();
        Node.SetActive(false);
        foreach (var ad in nativeAds) ad.OnScreenHidden();
        activeScreens.Remove(this);
        KeepTime();
    }

    /// <summary>
    /// Runs the way in or out, then <paramref name="onFinished"/>. One begun while the other still runs turns round where that one stands.
    /// </summary>
    public void TweenInOut(bool bIn, Action onFinished)
    {
        if (!ShouldUseTweenInOut() || !twInOut.Exists())
        {
            onFinished();
            return;
        }
        UtilExt.SetFullFPS();
        bIsTweening = true;
        afterTween = onFinished;
        twInOut.Finished = wayEnds;
        twInOut.Play(forwards: bIn);
        twInOutBkg.OrNull()?.Play(forwards: bIn);
    }

    private void WayEnds()
    {
        bIsTweening = false;
        afterTween();
    }

    public bool IsTouchEnabled() => uiCam.Exists() && uiCam.Enabled;
    public void TouchEnable() { if (uiCam.Exists()) uiCam.Enabled = true; }
    public void TouchDisable() { if (uiCam.Exists()) uiCam.Enabled = false; }
    public BaseScreen? GetBackScreen() => screenBack;
    public bool IsTweening() => bIsTweening;
    public bool NotTweening() => !bIsTweening;
    public void GALogScreen() => UtilExt.GA_LogScreen(screenName + screenNamePostFix);
    public void GALogBackScreen() => screenBack.OrNull()?.GALogScreen();

    // ---- all screens that are shown, in the order they came

    /// <summary>The one that came last, and hears the back key.</summary>
    public static BaseScreen? Front => activeScreens.Count > 0 ? activeScreens[^1] : null;

    private static void KeepTime()
    {
        bool match = activeScreens.Exists(static s => s.isShown && s.IsMatch),
            over = activeScreens.Exists(static s => (s.isShown || s.handsOver) && !s.IsMatch);
        if (match && over) TimePause.Hold(activeScreens, 0);
        else TimePause.Release(activeScreens);
    }

    public static void CallAfter2Frames(Action action) => TimerService.Get()?.ExecuteAfterFrames(2, action);
    public static void UpdateActiveScreenUI() { }
    public static BaseScreen[] GetActive() => [.. activeScreens];
    /// <summary>Exactly these, in this order.</summary>
    public static bool AreActive(BaseScreen[] screens) =>
        CollectionsMarshal.AsSpan(activeScreens).SequenceEqual(screens);
    public static bool IsScreenActive(BaseScreen scr) => activeScreens.Contains(scr);
    /// <summary>The one on top; null when none is shown.</summary>
    public static BaseScreen? OnTop => activeScreens.FindLast(static s => s.isShown);
    /// <summary>The same; none over a match, where pages come and go between two kicks.</summary>
    public static BaseScreen? Page => activeScreens.Exists(static s => s.isShown && s.IsMatch) ? null : OnTop;
    /// <summary>Those on their way out do not count.</summary>
    public static int GetTotalActiveScreens() => activeScreens.Count(static s => s.isShown);
    public static bool IsOnlyMenuActive() =>
        activeScreens.TrueForAll(static s => s.Node.Name.Contains("Menu") || s.Node.Name.Contains("menu"));
    /// <summary>
    /// It is there to be looked at, and nothing else has just come or goes. At the start of the game the menu waits behind the splash, and
    /// comes in with it.
    /// </summary>
    public bool Stands => IsTouchEnabled() && uiCam is not { Visible: false } && twInOut is not { IsPlaying: true }
        && !IsAnyScreenTweening() && !DialogService.Get().IsDialogActive();
    public static bool IsAnyScreenTweening() => activeScreens.Exists(static s => s.IsAnyTweenActive());
    public static bool NoScreenTweening() => !IsAnyScreenTweening();

    public static void CloseAllScreens()
    {
        foreach (var s in activeScreens.ToArray())
            if (s.Node.ActiveInTree) s.Hide(false);
    }

    public static void HideAllActiveScreens()
    {
        foreach (var s in activeScreens.ToArray()) s.Hide(false);
    }
}
