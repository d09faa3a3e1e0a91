/*
 * Shows one help topic over the running screen. LoadAndShow leaves the topic in a static field,
 * Layout builds an empty card, and Show fills it from that field each time the screen opens.
 */
namespace DuridaRuvir;

/// <summary>Explains one piece of the HUD with a moving picture and a sentence.</summary>
public sealed class CSHScreen : BaseScreen
{
    private static CSHContent? s_Content;

    private Label lblTitle = null!, lblText = null!;
    private Node goContentRoot = null!;

    public static void LoadAndShow(BaseScreen? scrBack, CSHContent content)
    {
        // Must be set before Open, because Show reads it.
        s_Content = content;
        Open<CSHScreen>(scrBack);
    }

    [Scene("CSHScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<CSHScreen>("CSHScreen", CanvasOrder.PopUp, popUp: true);
        at.Veil(0.78f);
        var card = at.Card(780, 562).At(250, 66);
        s.lblTitle = card.Title("", 36).At(32, 24);
        card.CloseMark(nameof(OnBtnClose)).At(726, 30);
        s.goContentRoot = card.Fill(716, 372, Palette.Plate, 8, "Picture").At(32, 86);
        // The origin is the upper left corner with y upwards, so the visible area runs from -372
        // to 0.
        s.goContentRoot.Add<Panel>(p => p.Clip = new Rect(0, -372, 716, 372));
        card.Icon("hand", 32).At(34, 482);
        s.lblText = card.Text("", 21, width: 640).At(84, 484);
    }

    public override void Show()
    {
        base.Show();
        // The copy is needed because destroying a child changes the list being walked.
        foreach (var old in goContentRoot.Children.ToArray()) old.DestroyNow();
        if (s_Content is null) return;
        if (s_Content.Picture.Length > 0) Resources.Instantiate(s_Content.Picture, goContentRoot);
        lblTitle.textLoc = Loc(s_Content.Title);
        lblText.textLoc = Loc(s_Content.Text);
    }

    /// <summary>The match below stayed open.</summary>
    public void OnBtnClose()
    {
        Hide(false);
        GALogBackScreen();
    }
}
