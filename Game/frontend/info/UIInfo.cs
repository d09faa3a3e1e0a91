/*
 * Runs the information screen: which page is seen, what fills it and who hears that the player
 * went back. LoadAndShow keeps the observer and opens the screen, Show fits the pages and turns to
 * help, and the tabs go through Turn as well. Update fills the visible page anew when the window's
 * height changes.
 */
namespace DuridaRuvir;

/// <summary>How the game works, answers to common questions, and what is to be said about the game itself.</summary>
public sealed partial class UIInfo : BaseScreen
{
    public interface Observer
    {
        void OnClosed();
    }

    private const int TapsToDiagnostics = 5;

    private static Observer? observer;

    private int nTapsCopyright;
    private Node[] Pages => [goHelp, goAbout, goTips, goFAQ];

    public static void LoadAndShow(BaseScreen? scrBack, Observer? whoWaits = null)
    {
        // Static because it is set before the screen opens. Each call replaces it, and one without
        // whoWaits clears it.
        observer = whoWaits;
        Open<UIInfo>(scrBack);
    }

    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "Info_Help";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        Fit();
        Turn(chkHelp, goHelp);
    }

    private void OnChkHelp() => Turn(chkHelp, goHelp, "Info_Help");

    private void OnChkAbout() => Turn(chkAbout, goAbout, "Info_About");
    private void OnChkTips() => Turn(chkTips, goTips, "Info_Tips");
    private void OnChkFAQ() => Turn(chkFAQ, goFAQ, "Info_FAQ");

    private void Fill(Node page)
    {
        if (page == goHelp) LayOutHelp();
        if (page == goAbout) PopulateAbout();
        if (page == goTips) ShowTexts(goTips, Splash.GetTips().Select(static tip => ("", Loc(tip))));
        if (page == goFAQ) ShowTexts(goFAQ, GetFAQ().Select(static k => (Loc(k + "_Q"), GetAnswer(k))));
    }

    /// <summary>One page at a time, from its beginning.</summary>
    private void Turn(TabFace tab, Node page, string logAs = "")
    {
        tab.Select();
        // Comes before Fill, because LayOutHelp measures words and needs its page active.
        foreach (var p in Pages) p.SetActive(p == page);
        Fill(page);
        // Comes after Fill, so that the position is reset for the new content.
        page.GetBelow<DragPanel>()!.ResetPosition();
        if (logAs.Length > 0) UtilExt.GA_LogScreen(logAs);
    }

    private void OnBtnVideos() => UtilExt.GoToVideoTutorials("UIInfo.Help");
    private void OnLblWWW() => UtilExt.OpenURL(UtilExt.GetHomePageURL());
    private void OnLblEmail() => UtilExt.LaunchFeedbackEmail();

    private void OnLblPlayerID()
    {
        Util.CopyToClipboard(PlayerProgressService.GetCachedIdentityId());
        MessageToast.Show(Loc("Copied"));
    }

    private void OnBtnCopyright()
    {
        // Four taps only count; the fifth starts again from 0 and opens the diagnostics. Hiding
        // the screen also forgets the taps.
        if (++nTapsCopyright < TapsToDiagnostics) return;
        nTapsCopyright = 0;
        ShowDiagnostics();
    }

    private void OnBtnBack()
    {
        Hide(true);
        observer?.OnClosed();
    }

    protected override void OnHidden() => nTapsCopyright = 0;

    /// <summary>Pictures that nobody sees stand still.</summary>
    protected override void Update()
    {
        base.Update();
        if (room != HighWindow.Room)
        {
            Fit();
            // Not through Turn, so the drag position is not reset and no screen is logged.
            foreach (var page in Pages) if (page.ActiveSelf) Fill(page);
        }
        if (!goHelp.ActiveSelf) return;
        foreach (var p in pictures)
        {
            // Both are measured from the page's top in its own units, falling downwards. A picture
            // with its top at 100 and its foot at -50 still counts as seen; one whose top is at
            // -600 does not when SeenHeight is 576.
            float scale = goHelp.LossyScale.Y, top = (p.Node.Position.Y - goHelp.Position.Y) / scale,
                foot = top - HelpPicture.Height * p.Node.LossyScale.Y / scale;
            bool seen = foot < 0 && top > -SeenHeight;
            if (p.Enabled != seen) p.Enabled = seen;
        }
    }
}
