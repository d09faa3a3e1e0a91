/*
 * Builds the leaderboard screen: tabs for lists and modes, and one card that holds the head, the
 * list, the notice and the guest strip. Layout calls the LayOut methods on that card, and they
 * keep in fields what has to change later. Rows work differently: LayOutRow builds the nodes of
 * one row and returns the function that fills them, so the same nodes can take other data. That
 * function therefore has to set whatever varies, also back to hidden or empty.
 */
namespace DuridaRuvir;

public sealed partial class UILeaderboards
{
    /// <summary>
    /// ListHeight comes to 528 - 52 - 10 = 466, a little under nine rows of 53.
    /// </summary>
    private const float Width = 968, Height = 528, HeadHeight = 52, RowHeight = 53, GuestHeight = 88,
        ListHeight = Height - HeadHeight - 10, Edge = 22;

    /// <summary>
    /// The order here is the order on screen. A null icon marks the tab that gets a flag instead;
    /// Layout keeps just one such label and flag, so a second null would replace the first.
    /// </summary>
    private static readonly (eLeaderboardType Type, string? Icon)[] Tabs =
    [
        (eLeaderboardType.CurrWeek, "calendar"), (eLeaderboardType.PrevWeek, "prev"), (eLeaderboardType.Global, "globe"),
        (eLeaderboardType.Country, null), (eLeaderboardType.Friends, "friends"), (eLeaderboardType.Private, "key"),
    ];

    private readonly Dictionary<eLeaderboardType, TabFace> tabs = [];
    private ModeTabs modeTabs = null!;
    private Button btnRefresh = null!;
    private Sprite texCountry = null!;
    private Label lblCountry = null!;

    private Label lblMode = null!, lblType = null!, lblTimeLeft = null!, lblChangeCost = null!;
    private Node goInvite = null!, goTimeLeft = null!, goCountryChange = null!, goHistoricalStandings = null!;
    private ItemList<Row> list = null!;

    private Box card = null!;
    private Node goNotice = null!, goGuest = null!;
    private Sprite sprNotice = null!;
    private Label lblNotice = null!;
    private Button btnNoticeRefresh = null!, btnNoticeSignIn = null!;
    private Sprite texGuest = null!;
    private Label lblGuestRank = null!, lblGuestScore = null!, lblGuestReward = null!;
    private Node goGuestReward = null!;

    [Scene("Leaderboards")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UILeaderboards>("Leaderboards");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Leaderboards", nameof(OnBtnBack));
        s.btnRefresh = at.Row(0, Pivot.TopRight, "Refresh").At(1240, 28).Side("LBRefresh", "refresh", nameof(OnBtnRefresh), 52);
        s.modeTabs = ModeTabs.Build(at, nameof(OnChkGM), w: Width).At(272, 100);

        var column = at.Column(10, name: "Lists").At(40, 100);
        foreach (var (type, icon) in Tabs)
        {
            var tab = s.tabs[type] = column.Tab("LB_" + type, icon, nameof(OnChkLeaderboard));
            // The tabs share one handler, and the type in UserData tells them apart.
            tab.Button.UserData = type;
            if (icon is not null) continue;
            s.lblCountry = tab.Button.Content().GetBelow<Label>()!;
            s.texCountry = tab.Button.Content().Flag("", 27);
            // The flag is added after the words, then moved in front of them.
            s.texCountry.Node.SiblingIndex = 0;
        }

        var card = at.Card(Width, Height).At(272, 160);
        s.card = card.Need<Box>();
        s.LayOutHead(card);
        s.list = card.List<Row>(Width, ListHeight, RowHeight, s.LayOutRow).At(0, HeadHeight);
        s.nativeAds.Add(NativeAdView.AtFoot(s.list, "Leaderboards", Width));
        s.LayOutNotice(card);
        s.LayOutGuest(card);
        s.LayOutPrivate(card);
    }

