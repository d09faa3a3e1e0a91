/*
 * Shows the chosen sizes and transparency, and moves each on by one step when its button is
 * pressed. The choices live in UserSettings; a press changes one there, then the matching update
 * method reads it back and redraws label and sample. PopulateUI does the same for all of them at
 * once.
 */
namespace DuridaRuvir;

/// <summary>How large and how pale the display of a match is, each below a sample of it. Only what is shown has one.</summary>
public sealed partial class UICustomizeHUD : UICustomizeHUDBase
{
    protected override void PopulateUI()
    {
        // Must come first: it may create the cricket buttons that the updates below fill.
        ShowCricket(UISettings.IsCricket);
        UpdateFieldingMapBtnState();
        UpdateMilestonesBtnState();
        UpdateBallSpeedBtnState();
        UpdateUndoDeliveryBtnState();
        UpdateTransparencyBtnState();
    }

    private void UpdateFieldingMapBtnState() => ShowSize(btnFieldMap, "Field", UserSettings.FieldMapSize);
    private void UpdateMilestonesBtnState() => ShowSize(btnMilestones, "Milestones", UserSettings.MilestonesSize);
    private void UpdateBallSpeedBtnState() => ShowSize(btnBallSpeed, "BallSpeed", UserSettings.BallSpeedSize);
    private void UpdateUndoDeliveryBtnState() => ShowSize(btnUndoDelivery, "UndoDelivery", UserSettings.UndoDeliverySize);

    private void UpdateTransparencyBtnState()
    {
        if (btnControlsTransparency is null) return;
        Say(btnControlsTransparency, "Alpha:", Pale.Chosen);
        btnControlsTransparency.Node.Parent!.GetBelow<Panel>()!.Alpha = Pale.Chosen;
    }

    /// <summary>
    /// The setting is text, and what cannot be parsed counts as 1, the natural size. Without a
    /// button there is nothing to show. The sample's name must match a group below the button's
    /// parent, or the lookup yields null and the next access throws.
    /// </summary>
    private static void ShowSize(Button? button, string sample, string value)
    {
        if (button is null) return;
        float size = Util.TryParseFloat(value, out float s) ? s : 1;
        Say(button, "Size:", size);
        button.Node.Parent!.FindDeep(sample)!.LocalScale = Vector3.One * size;
    }

    /// <summary>
    /// Only the label is rounded, to one decimal at most: 1 reads "1" and 0.8 reads "0.8". The
    /// sample takes the exact value.
    /// </summary>
    private static void Say(Button button, string key, float value) =>
        button.Node.GetBelow<Label>()!.Raw(Loc(key) + " " + LocNum(Util.FormatUI("{0:0.#}", value)));

    private void OnBtnFieldingMap() => Step(UserSettings.SetNextFieldMapSize, UpdateFieldingMapBtnState);
    private void OnBtnMilestones() => Step(UserSettings.SetNextMilestonesSize, UpdateMilestonesBtnState);
    private void OnBtnBallSpeed() => Step(UserSettings.SetNextBallSpeedSize, UpdateBallSpeedBtnState);
    private void OnBtnUndoDelivery() => Step(UserSettings.SetNextUndoDeliverySize, UpdateUndoDeliveryBtnState);

    private void OnBtnTransparency()
    {
        Step(UserSettings.SetNextControlsAlpha, UpdateTransparencyBtnState);
        // After Step, so that the game screen is updated with the new choice already made.
        GameScreen.UpdateControlsAlpha();
    }

    private static void Step(Action next, Action update)
    {
        next();
        update();
    }
}
