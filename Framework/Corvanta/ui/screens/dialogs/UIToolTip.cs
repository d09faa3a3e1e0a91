namespace DuridaRuvir;

/// <summary>A speech bubble that points at something on a screen. A click on it, or any screen that closes, takes it away.</summary>
public sealed partial class UIToolTip : Component
{
    private static UIToolTip? instance;

    /// <param name="tipText">A finished text.</param>
    /// <param name="bPauseUnpause">Game time stands still while it is open.</param>
    public static void Show(string tipText, Node goToPoint, bool bPauseUnpause = false)
    {
        if (!instance.Exists()) Scenes.Load("ToolTip");
        instance!.Open(tipText, goToPoint, bPauseUnpause);
    }

    public static bool IsOpen() => instance.Exists() && instance.Node.ActiveSelf;

    public static void OnScreenClosed()
    {
        if (instance.Exists()) instance.Leave();
    }

    protected override void Wake()
    {
        instance = this;
        ts.Finished = () => { if (!ts.IsForwards) Leave(); };
        Node.SetActive(false);
    }

    protected override void WhenDestroyed()
    {
        TimePause.Release(this);
        instance = null;
    }

    protected override void Update()
    {
        if (!ts.IsPlaying && Input.Released(Key.Escape)) OnTooltipPressed();
    }

    private void Open(string tipText, Node goToPoint, bool bPauseUnpause)
    {
        Node.SetActive(true);
        lblText.textLoc = tipText;
        var (point, half) = PlaceOf(goToPoint);
        Place(point, half);
        ts.Restart();
        SoundList.PlaySoundVariation("svTipShow");
        TimePause.Hold(this, bPauseUnpause ? 0 : null);
    }

    /// <summary>Its middle, and half its height.</summary>
    private static (Vector2 Middle, float Half) PlaceOf(Node target)
    {
        var piece = target.Piece(includeInactive: true);
        float half = piece is null ? 0 : piece.Height / 2 * piece.Node.LossyScale.Y;
        var middle = piece is null ? target.Position : piece.Node.TransformPoint(new Vector3(piece.LocalRect.Center, 0));
        if (target.GetAbove<UICamera>(includeInactive: true) is null && Camera.Main is { } camera)
            (middle, half) = (UICamera.FromWorld(camera, middle), 0);
        return (new Vector2(middle.X, middle.Y), half);
    }

    /// <summary>
    /// The bubble stands above a piece in the lower half and below one in the upper half, and leans towards the middle. It points at the
    /// edge, so that the piece can still be read.
    /// </summary>
    private void Place(Vector2 point, float half)
    {
        float height = lblText.PrintedSize.Y + 2 * panelPadding, up = point.Y < 0 ? 1 : -1;
        goTip.LocalPosition = new Vector3(point.X, point.Y + up * half, 0);
        sBkg.Height = height;
        float x = Math.Clamp(-point.X, -0.45f * sBkg.Width, 0.45f * sBkg.Width);
        goTipBox.LocalPosition = new Vector3(x, up * (pointerHeight + height / 2), 0);
        sRim.Height = height + 2 * Rim;
        sRim.Node.LocalPosition = goTipBox.LocalPosition;
        goTriangle.LocalPosition = new Vector3(0, up * pointerHeight, 0);
    }

    public void OnTooltipPressed()
    {
        TimePause.Release(this);
        ts.Factor = 1;
        ts.PlayBackwards();
        SoundList.PlaySoundVariation("svTipHide");
    }

    private void Leave()
    {
        TimePause.Release(this);
        Node.SetActive(false);
    }
}
