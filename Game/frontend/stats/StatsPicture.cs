namespace DuridaRuvir;

/// <summary>
/// The piece of a page that friends get to see: under a title of its own, which stands there for the picture alone, and with nothing to
/// press.
/// </summary>
public sealed class StatsPicture : Component
{
    private const float Height = 634;

    private Node head = null!;
    private Sprite flag = null!;
    private Label title = null!;

    /// <summary>Has room below for what the share screen writes on it.</summary>
    /// <param name="at">The screen's canvas.</param>
    /// <param name="room">For the title.</param>
    public static StatsPicture Build(Node at, float room)
    {
        var picture = at.Fill(1240, Height, Palette.Ink.WithAlpha(0), 0, "Shared").At(20, 84).Add<StatsPicture>();
        var head = picture.head = picture.Node.Row(18, Pivot.Left, "Title").At(20, 38);
        picture.flag = head.Flag("", 57);
        picture.title = head.Word("", 44, width: room);
        head.SetActive(false);
        return picture;
    }

    /// <summary>The page comes back as it was when it is shown again.</summary>
    public void Share(BaseScreen page, string words, string source)
    {
        (flag.Name, title.textLoc) = ("flag/" + Globals.PlayerCountry(), Words.Loc(words));
        head.SetActive(true);
        Node.Need<Box>().Height = Height + Math.Min(40, HighWindow.Room);
        page.Run(UIShare.ShowPart(page, Node, source, Words.Loc("statsShare")));
    }

    public void Done() => head.SetActive(false);
}
