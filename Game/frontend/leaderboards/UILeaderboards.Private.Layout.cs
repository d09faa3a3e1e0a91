/*
 * Builds the private list's share of the card: a button row for looking, another for editing, a
 * help icon, and the picture of two passes that stands in while nobody has been added.
 * LayOutPrivate has to run before ShowPrivateHead and ShowSwap, which switch and fill the fields
 * kept here. Pass is its helper and hangs a pass into goSwap.
 */
namespace DuridaRuvir;

public sealed partial class UILeaderboards
{
    private const float PassWidth = 228;

    private Node goSwap = null!, goPrivateView = null!, goPrivateEdit = null!, goHelp = null!;
    private Picture faceMe = null!, faceFriend = null!;
    private Label lblPlayerID = null!, lblSwapName = null!, lblSwapID = null!;

    private void LayOutPrivate(Node card)
    {
        // This row ends 64 from the right and leaves room for the help icon. The edit row reaches
        // into the icon's place, so ShowPrivateHead hides the icon while editing.
        goPrivateView = card.Row(10, Pivot.Right, "View").At(Width - 64, 25);
        lblPlayerID = goPrivateView.Text("", 17, Face.Bold, Palette.Slate);
        goPrivateView.Small("LBPrCopy", "share", nameof(OnBtnPrivateLBIDCopy), kind: ButtonKind.Mist);
        goPrivateView.Small("LBPrAdd", "plus", nameof(OnBtnPrivateLBEAdd), kind: ButtonKind.Mist);
        goPrivateView.Small("LBPrEdit", null, nameof(OnBtnPrivateLBEdit), kind: ButtonKind.Mist);
        goPrivateEdit = card.Row(10, Pivot.Right, "Edit").At(Width - Edge, 25);
        goPrivateEdit.Small("LBPrInvite", "mail", nameof(OnBtnPrivateLBInvite), kind: ButtonKind.Mist);
        goPrivateEdit.Small("LBPrShare", "share", nameof(OnBtnPrivateLBEShare), kind: ButtonKind.Mist);
        goPrivateEdit.Small("LBPrClear", "bin", nameof(OnBtnPrivateLBEClear), kind: ButtonKind.Mist);
        goPrivateEdit.Small("LBPrDone", null, nameof(OnBtnPrivateLBEBack));
        var help = card.Icon("help", 26, Palette.Slate).Clickable(nameof(OnBtnPrivateLBHelp)).At(Width - Edge - 26, 12);
        (help.Margin, goHelp) = (8, help.Node);

        // Two passes change hands: that is the whole private list.
        goSwap = card.Group("Swap").At(0, HeadHeight + RowHeight);
        (faceMe, lblSwapName, lblSwapID) = Pass(66, 6, Palette.Blue);
        (faceFriend, var friend, var unknown) = Pass(672, -6, Palette.Slate);
        (friend.Text, unknown.Text) = ("LBPrFriend", "?");
        friend.Node.Add<UILocalize>();
        goSwap.Art("shape/swap", 308, 230).At(330, 20);
        var words = goSwap.Heading("LBPrSwap", 26).Aligned(TextAlign.Center, 290).At(339, 98);
        words.Overflow = Overflow.Wrap;
        // The same actions as in the view row, which is hidden as long as nobody is on the list.
        goSwap.Main("LBPrCopy", "share", nameof(OnBtnPrivateLBIDCopy), 260, 72, 24).At(60, 316);
        goSwap.Button(ButtonKind.Mist, "LBPrAdd", "plus", nameof(OnBtnPrivateLBEAdd), 260, 72, 24).At(648, 316);
    }

    /// <summary>
    /// Needs goSwap to exist already. The two labels come back empty for the caller to fill.
    /// </summary>
    private (Picture Face, Label Name, Label ID) Pass(float x, float turn, Color color)
    {
        // The sign of turn also chooses the height: the player's pass with 6 hangs at 46, the
        // friend's with -6 at 22.
        var pass = goSwap.Fill(PassWidth, 212, color, 14, "Pass").At(x, turn > 0 ? 46 : 22);
        pass.LocalRotation = Mathx.Euler(new Vector3(0, 0, turn));
        pass.Fill(60, 10, Palette.Ink.WithAlpha(0.55f), 5).At(PassWidth / 2 - 30, 14);
        var face = pass.Photo(92, 92, radius: 11).At(PassWidth / 2 - 46, 36);
        return (face, pass.Heading("", 20, Palette.Chalk).Aligned(TextAlign.Center, PassWidth - 16).At(8, 140),
            pass.Text("", 17, Face.Bold, Palette.Chalk).Aligned(TextAlign.Center, PassWidth - 12).At(6, 170));
    }
}
