/*
 * Builds the pause screen as a column down the right side: title, resume, rows of buttons, and a
 * share button beneath. Layout keeps the buttons whose state varies in fields, and Show sets their
 * visibility on each pause from the mode and the match. Clicks are bound by method name through
 * nameof.
 */
namespace DuridaRuvir;

public sealed partial class PauseScreen
{
    private const float Width = 304;

    private Button btnRestart = null!, btnMenu = null!, btnQuitMatch = null!, btnMatchStats = null!, btnReplay = null!, btnMore = null!;
    private Sprite icoMenu = null!;
    private Node goMenuNote = null!;

    [Scene("PauseScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<PauseScreen>("PauseScreen");
        s.Node.Need<ScreenMotion>().FadesGround = true;
        // The column stands where the pause button was.
        at.Corner(Pivot.Right).ScrimRight();
        // From here on places count from the top right corner; the scrim above still took the
        // right edge.
        at = at.Corner(Pivot.TopRight);
        at.Word("Paused", 72, width: Width).At(936, 32);
        at.Main("Resume", "play", nameof(OnBtnResume), Width).At(936, 132);

        var column = at.Column(14).At(936, 264);
        s.btnRestart = Row("Restart", "restart", nameof(OnBtnRestart));
        s.btnReplay = Row("Replay", "replay", nameof(OnBtnReplay));
        s.btnReplay.Node.SetActive(false);
        s.btnQuitMatch = Row("Quit match", "exit", nameof(OnBtnQuitMatch));
        s.btnMatchStats = Row("Match stats", "stats", nameof(OnBtnMatchStats));
        s.btnMore = Row("More", "info", nameof(OnBtnMore));
        s.btnMenu = Row("Menu", "home", nameof(OnBtnMenu));
        // Show swaps this icon to a clock while Menu is blocked, and shows the note below along
        // with it.
        s.icoMenu = s.btnMenu.Node.GetBelow<Sprite>()!;
        s.goMenuNote = column.Text("menuAfterKick", 17, color: Palette.Fog, width: Width).Node;
        at.Button(ButtonKind.Plate, "Share picture", "share", nameof(OnBtnScreenshotShareNative), Width, 60, iconSize: 26, gap: 14,
            padLeft: 18, left: true).At(936, 624);

        // Adds to the shared column, so the order of the calls is the order on screen.
        Button Row(string text, string icon, string click) =>
            column.Button(ButtonKind.Plate, text, icon, click, Width, 60, iconSize: 26, gap: 14, padLeft: 18, left: true);
    }
}
