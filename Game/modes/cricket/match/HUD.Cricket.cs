/*
 * Shows and updates what a delivery needs: ball speed, timing help, the marks for the batsman's
 * place and the line over the pitch. Most pieces are hidden by a scale of zero, so their nodes
 * stay active, and IsShown reads that scale back. The pieces may be null, and the methods then do
 * nothing for them. Figures are fetched from InPlay at each update, and that throws when the
 * batsman or a controller is missing.
 */
namespace DuridaRuvir;

// The part of the display that only a delivery needs: its speed, the batsman's help, his place, and a line of text over the pitch.
public sealed partial class HUD
{
    private const float MilesPerKm = 0.621371f, SlowKmph = 120, FastKmph = 140;

    public Node? goAlignAssistCurrPos, goAlignAssistPerfectPos, goUndoDelivery;
    public Panel? pnlHSModeScore, pnlLOModeScore, pnlAlignAssist;
    /// <summary>
    /// Added to the place on the pitch before it is projected, so it is in units of the world and
    /// not of the screen.
    /// </summary>
    public Vector3 allignAssistOffset;
    public Label? lblBallSpeed, lblBallSpeedUnits, lblPractice, lblReplayCam;
    public Table? tblBallSpeed;
    public ProgressBar? sldAssistTotal, sldAssistSP;
    public Slider? sldTimeScale;
    public SmartTextMesh? pitchText;
    public TweenScale? tsPitchText;
    /// <summary>On a tap there the batsman steps to that side.</summary>
    public (Vector3 Center, Vector3 Extents) goSwipeMoveLeftBounds, goSwipeMoveRightBounds;

    private static void Show(Node? piece, bool show) { if (piece is not null) piece.LocalScale = show ? Vector3.One : Vector3.Zero; }
    /// <summary>
    /// A scale above zero is not enough: a switched-off ancestor hides the piece as well.
    /// </summary>
    private static bool IsShown(Node? piece) => piece is { ActiveInTree: true } && piece.LocalScale != Vector3.Zero;
    /// <summary>An element as large as the player likes it.</summary>
    private static Vector3 Size(bool show, string option) => new(show ? Util.TryParseFloat(option, out float size) ? size : 1 : 0);

    // ---- the line over the pitch

    public void ShowPitchText(string text)
    {
        if (pitchText is null) return;
        // ShowPitchText and HidePitchText switch the parent, so whatever else hangs under it comes
        // and goes with the text.
        pitchText.Node.Parent!.SetActive(true);
        pitchText.Text = text;
        tsPitchText?.Restart();
    }

    public void HidePitchText() => pitchText?.Node.Parent!.SetActive(false);

    // ---- what stands at the edge

    /// <summary>Of the mode that is played, if it counts.</summary>
    public void ShowScore(bool show)
    {
        if (pnlHSModeScore is not null) pnlHSModeScore.Enabled = show && Globals.gameMode == GameMode.HighScore;
        // The range relies on the order of GameMode: a mode placed between these two shows this
        // score too.
        if (pnlLOModeScore is not null)
            pnlLOModeScore.Enabled = show && Globals.gameMode is >= GameMode.QuickMatch and <= GameMode.TournamentInns9;
    }

    public void ShowPracticeLabel(bool show) => Show(lblPractice?.Node, show);
    public void ShowUndoDeliveryUI(bool show)
    {
        if (goUndoDelivery is null) return;
        goUndoDelivery.LocalScale = Size(show, UserSettings.UndoDeliverySize);
        // Set on hiding as well as on showing, so call this again whenever the availability of
        // undo may have changed.
        goUndoDelivery.GetBelow<Button>()!.Interactable = Match.IsUndoDeliveryUIAvailable();
    }

    public void ShowReportDeliveryUI(bool show) => Show(goReportDelivery, show);

    public void ShowAPMysteryBoxButton(bool show) => Show(apMysteryBoxButton.Node, show);

    public void ShowBallSpeedUI(bool show)
    {
        // Scales the plate that holds the row with the label, so the background goes with the
        // figures.
        if (lblBallSpeed is not null) lblBallSpeed.Node.Ancestor(2)!.LocalScale = Size(show, UserSettings.BallSpeedSize);
    }

