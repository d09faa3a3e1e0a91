namespace DuridaRuvir;

public sealed partial class UIInfo
{
    private const float PageLeft = 280, PageTop = 112, PageWidth = 960, PageHeight = 576, Gap = 16, Padding = 28,
        Inside = PageWidth - 2 * Padding;
    private const string Texts = "Texts";

    private TabFace chkHelp = null!, chkAbout = null!, chkTips = null!, chkFAQ = null!;
    private Node goHelp = null!, goAbout = null!, goTips = null!, goFAQ = null!;
    private Button btnVideos = null!, btnWWW = null!, btnEmail = null!, btnPlayerId = null!;
    private Label lblAbout = null!, lblWWW = null!, lblVersion = null!, lblPlayerId = null!, lblNotices = null!;
    private readonly List<HelpPicture> pictures = [];
    private readonly List<List<(Box Card, Node Words)>> helpRows = [];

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
        s.LayOutHelp(at);
        s.LayOutAbout(s.goAbout = Page("About page"));
        s.goTips = Page("Tips page");
        s.goFAQ = Page("Questions page");

        Node Page(string name)
        {
            var card = at.Card(PageWidth, PageHeight).At(PageLeft, PageTop);
            card.Name = name;
            card.Scrolling(PageWidth, PageHeight).Column(20, name: Texts).At(Padding, 24);
            return card;
        }
    }

    /// <summary>Three large ones say how a kick works, smaller ones what else there is to see.</summary>
    private void LayOutHelp(Node at)
    {
        goHelp = at.Group("Help page").At(PageLeft, PageTop);
        var page = goHelp.Scrolling(PageWidth, PageHeight, edge: Gap);
        HelpTopic[] large = [HelpTopic.Ring, HelpTopic.Star, HelpTopic.Chance];
        Row(large, 24, numbered: true);
        Row([.. HelpTopic.All.Except(large)], 20, numbered: false);
        btnVideos = page.Main("Watch the videos", "video", nameof(OnBtnVideos), h: 72, size: 22);

        void Row(HelpTopic[] topics, float size, bool numbered)
        {
            List<(Box, Node)> row = [];
            helpRows.Add(row);
            float w = (PageWidth - Gap * (topics.Length - 1)) / topics.Length, scale = (w - 20) / HelpPicture.Width;
            for (int i = 0; i < topics.Length; i++)
            {
                var card = page.Card(w, 300).At(i * (w + Gap), 0);
                var window = card.Group("Picture").At(10, 10);
                window.LocalScale = new Vector3(scale, scale, 1);
                window.Add<Panel>(static p => p.Clip = new Rect(0, -HelpPicture.Height, HelpPicture.Width, HelpPicture.Height));
                pictures.Add(Resources.Instantiate(topics[i].Picture, window)!.Need<HelpPicture>());
                float top = 24 + HelpPicture.Height * scale, left = numbered ? 58 : 16;
                if (numbered) card.Number(LocNum(i + 1), 50).At(16, top);
                var words = card.Column(4, name: "Words").At(left, top);
                var title = words.Heading(topics[i].Title, size);
                (title.Overflow, title.Width) = (Overflow.Shrink, w - left - 12);
                words.Text(topics[i].Text, numbered ? 18 : 17, width: w - left - 12);
                row.Add((card.Need<Box>(), words));
            }
        }
    }

    /// <summary>Cards of a row are as high as the longest words among them, in whatever language.</summary>
    private void FitHelp()
    {
        float y = 0;
        foreach (var row in helpRows)
        {
            float h = 0;
            foreach (var (_, words) in row)
            {
                words.Need<Table>().RepositionIfChanged();
                h = Math.Max(h, words.Need<Table>().ContentSize.Y - words.LocalPosition.Y + 14);
            }
            foreach (var (card, _) in row)
            {
                card.Height = MathF.Ceiling(h);
                card.Node.LocalPosition = card.Node.LocalPosition with { Y = -y };
            }
            y += MathF.Ceiling(h) + Gap;
        }
        btnVideos.At(0, y + 8);
    }

    private void LayOutAbout(Node card)
    {
        var texts = card.FindDeep(Texts)!;
        var rows = texts.Column(0, name: "Rows");
        lblVersion = Value(rows.ListRow("Version", "info", Inside));
        lblWWW = Value((btnWWW = rows.LinkRow("Web site", "globe", nameof(OnLblWWW), Inside)).Node);
        btnEmail = rows.LinkRow("Feedback", "mail", nameof(OnLblEmail), Inside);
        lblPlayerId = Value((btnPlayerId = rows.LinkRow("PlayerId", "key", nameof(OnLblPlayerID), Inside)).Node);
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
        lblWWW.Text = address[(address.IndexOf("//", StringComparison.Ordinal) is >= 0 and int i ? i + 2 : 0)..];
        lblPlayerId.Text = PlayerProgressService.GetCachedIdentityId();
        lblAbout.Text = Util.FormatUI(Loc("abtCopyright"), LocNum(Time.UtcNow.Year));
        var data = AppSettingsService.appSettingsABNv.Length > 0 ? AppSettingsService.appSettingsABNv : AppSettingsService.cachedMetaTime;
        lblVersion.Text = Util.GetVersion() + (data.Length > 0 ? $" (data: {data})" : "");
        lblNotices.Text = Resources.Load<string>("Notices") ?? "";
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
            entry.Number(LocNum(++n), 30, Palette.Blue).At(0, heading.Length > 0 ? 0 : -3);
            var words = entry.Column(2, name: "Words").At(56, 0);
            if (heading.Length > 0) Wrapped(words.Heading("", 21)).Raw(heading);
            Wrapped(words.Text("", 19)).Raw(text);
        }

        static Label Wrapped(Label label)
        {
            (label.Overflow, label.Width) = (Overflow.Wrap, Inside - 56);
            return label;
        }
    }
}
