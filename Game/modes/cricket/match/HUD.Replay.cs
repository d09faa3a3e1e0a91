/*
 * Runs the replay controls. Globals.ShowReplayUI scales the panel and calls OnShowReplay, which
 * resets the controls and switches the cameras. Slider and speed buttons together set a pace that
 * is held under the key replayPace, and it must be released when the replay ends. LayOutReplay
 * builds the panel and registers it as Globals.goReplay, without which the replay display neither
 * opens nor counts as active.
 */
namespace DuridaRuvir;

// The controls of a replay: its cameras, its pace, and the way out.
public sealed partial class HUD
{
    private const string SpeedButton = "BtnSpeedx", NoCamera = "-";

    /// <summary>The whole of the slider.</summary>
    public float sldTimeScaleF = 1;
    /// <summary>Holds the pace that was chosen.</summary>
    private readonly object replayPace = new();

    public void OnShowReplay(bool show)
    {
        // Released on showing too, and first, so that no pace from an earlier replay is left when
        // the reset reads the time scale.
        TimePause.Release(replayPace);
        if (show) ResetReplayHUD();
        Globals.replayCamManager.OrNull()?.SetActive(show);
    }

    public void ResetReplayHUD()
    {
        sldTimeScaleF = 1;
        if (sldTimeScale is not null) sldTimeScale.Value = TimerService.GetTimeScale();
        if (lblReplayCam is not null) lblReplayCam.Text = NoCamera;
    }

    public void OnSliderTimeChange()
    {
        // Holds the pace only while the panel is shown, so a slider change at another time does
        // not alter the speed of the game.
        if (Globals.IsReplayUIActive() && sldTimeScale is not null) TimePause.Hold(replayPace, sldTimeScale.Value * sldTimeScaleF);
    }

    public void OnBtnSpeedx()
    {
        // The pace is read from the button's name: "BtnSpeedx0.5" leaves 0.5. The slider then goes
        // to 1 for the full 0.5, and pulling it to 0.4 gives 0.4 * 0.5 = 0.2.
        if (Button.LastClicked is not { } pressed || !Util.TryParseFloat(pressed.Name.Replace(SpeedButton, ""), out float f)) return;
        sldTimeScaleF = f;
        if (sldTimeScale is not null) sldTimeScale.Value = 1;
        OnSliderTimeChange();
    }

    public void OnBtnReplayCamPrev()
    {
        Globals.replayCamManager?.PrevCam();
        ShowReplayCam();
    }

    public void OnBtnReplayCamNext()
    {
        Globals.replayCamManager?.NextCam();
        ShowReplayCam();
    }

    public void ShowReplayCam()
    {
        // Cameras count from zero, the display from one.
        if (lblReplayCam is not null && Globals.replayCamManager is { } cameras)
            lblReplayCam.Text = BaseScreen.LocNum(cameras.GetCurrCamIndx() + 1);
    }

    public void OnBtnQuitReplay()
    {
        TimePause.Release(replayPace);
        SoundList.PlaySoundButtonClick();
        // An enabled practice ends its replay itself. In all other cases the match does.
        if (Globals.practice is { Enabled: true } practice) practice.OnSkip();
        else InPlay.Match.QuitReplay();
        UtilExt.GA_LogEvent("Replay", "Quit", fullName: "ReplayQuit", evCode: "rpQt");
    }

    /// <param name="at">The corner of the canvas.</param>
    public void LayOutReplay(Node at)
    {
        var panel = at.Corner(Pivot.Bottom).Group("Replay");
        panel.At(640, 664);
        var row = panel.Plate(620, 72).At(-310, -36);
        row.Previous(nameof(OnBtnReplayCamPrev), 48).At(12, 12);
        lblReplayCam = row.Number("", 28).Aligned(TextAlign.Center, 40).At(64, 22);
        row.Square("next", nameof(OnBtnReplayCamNext), 48).At(108, 12);
        sldTimeScale = row.Slider(170);
        sldTimeScale.Node.At(176, 16);
        sldTimeScale.Changed = _ => OnSliderTimeChange();
        float x = 380;
        foreach (var pace in (ReadOnlySpan<string>)["0.1", "0.5", "1"])
        {
            // OnBtnSpeedx parses what follows the prefix, so the name must stay the prefix plus a
            // plain number.
            var button = row.Square("", nameof(OnBtnSpeedx), 48).At(x, 12).Named(SpeedButton + pace);
            button.Node.Text("", 18, Face.Bold).Aligned(TextAlign.Center, 48).At(0, 13).Text = "x" + pace;
            x += 54;
        }
        row.Square("close", nameof(OnBtnQuitReplay), 48).At(560, 12);
        // Comes after the last button is added, because a button made later would not get this
        // display as its target.
        foreach (var button in row.GetAllBelow<Button>(includeInactive: true)) button.Target = this;
        Globals.goReplay = panel;
        // Hidden by scale, which is also what IsReplayUIActive checks.
        panel.LocalScale = Vector3.Zero;
    }
}
