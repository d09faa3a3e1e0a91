namespace DuridaRuvir;

/// <summary>
/// The accounts that the player can sign in with. The network asks in the browser; the game waits for it here, and Back ends the waiting,
/// as a page that was closed says nothing.
/// </summary>
public sealed partial class UISignin : BaseScreen, FacebookService.Observer, GoogleService.Observer
{
    private static string startWith = "";
    private bool cancelled;

    protected override bool TakesBanner => false;

    /// <summary>From wherever the player was asked, and back there.</summary>
    public static void SignIn(string network)
    {
        startWith = network;
        var below = OnTop;
        below.OrNull()?.Hide(false);
        Open<UISignin>(below);
    }

    private static bool IsWaiting =>
        FacebookService.Get()?.IsLoginInProgress() == true || GoogleService.Get()?.IsLoginInProgress() == true;

    public override void Show()
    {
        base.Show();
        UpdateAllUI();
        if (startWith.Length > 0) DoLogin(startWith);
        startWith = "";
    }

    protected override void OnHidden() => Cancel();

    private static void Cancel()
    {
        FacebookService.Get()?.CancelLogin();
        GoogleService.Get()?.CancelLogin();
    }

    private void OnBtnBack()
    {
        // Once the browser has answered, there is nothing to cancel: the player may leave, and is signed in a little later.
        if (!IsWaiting || cancelled) Hide(true);
        else Cancel();
        cancelled = true;
    }

    private void OnBtnFB() => Ask("Facebook");
    private void OnBtnGoogle() => Ask("Google");

    private void Ask(string network)
    {
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        DialogService.Get().ShowMessge(Loc(network + " Login"), UISettings.GetLoginMsg(network), MessageBoxType.YesNoCancel, null, null,
            bExpectsYes: true, callback: answer =>
        {
            if (answer == MessageResponse.Yes) TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, () => DoLogin(network));
        });
    }

    private void DoLogin(string network)
    {
        if (Node.ActiveInTree && (network == "Google" ? GoogleService.Get()?.Login() : FacebookService.Get()?.Login()) == true)
        {
            cancelled = false;
            UpdateAllUI();
        }
    }

    private void OnLoggedIn() => Hide(true);

    void FacebookService.Observer.OnLoggedIn() => OnLoggedIn();
    void GoogleService.Observer.OnLoggedIn(string token) => OnLoggedIn();
    void FacebookService.Observer.OnLogginFailed() => UpdateAllUI();
    void GoogleService.Observer.OnLogginFailed() => UpdateAllUI();
}
