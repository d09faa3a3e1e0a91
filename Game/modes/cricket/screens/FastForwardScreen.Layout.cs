/*
 * Adds to the common offer layout the line that tells when coins can pay again, which
 * UpdateTimeLeftUI fills and hides.
 */
namespace DuridaRuvir;

public sealed partial class FastForwardScreen
{
    private Label lblCoinsTimeLeft = null!;

    [Scene("FastForwardScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = LayOut<FastForwardScreen>(scene, "Fast-forward", 84, "fastForwardBody", countTop: 630);
        s.lblCoinsTimeLeft = at.Text("", 17, color: Palette.Fog).At(42, 586);
    }
}
