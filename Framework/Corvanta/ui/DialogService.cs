namespace DuridaRuvir;

/// <summary>The one message dialog. A message asked for while one is open is dropped: who must not lose it waits for <see cref="IsDialogActive"/> to be false.</summary>
public sealed partial class DialogService
{
    private static readonly DialogService m_Instance = new();
    public static Action? onShownCallback { get; set; }

    public static DialogService Get() => m_Instance;
    public void Initialize() { }

    /// <summary>Title and body are finished texts (<see cref="BaseScreen.Loc"/>). The receiver answers first, then the callback.</summary>
    public void ShowMessge(string title, string body, MessageBoxType mbt, object? userObj, MessageResponseReceiver? mrr, Node? goHideUnhide = null,
        bool bPauseResumeTimeScale = false, bool bDontShowAgainEnabled = false, bool bDontShowAgainChecked = false, Texture? msgTexture = null,
        int msgTexHeight = 0, string nativeAdSrc = "", Action<MessageResponse>? callback = null) { }

    public void ShowMessge(string title, string body, MessageBoxType mbt, Action<MessageResponse>? callback = null) =>
        ShowMessge(title, body, mbt, null, null, callback: callback);

    /// <summary>Shows the message, waits until it is closed, then calls back. Ends at once, without an answer, while a message is open.</summary>
    public async Routine corShowMessge(string title, string body, MessageBoxType mbt, Action<MessageResponse> callback) => await Wait.NextFrame;

    public bool IsDialogActive() => false;
    public bool IsMessageDialogTweening() => false;
    public bool MessageDialogIsDontShowAgainSelected() => false;
    public void PrefetchMessageDialog() { }
}
