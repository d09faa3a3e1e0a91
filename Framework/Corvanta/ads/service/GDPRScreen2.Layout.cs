namespace DuridaRuvir;

public sealed partial class GDPRScreen2
{
    private Button btnLearnMore = null!;

    [Scene("GDPRScreen2")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<GDPRScreen2>("GDPRScreen2", CanvasOrder.PopUp, popUp: true);
        var card = at.PopUp(600, 330, "gdprTitle");
        card.Text("gdprBody", 20, Face.Medium, Palette.Body, 536).At(32, 84);
        // Both answers look alike: neither is ours to recommend.
        var answers = card.Row(18, name: "Answers").At(32, 196);
        answers.Button(ButtonKind.Mist, "msgYes", null, nameof(OnBtnYes), 259, 60, 22);
        answers.Button(ButtonKind.Mist, "msgNo", null, nameof(OnBtnNo), 259, 60, 22).FirstFocus = true;
        s.btnLearnMore = card.Small("gdprMore", null, nameof(OnBtnLearnMore), kind: ButtonKind.Mist).At(32, 272);
    }

    public override void Show()
    {
        base.Show();
        btnLearnMore.Node.SetActive(PrivacyPolicy.Length > 0);
    }
}
