/*
 * Builds the tabs and four pages of the information screen and sizes them to the window. Layout
 * makes the frame, Fit stretches the pages to the current HighWindow.Room, and LayOutHelp,
 * PopulateAbout and ShowTexts put in what they say. The content depends on the height as well,
 * through room and Letters, so it has to be made again after Fit finds another height.
 */
namespace DuridaRuvir;

public sealed partial class UIInfo
{
    /// <summary>
    /// Inside is what the padding leaves of a page: 960 - 2 * 28 = 904.
    /// </summary>
    private const float PageLeft = 280, PageTop = 112, PageWidth = 960, PageHeight = 576, Gap = 16, Padding = 28,
        Inside = PageWidth - 2 * Padding;
    private const string Texts = "Texts";

    private TabFace chkHelp = null!, chkAbout = null!, chkTips = null!, chkFAQ = null!;
    private Node goHelp = null!, goAbout = null!, goTips = null!, goFAQ = null!;
    private Button btnVideos = null!, btnWWW = null!, btnEmail = null!, btnPlayerId = null!;
    private Label lblAbout = null!, lblWWW = null!, lblVersion = null!, lblPlayerId = null!, lblNotices = null!;
    /// <summary>
    /// LayOutHelp empties and refills it together with the cards, so Update does not touch pictures
    /// that were destroyed.
    /// </summary>
    private readonly List<HelpPicture> pictures = [];
    /// <summary>The <see cref="HighWindow.Room"/> for which the pages are laid out.</summary>
    private float room = -1;

    [Scene("Info")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIInfo>("Info");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Information", nameof(OnBtnBack));
        var column = at.Column(10, name: "Pages").At(40, PageTop);
        s.chkHelp = column.Tab("infoHelp", "help", nameof(OnChkHelp));
        s.chkAbout = column.Tab("About", "info", nameof(OnChkAbout));
        s.chkTips = column.Tab("Tips", "star", nameof(OnChkTips));
        s.chkFAQ = column.Tab("Questions", "mail", nameof(OnChkFAQ));
        // A bare group, as its topics bring cards of their own. It has no Box to stretch, which is
        // why Fit handles it apart from the other three.
        s.goHelp = at.Group("Help page").At(PageLeft, PageTop);
        s.goHelp.Scrolling(PageWidth, PageHeight, edge: Gap);
        s.LayOutAbout(s.goAbout = Page("About page"));
        s.goTips = Page("Tips page");
        s.goFAQ = Page("Questions page");

        Node Page(string name)
        {
            var card = at.Card(PageWidth, PageHeight).At(PageLeft, PageTop);
            card.Name = name;
            // The column is found again by this name, through FindDeep, whenever a page is filled.
            card.Scrolling(PageWidth, PageHeight).Column(20, name: Texts).At(Padding, 24);
            return card;
        }
    }

    /// <summary>How much of a page is seen: a higher window has room for more, and for larger letters.</summary>
    private static float SeenHeight => PageHeight + 2 * HighWindow.Room;
    /// <summary>
    /// The step lies strictly above 300: at a Room of 300 a size of 18 stays 18, above it becomes
    /// 25.2.
    /// </summary>
    private static float Letters => HighWindow.Room > 300 ? 1.4f : 1;

    /// <summary>The window has another height.</summary>
    private void Fit()
    {
        // Update compares this with HighWindow.Room to notice a change, and LayOutHelp chooses its
        // columns by it.
        room = HighWindow.Room;
        See(goHelp);
        foreach (var card in (ReadOnlySpan<Node>)[goAbout, goTips, goFAQ])
        {
            card.Need<Box>().Height = SeenHeight;
            See(card);
        }

        static void See(Node page)
        {
            var window = page.Find("Scrolling")!.Need<Panel>();
            var (c, edge) = (window.Clip!.Value, window.Clip.Value.Top);
            // The top edge stays and the bottom moves. With an edge of 16 and a SeenHeight of 776
            // the clip runs from -792 up to 16; as the top comes out the same, repeated calls do
            // not add up.
            window.Clip = new Rect(c.X, -SeenHeight - edge, c.Width, SeenHeight + 2 * edge);
        }
    }