    /// <summary>Of the ball that was just chosen. Slow ones are yellow, fast ones red.</summary>
    public void UpdateBallSpeedUI()
    {
        if (lblBallSpeed is null || lblBallSpeedUnits is null) return;
        float kmph = InPlay.Bowling.GetCurrDeliverySpeedKmph();
        ShowBallSpeedUI(kmph > 0);
        bool miles = UserSettings.SpeedUnits == eSpeedUnits.MPH;
        // The colour is judged in km/h whatever unit is shown, and exactly 120 or 140 stays white.
        // A ball of 144 km/h gets red units and, in miles, reads 144 * 0.621371 = 89.5, shown as
        // 89.
        string colour = kmph < SlowKmph ? "ffff00" : kmph > FastKmph ? "ff0000" : "ffffff";
        lblBallSpeedUnits.Text = $"[{colour}]{BaseScreen.Loc(miles ? "mph" : "kmph")}[-]";
        lblBallSpeed.Text = BaseScreen.LocNum((int)MathF.Round(miles ? kmph * MilesPerKm : kmph));
        // The new texts may differ in width, so the row is arranged again after both are set.
        tblBallSpeed?.Reposition();
    }

    // ---- the batsman's help, half as much for a lofted shot

    private static float Aerial => InPlay.Batting.GetShotAerial() == 1 ? 0.5f : 1;

    /// <summary>
    /// Turns percentages into shares of a bar. A total of 80 fills 0.8 of it, or 0.5 / 100 * 80 =
    /// 0.4 for a lofted shot.
    /// </summary>
    public void UpdateAssistSliders()
    {
        var batsman = InPlay.Batsman;
        if (sldAssistSP is not null) sldAssistSP.Value = Aerial / 100 * batsman.GetAssistSP();
        if (sldAssistTotal is not null) sldAssistTotal.Value = Aerial / 100 * batsman.GetAssistTotal();
    }

    /// <summary>
    /// Scales the parent of the total bar, so the skill bar and the help button in the same group
    /// go with it.
    /// </summary>
    public void ShowAssistBar(bool show) => Show(sldAssistTotal?.Node.Parent, show);

    public void OnBtnBattingMeter()
    {
        // Fractions are cut off: a skill of 45 gives 22 for a lofted shot. Only the sum is limited
        // to 100, so 70 and 50 are told as 100, 70 and 50.
        int skill = (int)(Aerial * InPlay.Batsman.GetAssistSP()), powerup = (int)(Aerial * InPlay.Batsman.GetAssistPow());
        Tip("TimingAssistToolTip", Math.Min(skill + powerup, 100), skill, powerup);
    }

    public void OnBtnSwingDirTip() => Tip("SwingDirToolTip");
    public void OnBtnSpeedTip() => Tip("SpeedAmtToolTip");
    public void OnBtnSwingTip() => Tip("SwingAmtToolTip");
    public void OnBtnWideZoneTip() => Tip("NoBallZoneToolTip");

    private static void Tip(string key, params ReadOnlySpan<int> numbers)
    {
        // The tip is placed at the button clicked last, and without one there is no tip.
        if (Button.LastClicked is not { } place) return;
        var shown = new object?[numbers.Length];
        for (int i = 0; i < shown.Length; i++) shown[i] = BaseScreen.LocNum(numbers[i]);
        UIToolTip.Show(Util.FormatUI(BaseScreen.Loc(key), shown), place, true);
    }

    // ---- where he should stand

    public bool IsAlignAssistPerfectPosVisible() => IsShown(goAlignAssistPerfectPos);
    public bool IsAlignAssistCurrPosVisible() => IsShown(goAlignAssistCurrPos);
    public void ShowAlignAssistCurrPos(bool show) => Show(goAlignAssistCurrPos, show);
    public void ShowAllignAssistPerfectPos(bool show) => Show(goAlignAssistPerfectPos, show);

    public void UpdateAlignAssistPerfectMarkerPos()
    {
        // Leaves before InPlay is asked, so a hidden mark costs no calculation and needs no
        // batsman. When visible, the position is worked out anew before it is read.
        if (!IsAlignAssistPerfectPosVisible()) return;
        InPlay.Batsman.UpdatePerfectStrikePos();
        PutOver(goAlignAssistPerfectPos!, InPlay.Batsman.GetPerfectStrikePos());
    }

    /// <summary>Puts a mark of the display over a place of the pitch.</summary>
    private void PutOver(Node mark, Vector3 place)
    {
        if (Globals.GetGameCam() is not { } camera) return;
        var at = UICamera.FromWorld(camera, place + allignAssistOffset);
        // Only X and Y come from the projection. The mark keeps its own Z, and with it its depth
        // in the display.
        mark.Position = new Vector3(at.X, at.Y, mark.Position.Z);
    }

    /// <summary>The batsman's own mark goes with him.</summary>
    public void UpdateAlignAssistCurrMarkerPos()
    {
        if (IsAlignAssistCurrPosVisible()) PutOver(goAlignAssistCurrPos!, InPlay.Batsman.Node.Position);
    }

    public void OnTimingHintShown(bool shown) { }
}