    private void LayOutHead(Node card)
    {
        var title = card.Row(10, Pivot.Left, "Title").At(Edge, 26);
        lblMode = title.Heading("", 18);
        lblType = title.Text("", 18, color: Palette.Slate);
        card.Line(Width, 2, Palette.Mist).At(0, HeadHeight - 2);

        var end = card.Row(16, Pivot.Right, "End").At(Width - Edge, 24);
        goTimeLeft = end.Row(10, name: "Time left");
        goTimeLeft.Icon("clock", 22);
        lblTimeLeft = goTimeLeft.Text("", 18, Face.Bold);
        goCountryChange = end.Small("Change Country", null, nameof(OnBtnCountryChange), kind: ButtonKind.Mist).Node;
        // The price goes into the button's own content, so it appears and disappears with
        // goCountryChange.
        var cost = goCountryChange.Need<Button>().Content();
        cost.Icon("diamond", 20);
        lblChangeCost = cost.Heading("", 17);
        var invite = end.Small("LBInviteFBFriends", "mail", nameof(OnBtnInvite), kind: ButtonKind.Mist);
        goInvite = invite.Node;
        invite.Node.Need<ButtonFace>().OnlyNamesPrice = true; // it gives them
        invite.Content().Heading("+" + LocNum(MenuRewards.InviteDiamonds), 17);
        invite.Content().Icon("diamond", 20);
        goHistoricalStandings = end.Small("LBEarlier", "next", nameof(OnBtnHistoricalStandings), kind: ButtonKind.Mist).Node;
    }

    private Action<Row, int> LayOutRow(Node at)
    {
        var ground = at.Fill(Width, RowHeight, Palette.Chalk).Need<Box>();
        var rank = at.Number("", 23).At(Edge, 15);
        var flag = at.Flag("", 33).At(68, 15.5f);
        flag.Clickable(nameof(OnBtnFlag));
        var picture = at.Photo(34, 34, radius: 6).At(67, 9.5f);
        var name = at.Heading("", 20).At(115, 13);
        name.Overflow = Overflow.Clip;
        var level = at.Text("", 17, color: Palette.Slate).At(305, 15);
        var phone = at.Icon("phone", 20, Palette.Slate).At(279, 16.5f);
        // Note and level start at the same point, so a Row should fill only one of them.
        var note = at.Text("", 17).At(305, 15);
        // These are slots from left to right, 56 apart, and not first, second and third place; the
        // filling function decides which place a slot shows.
        var medals = new (Node At, Box Disc, Label Place, Label Count)[3];
        for (int i = 0; i < 3; i++)
        {
            var medal = at.Group("Medal").At(409 + 56 * i, 14.5f);
            var disc = medal.Fill(24, 24, Palette.Chalk, 12).Need<Box>();
            medals[i] = (medal, disc, disc.Node.Heading("", 17).Aligned(TextAlign.Center, 24).At(0, 0.5f),
                medal.Text("", 17, Face.Bold).At(29, 1));
        }
        // Pinned at its right end, so longer text grows to the left, away from the score.
        var second = at.Row(6, Pivot.Right, "Second").At(834, 26.5f);
        var icon = second.Icon("head", 20, Palette.Slate);
        var more = second.Text("", 17, Face.Bold, Palette.Slate);
        var score = at.Number("", 25).Aligned(TextAlign.Right).Named("Score").At(Width - Edge, 14);
        var remove = at.Icon("cross", 26, Palette.Red).Clickable(nameof(OnBtnPrivateLBRemove)).At(660, 13.5f);
        remove.Margin = 10;
        // It shares its place with the cross, so a Row should allow removing or challenging, not
        // both.
        var challenge = at.Icon("share", 26, Palette.Blue).Clickable(nameof(OnBtnPoke)).At(660, 13.5f);
        challenge.Margin = 10;
        return (row, i) =>
        {
            // The player's own row has its own colour whatever its index; the others alternate.
            ground.Color = row.Own ? Palette.Sun : i % 2 == 0 ? Palette.Chalk : Palette.Zebra;
            (rank.Text, name.Text, score.Text, level.Text, note.Text) = (row.Rank, row.Name, row.Score, row.Level, row.Note);
            // A name starts at 115. With a level it ends at 301, just before the level at 305;
            // without one it may run to 655, just before the icons at 660.
            name.Width = row.Level.Length > 0 ? 186 : 540;
            (flag.Name, picture.Texture) = (row.Flag, row.Picture);
            // Flag and picture overlap, so exactly one is shown: the flag when there is no
            // picture.
            flag.Node.SetActive(row.Picture is null);
            picture.Node.SetActive(row.Picture is not null);
            // m counts slots and next counts places. With Medals "", "2", "1" the first slot skips
            // to second place and shows 2, the second slot shows third place with 1, and the last
            // is hidden because next has reached 3.
            for (int m = 0, next = 0; m < 3; m++)
            {
                // Those that were won stand side by side.
                while (next < 3 && row.Medals[next].Length == 0) next++;
                medals[m].At.SetActive(next < 3);
                if (next == 3) continue;
                medals[m].Disc.Color = MedalColors[next];
                medals[m].Place.SetNumber(next + 1);
                medals[m].Place.Color = next == 2 ? Palette.Chalk : Palette.Ink;
                // Moves next on, so it has to stay behind the lines that take colour and number
                // from it.
                medals[m].Count.Text = row.Medals[next++];
            }
            second.SetActive(row.Second.Length > 0);
            (icon.Name, more.Text) = (row.SecondIcon, row.Second);
            icon.Color = more.Color = row.Own ? Palette.Ink : Palette.Slate;
            level.Color = phone.Color = icon.Color;
            // A note suppresses the phone sign.
            bool fromPhone = row.Line.IsFromPhone && row.Note.Length == 0;
            phone.Node.SetActive(fromPhone);
            // Has to follow the general width above, which it overrides: 115 + 158 = 273 ends
            // before the phone at 279.
            if (fromPhone) name.Width = 158;
            remove.Node.SetActive(row.CanBeRemoved);
            challenge.Node.SetActive(row.CanBeChallenged);
        };
    }