    /// <summary>
    /// Three large ones say how a kick works, smaller ones what else there is to see. Where there is room below, all are large. The page
    /// has to be shown: hidden words have no height.
    /// </summary>
    private void LayOutHelp()
    {
        var page = goHelp.Find("Scrolling")!.Find("Content")!;
        // The array is a copy, so that destroying children does not disturb the walk through them.
        foreach (var old in page.Children.ToArray()) old.DestroyNow();
        pictures.Clear();
        HelpTopic[] kick = [HelpTopic.Ring, HelpTopic.Star, HelpTopic.Chance], others = [.. HelpTopic.All.Except(kick)];
        int columns = room > 400 ? 2 : 3;
        float y = 0;
        // Up to 150 the kick topics share one row and the others a second, smaller one. Above 150
        // all are large in rows of three, and above 400 in rows of two, where the third kick topic
        // shares its row with another.
        if (room > 150) foreach (var row in kick.Concat(others).Chunk(columns)) Row(row, columns, 24);
        else
        {
            Row(kick, kick.Length, 24);
            Row(others, others.Length, 20);
        }
        btnVideos = page.Main("Watch the videos", "video", nameof(OnBtnVideos), h: 72, size: 22).At(0, y + 8);
        btnVideos.Node.SetActive(AppSettingsService.GetStringVal_PS("Videos.Tutorials", "", false).Length > 0);

        // Cards of a row are as high as the longest words among them, in whatever language.
        void Row(HelpTopic[] topics, int columns, float size)
        {
            // Three columns give (960 - 32) / 3, about 309 each. The scale fits the picture into
            // that width less 10 on either side.
            float w = (PageWidth - Gap * (columns - 1)) / columns, scale = (w - 20) / HelpPicture.Width, h = 0;
            // ToArray matters: Card builds nodes and adds to pictures, so a lazy query would build
            // the whole row again in each loop below.
            var cards = topics.Select((topic, i) => Card(topic, w, scale, size).At(i * (w + Gap), y)).ToArray();
            foreach (var card in cards)
            {
                var words = card.Find("Words")!;
                words.Need<Table>().RepositionIfChanged();
                // The table has to be brought up to date before its size is read. LocalPosition.Y
                // is negative below the card's top, so subtracting it adds the space above: words
                // 90 high that start 200 down need 90 + 200 + 14 = 304.
                h = Math.Max(h, MathF.Ceiling(words.Need<Table>().ContentSize.Y - words.LocalPosition.Y + 14));
            }
            foreach (var card in cards) card.Need<Box>().Height = h;
            y += h + Gap;
        }

        Node Card(HelpTopic topic, float w, float scale, float size)
        {
            // IndexOf gives -1 for a topic outside kick, so those get 0 and show no number, while
            // the kick topics count from 1 to 3 even when rows are split differently.
            int number = Array.IndexOf(kick, topic) + 1;
            // The height of 300 is provisional; Row replaces it once the words are measured.
            var card = page.Card(w, 300);
            var window = card.Group("Picture").At(10, 10);
            window.LocalScale = new Vector3(scale, scale, 1);
            window.Add<Panel>(static p => p.Clip = new Rect(0, -HelpPicture.Height, HelpPicture.Width, HelpPicture.Height));
            pictures.Add(Resources.Instantiate(topic.Picture, window)!.Need<HelpPicture>());
            float top = 24 + HelpPicture.Height * scale, left = number > 0 ? 58 : 16;
            if (number > 0) card.Number(LocNum(number), 50).At(16, top);
            var words = card.Column(4, name: "Words").At(left, top);
            var title = words.Heading(topic.Title, size);
            (title.Overflow, title.Width) = (Overflow.Shrink, w - left - 12);
            words.Text(topic.Text, size > 20 ? 18 : 17, width: w - left - 12);
            return card;
        }
    }

