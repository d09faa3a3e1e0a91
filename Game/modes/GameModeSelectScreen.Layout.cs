/*
 * Builds a pop-up with two stacked buttons and ties them, and the way back, to the screen's
 * handlers by method name; keys and pad start on the upper one.
 */
namespace DuridaRuvir;

public sealed partial class GameModeSelectScreen
{
    [Scene("GameModeSelectScreen")]
    private static void Layout(Scene scene)
    {
        var (_, at) = scene.Screen<GameModeSelectScreen>("GameModeSelectScreen");
        var ways = at.PopUp(480, 282, "Play", nameof(OnBtnBack)).Column(16).At(32, 96);
        var best = ways.Button(ButtonKind.Sun, "Best score", "podium", nameof(OnBtnHighScores), 416, 64, 22);
        best.FirstFocus = true;
        ways.Button(ButtonKind.Mist, "Practice", "ball", nameof(OnBtnPractice), 416, 64, 22);
    }
}
