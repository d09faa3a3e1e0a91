/*
 * Runs the short result scene after a kick and reports its end. StartCutScene shows the word,
 * plays a CutSceneAnimator and schedules AnimCompleting, which starts a fade; FadeOutComplete then
 * calls Completed unless PlaysNext goes on with another. OnSkip joins the same path early.
 * Completed tidies up and tells the observer, while Abort tidies up and tells nobody.
 */
namespace DuridaRuvir;

/// <summary>
/// After a settled kick: nothing when the player's side succeeded, else one short scene with a word over it.
/// Fades out and tells the kick flow.
/// </summary>
public sealed partial class CutSceneManager : Component, FadeEffect.Observer, TapToSkip.Observer
{
    public interface Observer { void OnCutSceneCompleted(int cutSceneType, string calledFrom); }

    private const float FadeTime = 0.25f;

    public Observer? observer;
    public Label lblCutScene = null!;

    /// <summary>
    /// Scenes of one type share a list: the first serves a striking player, the last a keeping one.
    /// With a single entry both get the same.
    /// </summary>
    private readonly Dictionary<eCutSceneAnimType, List<CutSceneAnimator>> csAnimsMap = new(16);
    private CutSceneAnimator? currCSA;
    private eCutSceneAnimType lastPlayedCutScene = eCutSceneAnimType.none;

    private Action animCompleting = null!;

    protected override void Wake()
    {
        animCompleting = AnimCompleting;
        foreach (var a in Node.GetAllBelow<CutSceneAnimator>(includeInactive: true))
        {
            if (!csAnimsMap.TryGetValue(a.type, out var list)) csAnimsMap[a.type] = list = new(2);
            list.Add(a);
            a.Node.SetActive(false);
        }
        Globals.pnlCutScene.Node.SetActive(false);
        Node.SetActive(false);
    }

    /// <summary>A scene, or its word, is up.</summary>
    public bool IsActive() => Node.ActiveInTree;

    public void StartCutScene(ePitchType deliveryType, eOutType wicketType)
    {
        // Stays none for a success, and the observer hears of that before StartCutScene returns.
        lastPlayedCutScene = eCutSceneAnimType.none;
        if (deliveryType == ePitchType.Legal && wicketType == eOutType.None)
        {
            Completed();
            return;
        }
        SoundManager.Get()?.PauseMusic(1);
        if (StatsService.Get() is { } stats && stats.IsPlayerBatting()) SoundList.StopCrowdBG();
        lblCutScene.Text = Loc(InPlay.Match.ResultWord);
        Node.SetActive(true);
        lastPlayedCutScene = eCutSceneAnimType.saveSimple;
        // Without a scene the flow still has to go on, so it completes at once.
        if (!csAnimsMap.TryGetValue(lastPlayedCutScene, out var list))
        {
            ShowUI(false);
            Completed();
            return;
        }
        ShowUI(true);
        currCSA = list[Globals.IsPlayerStriking() ? 0 : ^1];
        currCSA.Node.SetActive(true);
        currCSA.Play();
        // With the animator's defaults the fade starts after 1.6 seconds before a screen, after
        // 0.8 before the next kick.
        CallAfter(InPlay.Match.ScreenFollows ? currCSA.fadeOutIn : currCSA.fadeOutInNextKick, animCompleting);
    }

    private void ShowUI(bool show)
    {
        if (show) Globals.tapToSkip.Activate(this);
        else Globals.tapToSkip.Deactivate();
        Globals.pnlCutScene.Node.SetActive(show);
    }

    private void AnimCompleting()
    {
        // No skipping once the fade runs: another OnSkip would start it over.
        Globals.tapToSkip.Deactivate();
        Globals.fadeEffect.observer = this;
        // Dark only before a screen: the next kick comes with a cut.
        Globals.fadeEffect.StartFadeOut(FadeTime, covers: tells || InPlay.Match.ScreenFollows);
    }

    public void FadeInComplete() { }

    public void FadeOutComplete()
    {
        MessageToast.Hide();
        if (!PlaysNext()) Completed();
    }

    private void Completed()
    {
        // Switching the scene off brings the match's players back through its WhenDisabled. The
        // observer comes last, so it finds the node off and time at normal speed, and can start
        // something new.
        currCSA?.Node.SetActive(false);
        currCSA = null;
        ShowUI(false);
        Node.SetActive(false);
        TimerService.SetTimeScale(1);
        BrandAdService.OnFadeOutComplete();
        observer?.OnCutSceneCompleted((int)lastPlayedCutScene, "");
    }

    public void OnSkip()
    {
        // Drops the scheduled AnimCompleting, which would otherwise start a second fade after this
        // one.
        CancelAllCalls();
        currCSA?.Skip();
        if (tells) SoundList.FadeOut("svGoodStrikeCheer", CheerFade);
        AnimCompleting();
    }

    /// <summary>Stops any scene without telling anybody: the player leaves.</summary>
    public void Abort()
    {
        if (!IsActive()) return;
        // Cleared first, so that nothing queued can follow the scene that is being stopped.
        tells = false;
        cutsceneQueue.Clear();
        CancelAllCalls();
        currCSA?.Skip();
        currCSA?.fc.UnFlip();
        ShowUI(false);
        currCSA?.Node.SetActive(false);
        currCSA = null;
        // The animator's WhenDisabled shows the ball too, but only if there was a scene to switch
        // off.
        InPlay.Ball.Node.SetActive(true);
        Node.SetActive(false);
        TimerService.SetTimeScale(1);
        BrandAdService.OnFadeOutComplete();
    }
}