    private void LayOutAbout(Node card)
    {
        var texts = card.FindDeep(Texts)!;
        var rows = texts.Column(0, name: "Rows");
        lblVersion = Value(rows.ListRow("Version", "info", Inside));
        lblWWW = Value((btnWWW = rows.LinkRow("Web site", "globe", nameof(OnLblWWW), Inside)).Node);
        btnEmail = rows.LinkRow("Feedback", "mail", nameof(OnLblEmail), Inside);
        lblPlayerId = Value((btnPlayerId = rows.LinkRow("PlayerId", "key", nameof(OnLblPlayerID), Inside)).Node);
        // Taps on this line are counted in OnBtnCopyright and lead to the diagnostics.
        lblAbout = Line().Text("", 18, Face.Bold).At(18, 0);
        lblAbout.Clickable(nameof(OnBtnCopyright)).Named("Notice line");
        lblNotices = Line().Text("", 17, color: Palette.Slate, width: Inside - 36).At(18, 0);

        // As wide as the rows, so that its words begin below theirs.
        Node Line()
        {
            var line = texts.Group("Line");
            line.Fill(Inside, 1, Palette.Chalk);
            return line;
        }

        static Label Value(Node row)
        {
            var value = row.End().Text("", 18, Face.Bold);
            // Moved to the front, before whatever the row's end already holds.
            value.Node.SiblingIndex = 0;
            return value;
        }
    }

    private void PopulateAbout()
    {
        btnWWW.Node.SetActive(UtilExt.GetHomePageURL().Length > 0);
        btnEmail.Node.SetActive(UtilExt.HasSupportAddress);
        btnPlayerId.Node.SetActive(Online.IsThere && PlayerProgressService.GetCachedIdentityId().Length > 0);
        var address = UtilExt.GetHomePageURL();
        // Cuts off the scheme: with "//" at index 6 the text starts at 8. Without it the address
        // is shown whole, and an empty one stays empty.
        lblWWW.Text = address[(address.IndexOf("//", StringComparison.Ordinal) is >= 0 and int i ? i + 2 : 0)..];
        lblPlayerId.Text = PlayerProgressService.GetCachedIdentityId();
        lblAbout.Text = Util.FormatUI(Loc("abtCopyright"), LocNum(Time.UtcNow.Year));
        // The first of the two that is not empty is shown; if both are empty the bracket is left
        // out.
        var data = AppSettingsService.appSettingsABNv.Length > 0 ? AppSettingsService.appSettingsABNv : AppSettingsService.cachedMetaTime;
        lblVersion.Text = Util.GetVersion() + (data.Length > 0 ? $" (data: {data})" : "");
        lblNotices.Text = Resources.Load<string>("Notices") ?? "";
        (lblAbout.Size, lblNotices.Size) = (18 * Letters, 17 * Letters);
    }

    /// <summary>Numbered, each with its heading if it has one.</summary>
    private static void ShowTexts(Node card, IEnumerable<(string Heading, string Text)> texts)
    {
        var column = card.FindDeep(Texts)!;
        foreach (var old in column.Children.ToArray()) old.DestroyNow();
        int n = 0;
        foreach (var (heading, text) in texts)
        {
            var entry = column.Group("Entry");
            // All as wide, however long the words.
            entry.Fill(Inside, 1, Palette.Chalk);
            // Without a heading the entry begins with the smaller text, so the number stands 3
            // higher.
            entry.Number(LocNum(++n), 30 * Letters, Palette.Blue).At(0, heading.Length > 0 ? 0 : -3);
            var words = entry.Column(4 * Letters, name: "Words").At(56 * Letters, 0);
            // Fill has already put both strings through Loc, so they are set with Raw and not
            // passed as keys.
            if (heading.Length > 0) Wrapped(words.Heading("", 21 * Letters)).Raw(heading);
            Wrapped(words.Text("", 19 * Letters)).Raw(text);
        }

        // The number's column takes 56 of the 904, which leaves 848 for words; with large letters
        // it takes 78.4 and leaves 825.6.
        static Label Wrapped(Label label)
        {
            (label.Overflow, label.Width) = (Overflow.Wrap, Inside - 56 * Letters);
            return label;
        }
    }
}