    /// <summary>In place of a list: what is missing, and what helps.</summary>
    private void LayOutNotice(Node card)
    {
        // Starts below the head, so the heights inside count from there.
        goNotice = card.Group("Notice").At(0, HeadHeight);
        sprNotice = goNotice.Icon("globe", 72, Palette.Slate).At(Width / 2 - 36, 104);
        lblNotice = goNotice.Heading("", 24).Aligned(TextAlign.Center, 700).At(Width / 2 - 350, 196);
        lblNotice.Overflow = Overflow.Wrap;
        btnNoticeRefresh = goNotice.Main("LBRefresh", "refresh", nameof(OnBtnRefresh), 240, 64, 22).At(Width / 2 - 120, 284);
        // Stands exactly where the refresh button does, so only one of the two may be shown at a
        // time.
        btnNoticeSignIn = goNotice.Main("SignIn", null, nameof(OnBtnSignIn), 240, 64, 22).At(Width / 2 - 120, 284);
    }

    /// <summary>Whoever has not signed in stands below the list, with what it takes to get into it.</summary>
    private void LayOutGuest(Node card)
    {
        // The strip covers 440 to 528 of the card, while a list of full height reaches 518, so the
        // two overlap by 78.
        goGuest = card.Fill(Width, GuestHeight, Palette.Sun, 14, "Guest").At(0, Height - GuestHeight);
        // This plain fill covers all but the lowest 14, which squares the upper corners and leaves
        // the lower ones round.
        goGuest.Fill(Width, GuestHeight - 14, Palette.Sun);
        goGuest.Line(Width, 3, Palette.Ink).At(0, -3);
        lblGuestRank = goGuest.Number("", 23).At(Edge, 32);
        texGuest = goGuest.Flag("", 45).At(68, 29);
        goGuest.Heading("Me", 22).At(127, 16);
        goGuest.Text("LBSubmitOnLogin", 18).At(127, 46);
        var signIn = goGuest.Row(0, Pivot.Right, "Sign in").At(832, 42)
            .Button(ButtonKind.Plate, "SignIn", null, nameof(OnBtnSignIn), h: 56, padLeft: 20, padRight: 20);
        // A row of its own, so the reward can be hidden while the button stays.
        goGuestReward = signIn.Content().Row(5, name: "Reward");
        lblGuestReward = goGuestReward.Heading("", 20);
        goGuestReward.Icon("diamond", 24);
        // Aligned to the right edge at 946, so a long score grows towards the button, whose right
        // end is at 832.
        lblGuestScore = goGuest.Number("", 40).Aligned(TextAlign.Right).At(Width - Edge, 24);
    }
}
