/*
 * Builds the hint cards that corHint later shows: a dark veil and a sliding card with one panel
 * for each entry of HintTexts, all under one hidden root and handed to the object that AddHints
 * returns.
 */
namespace DuridaRuvir;

// The hints over a kick: texts and panels.
public abstract partial class GMHUDPenaltyBase
{
    /// <summary>
    /// Panels are built in this order, so an entry's place here is its index in hints.panels.
    /// </summary>
    private static readonly (string title, string text, string icon)[] HintTexts =
    [
        ("hintGreenCell", "hintGreenCellText", "star"), ("hintArrow", "hintArrowText", "timing"),
        ("hintNoGameOver", "hintNoGameOverText", "goal"), ("hintMysteryBox", "hintMysteryBoxText", "gift"),
        ("hintRewardCells", "hintRewardCellsText", "coin"), ("hintHeadStart", "hintHeadStartText", "head"),
    ];

    protected abstract GMHintsPenaltyStrSavBase AddHints(Node root);

    protected void LayOutHints(Node at)
    {
        var root = at.Corner(Pivot.Center).Add("Hints");
        hints = AddHints(root);
        root.SetActive(false);
        // Half of 4000 is 2000, so the veil centres on (640, 360), where the play field's button
        // stands too.
        var veil = root.Fill(4000, 4000, Palette.Ink.WithAlpha(0.5f), name: "Background").At(-1360, -1640);
        hints.background = veil.Add(new TweenAlpha { From = 0, To = 0.5f });
        var card = root.Add("Card").At(640, 0);
        card.Add<Panel>();
        hints.twHint = card.Add(new TweenPosition { Duration = 0.2f, Ease = Ease.OutCubic });
        hints.panels = [.. HintTexts.Select(h =>
        {
            var panel = card.Card(580, 124);
            panel.At(-290, -62);
            panel.Icon(h.icon, 42).At(28, 41);
            panel.Heading(h.title, 22).At(92, 20);
            panel.Text(h.text, 18, Face.Medium, Palette.Body, 456).At(92, 54).MakeRoom(120);
            return panel;
        })];
        hints.prompt = card.Prompt("hintGoOn").At(0, 90);
    }
}
