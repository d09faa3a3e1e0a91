/*
 * Builds a help mark and keeps it beside its piece of the HUD. CSHMasterButton switches the marks
 * on and off; a press, or TryAutoShow at the due game, opens CSHScreen with the mark's own
 * content.
 */
namespace DuridaRuvir;

/// <summary>The question mark beside a piece of the HUD.</summary>
public sealed class CSHButton : Component
{
    private const float Size = 44;

    public CSHContent content { get; set; } = null!;
    /// <summary>What it explains; it stands beside that, wherever it goes.</summary>
    public Node Piece { get; set; } = null!;
    /// <summary>From the piece's place to the middle of the mark, y down.</summary>
    public Vector2 Beside { get; set; }

    public static CSHButton Build(Node at, Node piece, float x, float y, string title, string text, string picture)
    {
        var node = at.Group("Help " + title);
        var button = node.Button(ButtonKind.Chalk, "?", null, nameof(OnBtnHelp), Size, Size, 26, padLeft: 0, padRight: 0,
            face: Face.Black, radius: Size / 2).At(-Size / 2, -Size / 2);
        // Disabled, since CSHMasterButton rewinds it, gives it a staggered delay and restarts it.
        button.Node.Add(new TweenScale { From = Vector3.Zero, To = Vector3.One, Duration = 0.18f, Ease = Ease.OutBack, Enabled = false });
        node.SetActive(false);
        return node.Add<CSHButton>(b =>
        {
            (b.Piece, b.Beside) = (piece, new Vector2(x, y));
            b.content = node.Add<CSHContent>(c => (c.Title, c.Text, c.Picture) = (title, text, picture));
        });
    }

    protected override void WhenEnabled() => Follow();
    protected override void LateUpdate() => Follow();
    /// <summary>
    /// Beside counts y downwards and positions count it upwards, hence the minus.
    /// </summary>
    private void Follow() => Node.Position = Piece.Position + new Vector3(Beside.X, -Beside.Y, 0);

    public void OnBtnHelp() => CSHScreen.LoadAndShow(UtilExt.GetGameScreen(), content);

    public void TryAutoShow(int gameNum, bool bPlayerBatting)
    {
        // Compares from left to right: for bowling the first test is false, which equals
        // bPlayerBatting only when the player is not batting.
        bool now = content.autoShowAt == eCSHShowAt.any || content.autoShowAt == eCSHShowAt.batting == bPlayerBatting;
        if (!now || content.bAutoShowDone || gameNum != content.autoShowAtGameNum) return;
        // Marked before opening, so a second call for the same game does nothing.
        content.bAutoShowDone = true;
        OnBtnHelp();
    }
}
