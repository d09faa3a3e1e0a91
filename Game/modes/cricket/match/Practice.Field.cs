namespace DuridaRuvir;

// With men on the field a ball that was hit lasts until one of them has it, or until it is over the rope.
public sealed partial class Practice
{
    private const float ToldSecs = 1.2f;
    private bool fields;

    /// <summary>From now on, until somebody says otherwise.</summary>
    public void ShowField(bool show)
    {
        fields = show;
        InPlay.Fielding.ShowFielders(show);
        InPlay.Fielding.ShowFieldSettingButtons(show);
    }

    /// <summary>The ball has got a new way.</summary>
    /// <param name="delay">How long it is watched with nobody on the field.</param>
    private void EndOrField(float delay)
    {
        SetFadeoutInvoke(delay);
        if (!fields || Globals.fadeEffect.IsFading()) return;
        var field = InPlay.Fielding;
        field.Check();
        float until = field.iFieldedBy >= 0 ? field.timeFielded - (float)Time.GameTime : field.timeCrossFence;
        if (until == Fielding.Never) return;
        SetFadeoutInvoke(until + ToldSecs);
        CallAfter(until, TellOutcome);
    }

    private static void TellOutcome()
    {
        InPlay.Fielding.GetStatus(out var status);
        // He has it in his hands.
        if (status.iFieldedBy >= 0) InPlay.Ball.Hide();
        bool caught = status.bCaught && InPlay.Ball.collidedWithBat;
        CutSceneManager.Judge(ePitchType.Legal, status, caught ? eOutType.FlyOut : eOutType.None, out var what, out var how);
        MessageToast.Show(CutSceneManager.Caption(what, how), ofPlay: true);
    }
}
