namespace DuridaRuvir;

/// <summary>A title, a text and the buttons that answer it. Opened only through <see cref="DialogService"/>.</summary>
public sealed partial class MessageDialog : Dialog
{
    private MessageBoxType m_MBT;
    private object? m_UserObj;
    private MessageResponseReceiver? m_MRR;
    private Action<MessageResponse>? m_callback;
    private bool isFollowed;

    protected override void WhenDestroyed() => TimePause.Release(this);

    internal void Open(string title, string body, MessageBoxType mbt, object? userObj, MessageResponseReceiver? mrr, Node? goHideUnhide,
        bool bPauseResumeTimeScale, bool bDontShowAgainEnabled, bool bDontShowAgainChecked, Texture? picture, int pictureHeight,
        string nativeAdSrc, Action<MessageResponse>? callback, Action<Node>? above)
    {
        if (!Enum.IsDefined(mbt)) Log.Error("Unknown MessageBoxType");
        if (bPauseResumeTimeScale) TimePause.Hold(this, 0);
        (m_MBT, m_UserObj, m_MRR, m_callback, m_goHideUnhide) = (mbt, userObj, mrr, callback, goHideUnhide);
        Open();
        m_lblTitle.textLoc = title;
        m_lblBody.textLoc = body;
        chkDontShowAgain.Node.SetActive(bDontShowAgainEnabled);
        chkDontShowAgain.SetWithoutNotify(bDontShowAgainChecked);
        ShowPicture(picture, pictureHeight);
        ShowStage(above);
        ShowButtons();
        ShowAdvert(nativeAdSrc);
        LayOut();
        PlayTweens(forwards: true);
    }

    /// <summary>A card, or else a banner, where the question has a place for one.</summary>
    private void ShowAdvert(string src)
    {
        nativeAd.key = src;
        bool shown = src.Length > 0 && AdsService.GetFBNativeAdPlacementID(src).Length > 0 && nativeAd.OnScreenShown();
        if (!shown && src.Length > 0 && BaseScreen.BannerPlacementEnabled(src) && Util.IsEventProbable(AdsService.GetPlTypBannerAdProb())
            && !AdsService.IsBannerTtsflCooldownActive()) AdsService.ShowBanner(src);
        else AdsService.HideBanner();
    }

    public bool IsDontShowAgainSelected() => chkDontShowAgain.Checked;
    protected override bool ShouldCLoseOnEscapeKey() => IsNotice || CanCancel;
    private bool CanCancel =>
        m_MBT is MessageBoxType.Cancel or MessageBoxType.OKCancel or MessageBoxType.YesNoCancel or MessageBoxType.SocialSignIn;
    /// <summary>Nobody waits for the answer: any way out will do.</summary>
    private bool IsNotice => m_MBT == MessageBoxType.OK && m_MRR is null && m_callback is null;

    private void OnBtnsOneBtn1() => Answer(MessageResponse.OK);
    private void OnBtnsTwoBtn1() => Answer(MessageResponse.Yes);
    private void OnBtnsTwoBtn2() => Answer(MessageResponse.No);
    private void OnBtnsFBBtn1() => Answer(MessageResponse.FB);
    private void OnBtnsGoogleBtn1() => Answer(MessageResponse.Google);
    private void OnBtnsAppleBtn1() => Answer(MessageResponse.Apple);
    protected override void OnBtnX() => Answer(MessageResponse.Cancel);

    private void Answer(MessageResponse response)
    {
        if (!canvas.Enabled) return;
        SoundList.PlaySoundButtonClick();
        canvas.Enabled = isFollowed = false;
        // Back before the answer: the answer may close the screen for good.
        ShowHidden();
        // The dialog still counts as open while it is answered; whatever an answer does, it closes.
        try { m_MRR?.OnMessageResponse(response, m_UserObj); } catch (Exception e) { Log.Exception(e); }
        try { m_callback?.Invoke(response); } catch (Exception e) { Log.Exception(e); }
        if (!IsOpen()) return;
        Close();
        if (isFollowed) Node.SetActive(false);
        else PlayTweens(forwards: false);
    }

    /// <summary>Another screen takes the place of the one below: the answered question does not stay over that.</summary>
    internal void GoWithScreen()
    {
        isFollowed = true;
        if (!IsOpen()) Node.SetActive(false);
    }

    /// <summary>Takes the message away at once and without an answer.</summary>
    public void CloseImmediate()
    {
        if (IsOpen()) Close();
        Node.SetActive(false);
    }

    public override void Close()
    {
        base.Close();
        (m_UserObj, m_MRR, m_callback, photo.Texture) = (null, null, null, null);
        TimePause.Release(this);
        nativeAd.OnScreenHidden();
        AdsService.HideBanner();
    }
}
