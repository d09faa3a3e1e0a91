namespace DuridaRuvir;

// Does this machine draw at all? A blue patch in the corner of the window tells.
public partial class Splash
{
    private const float PatchSize = 24, LargestDifference = 0.1f;

    /// <summary>After so many seconds the game goes on: a machine with odd colours may still be played on.</summary>
    public float checkPixelTimeOut = 6;

    private async Routine corReadPixels()
    {
        var root = new Node("UIRootPixelCheck");
        root.Add<UICamera>(static c => (c.Order, c.Enabled) = (CanvasOrder.Console + 1, false));
        var patch = root.Add("Patch")
            .Add<Box>(static b => (b.Width, b.Height, b.Color) = (2 * PatchSize, 2 * PatchSize, Color.Rgb(0x0000FF)));
        Node.Scene!.Add(root);
        double end = Time.RealTime + checkPixelTimeOut;
        bool drawn = false;
        while (!drawn && Time.RealTime < end)
        {
            // Its middle is the corner, however large the window is by now.
            patch.Node.LocalPosition = new Vector3(-Screen.CanvasWidth / 2, -Screen.CanvasHeight / 2, 0);
            await Wait.NextFrame;
            drawn = IsCornerBlue();
        }
        root.Destroy();
        if (!drawn) Log.Error("Nothing is drawn on this machine");
    }

    private static bool IsCornerBlue()
    {
        if (Graphics.Device?.Capture(new Rect(0, Screen.Height - 1, 1, 1)) is not { Pixels: [var r, var g, var b, ..] }) return false;
        return (new Vector3(r, g, b) / 255 - Vector3.UnitZ).Length() < LargestDifference;
    }
}
