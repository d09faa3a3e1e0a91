namespace DuridaRuvir;

/// <summary>
/// The one message dialog. A message asked for while one is open is dropped, also from inside an answer: who must not lose a question
/// waits until <see cref="IsDialogActive"/> is false.
/// </summary>
public sealed class DialogService
{
    private static readonly DialogService m_Instance = new();
    private MessageDialog? m_MessageDialog;
    /// <summary>Those that are open, the one on top last.</summary>
    private readonly List<Dialog> m_ActiveDialogs = new(2);

    /// <summary>Told after each message that was shown.</summary>
    public static Action? onShownCallback { get; set; }

    public static DialogService Get() => m_Instance;

    /// <summary>
    /// Title and body are finished texts (<see cref="Loc"/>). The receiver hears the answer first, then the callback.
    /// </summary>
    /// <param name="userObj">Tells the receiver which question was answered.</param>
    /// <param name="goHideUnhide">Hidden while the message is open.</param>
    /// <param name="bExpectsYes">Yes is yellow and has the focus. Otherwise it is no, which loses nothing.</param>
    /// <param name="bYesPays">A yes costs coins or diamonds: it counts only after it has been in view for a moment.</param>
    /// <param name="bYesWaits">A yes is not given by habit: hasty presses do not count.</param>
    /// <param name="bPauseResumeTimeScale">Game time stands still until the answer.</param>
    /// <param name="above">Shows what the question is about: it gets the middle of a stage over the title.</param>
    public void ShowMessge(string title, string body, MessageBoxType mbt, object? userObj, MessageResponseReceiver? mrr,
        Node? goHideUnhide = null, bool bPauseResumeTimeScale = false, bool bDontShowAgainEnabled = false,
        bool bDontShowAgainChecked = false, Texture? msgTexture = null, int msgTexHeight = 0, string nativeAdSrc = "",
        Action<MessageResponse>? callback = null, bool bExpectsYes = false, bool bYesPays = false, bool bYesWaits = false,
        Action<Node>? above = null)
    {
        if (IsDialogActive()) return;
        PrefetchMessageDialog();
        m_MessageDialog!.ExpectYes(bExpectsYes, bYesPays, bYesWaits);
        m_MessageDialog.Open(title, body, mbt, userObj, mrr, goHideUnhide, bPauseResumeTimeScale, bDontShowAgainEnabled,
            bDontShowAgainChecked, msgTexture, msgTexHeight, nativeAdSrc, callback, above);
        onShownCallback?.Invoke();
    }

    public void ShowMessge(string title, string body, MessageBoxType mbt, Action<MessageResponse>? callback = null) =>
        ShowMessge(title, body, mbt, null, null, callback: callback);

    /// <summary>Shows a message and calls back when it has closed. While another is open it ends at once, without an answer.</summary>
    public async Routine corShowMessge(string title, string body, MessageBoxType mbt, Action<MessageResponse> callback)
    {
        if (IsDialogActive()) return;
        var answer = MessageResponse.Cancel;
        ShowMessge(title, body, mbt, r => answer = r);
        while (IsDialogActive()) await Wait.NextFrame;
        callback(answer);
    }

    public void DialogOpened(Dialog d) => m_ActiveDialogs.Add(d);
    public void DialogClosed(Dialog d) => m_ActiveDialogs.Remove(d);

    /// <summary>Any dialog is open.</summary>
    public bool IsDialogActive()
    {
        while (m_ActiveDialogs is [.., var top] && !top.Exists()) m_ActiveDialogs.Remove(top);
        return m_ActiveDialogs.Count > 0;
    }

    public bool IsMessageDialogTweening() => m_MessageDialog.Exists() && m_MessageDialog.IsTweening();
    public bool MessageDialogIsDontShowAgainSelected() => m_MessageDialog.Exists() && m_MessageDialog.IsDontShowAgainSelected();
    public MessageDialog? GetMessageDialogGame() => m_MessageDialog.OrNull();

    /// <summary>Loads the dialog ahead of its first use.</summary>
    public void PrefetchMessageDialog()
    {
        if (!m_MessageDialog.Exists())
            m_MessageDialog = Resources.Instantiate("Prefabs/MessageDialogUIRoot")!.GetBelow<MessageDialog>(includeInactive: true);
    }
}
