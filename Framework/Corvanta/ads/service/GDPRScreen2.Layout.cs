namespace DuridaRuvir;

public sealed partial class GDPRScreen2
{
    private Button btnLearnMore = null!;

    [Scene("GDPRScreen2")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<GDPRScreen2>("GDPRScreen2", CanvasOrder.PopUp, popUp: true);
        s.btnLearnMore = Question(at, PluginNative.IsATTAuthorizationAvailable());
    }

    /// <summary>The card; whoever shows it answers its buttons. Returns the one that leads to more.</summary>
    /// <param name="systemAsks">The answer is given to the system, whose own question follows.</param>
    internal static Button Question(Node at, bool systemAsks = false)
    {
        var card = at.PopUp(600, 348, "gdprTitle");
        var lines = card.Column(16).At(32, 84);
        card.Add<Rise>(r => (r.Card, r.Content, r.Top, r.Foot) = (card.Need<Box>(), lines.Need<Table>(), 84, 32));
        lines.Text("gdprBody", 20, Face.Medium, Palette.Body, 536);
        lines.Space(4);
        if (systemAsks) lines.Button(ButtonKind.Mist, "Continue", null, nameof(OnBtnYes), 536, 60, 22);
        else
        {
            // Both answers look alike: neither is ours to recommend.
            var answers = lines.Row(18, name: "Answers");
            answers.Button(ButtonKind.Mist, "msgYes", null, nameof(OnBtnYes), 259, 60, 22);
            answers.Button(ButtonKind.Mist, "msgNo", null, nameof(OnBtnNo), 259, 60, 22).FirstFocus = true;
        }
        return lines.Small("gdprMore", null, nameof(OnBtnLearnMore), kind: ButtonKind.Mist);
    }

    public override void Show()
    {
        base.Show();
        btnLearnMore.Node.SetActive(PrivacyPolicy.Length > 0);
    }
}
