/*
 * Builds the node tree of the lesson overlay once, when Show loads the "Tutorial" scene. It fills
 * the fields that Open, Place and BlockTouches later switch, size and move, so most pieces have no
 * final position here.
 */
namespace DuridaRuvir;

public sealed partial class UITutorial
{
    private const float BubbleWidth = 470, Padding = 30, Far = 3000;

    private UICamera canvas = null!;
    private Tween ts = null!;
    private Node goMsg = null!, goButtons = null!, goHand = null!, goTap = null!;
    private Box bubble = null!;
    private Label lblMsg = null!, lblWait = null!;
    private Button btnNext = null!, btnSkip = null!;
    /// <summary>
    /// Left, right, above and below the target, in the order Place stretches them to leave a hole
    /// around it.
    /// </summary>
    private readonly Button[] touchMask = new Button[4];

    [Scene("Tutorial")]
    private static void Layout(Scene scene)
    {
        var root = new Node("UIRootTutorial");
        var s = root.Add<UITutorial>();
        s.canvas = root.Add<UICamera>(c => c.Order = CanvasOrder.Tutorial);
        // Covers 6000 by 6000 units; taps on it count only while touches are blocked between
        // messages.
        s.goTap = root.Add("Tap", n => n.Add<Button>(b => (b.Width, b.Height, b.SkipFocus, b.Message) = (2 * Far, 2 * Far, true,
            nameof(OnWaitMaskTapped))));
        for (int i = 0; i < 4; i++) s.touchMask[i] = root.Add("Mask")
            .Add<Button>(b => (b.SkipFocus, b.Message) = (true, nameof(OnTouchMaskTapped)));

        s.lblWait = root.Text("tutWait", 28, Face.Bold);
        s.lblWait.Node.SetActive(false);

        s.goMsg = root.Add("Message");
        // Stays disabled until Open restarts it for each message.
        s.ts = s.goMsg.Add(new TweenScale
        {
            From = new Vector3(0.8f, 0.8f, 1), To = Vector3.One, Duration = 0.18f, Ease = Ease.OutBack,
            Enabled = false
        });
        s.bubble = s.goMsg.Add("Bubble")
            .Add<Box>(b => (b.Width, b.Radius, b.Color, b.Border, b.BorderColor, b.TakesClicks) = (BubbleWidth, 16, Palette.Chalk, 4,
            Palette.Ink, true));
        // 470 less 30 on both sides leaves 410 for the text.
        s.lblMsg = s.bubble.Node.Text("", 23, Face.Bold, width: BubbleWidth - 2 * Padding);
        s.goButtons = s.goMsg.Row(12, name: "Buttons");
        s.btnNext = s.goButtons.Main("Next", "next", nameof(OnBtnNext), h: 56, size: 20);
        s.btnSkip = s.goButtons.Button(ButtonKind.Mist, "Skip the lesson", null, nameof(OnBtnSkip), h: 56, size: 18);

        s.goHand = root.Add("Hand", static n =>
        {
            // Offset and turn sit on the inner hand, because Place overwrites position, scale and
            // rotation of goHand every frame.
            var hand = n.Hand(84);
            (hand.LocalPosition, hand.LocalEuler) = (new Vector3(-44, 0, 0), new Vector3(0, 0, -90));
        });
        scene.Add(root);
    }
}
