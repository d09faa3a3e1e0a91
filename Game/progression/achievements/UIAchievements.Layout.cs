/*
 * Lays out the achievements screen: a wallet plate, tabs for the modes, and a list of cards in two
 * columns. LayOutCard builds the nodes of a card once and returns a function that fills them from
 * an Item, so one card can show different items in turn. The fill function must therefore set
 * everything that varies, as nothing is reset in between.
 */
namespace DuridaRuvir;

public sealed partial class UIAchievements
{
    private const float CardWidth = 592, CardHeight = 160, Gap = 16;

    private ModeTabs tabs = null!;
    private CurrencyPlate plate = null!;
    private ItemList<Item> list = null!;
    private Node goFlying = null!;

    [Scene("Achievements")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIAchievements>("Achievements");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Achievements", nameof(OnBtnBack));
        s.plate = at.Row(0, Pivot.TopRight, "Wallet").At(1240, 28).Currency("diamond");

        s.tabs = ModeTabs.Build(at, nameof(OnChkGM), common: "Common").At(40, 100);
        // Two cards and one gap: 2 * 592 + 16 = 1200 wide.
        s.list = at.List<Item>(2 * CardWidth + Gap, 536, CardHeight, LayOutCard, columns: 2, gap: Gap, edge: Gap).At(40, 168);
        s.list.Grows = true;
        s.nativeAds.Add(NativeAdView.AtFoot(s.list, "Achievements", 2 * CardWidth + Gap));
        // Holds the diamonds on their way to the plate; it is added after the list.
        s.goFlying = at.Group("Flying");
    }

    private static Action<Item, int> LayOutCard(Node at)
    {
        var card = at.Card(CardWidth, CardHeight);
        var crest = Crest.Build(card).At(14, 14);
        var title = card.Heading("", 22).At(182, 30);
        var description = card.Text("", 18, color: Palette.Slate).At(182, 65);
        var bar = card.Bar(110, 12).At(182, 111);
        var progress = card.Text("", 18, Face.Bold).At(304, 105);
        // All end before the reward.
        foreach (var words in (ReadOnlySpan<Label>)[title, description, progress])
            (words.Overflow, words.Width) = (Overflow.Shrink, 444 - words.Node.LocalPosition.X);

        // Starts at x = 456, just past 444, where the texts end: a title at 182 gets a width of
        // 262, the progress at 304 gets 140.
        var collect = card.Button(ButtonKind.Blue, "", null, nameof(OnBtnCollectReward), 116, 88, radius: 10).Named("Collect").At(456, 36);
        var face = collect.Node.Need<ButtonFace>();
        (face.OnlyNamesPrice, face.Sound) = (true, "");
        var pays = collect.Surface().Row(8, Pivot.Center, "Pays").At(58, 30);
        pays.Icon("diamond", 28);
        var now = pays.Heading("", 24, Palette.Chalk);
        collect.Surface().Row(0, Pivot.Center, "Words").At(58, 64).Heading("Collect", 18, Palette.Chalk);

        // Shown in the button's place while the reward is still to be earned; same width, but flat
        // and without a press.
        var later = card.Fill(116, 60, Palette.Off, 10, "Later").At(456, 50);
        var willPay = later.Row(8, Pivot.Center, "Pays").At(58, 30);
        willPay.Icon("diamond", 28);
        var then = willPay.Heading("", 24, Palette.OffText);

        // Captures the nodes made above and writes an item into them.
        return (item, _) =>
        {
            crest.Show(item.Icon, item.Stars, item.Waits);
            // Show comes first, as it sizes and places the stars; Land then hides the newest
            // star's edge until it touches.
            if (item.Lands) crest.Land(item.Stars);
            // Cleared on the item itself, so the star does not fall again when the card is filled
            // a second time.
            item.Lands = false;
            (title.Text, description.Text, progress.Text) = (item.Title, item.Description, item.Progress);
            bar.Value = item.Part;
            now.Text = then.Text = item.Reward;
            bar.Node.SetActive(!item.Complete);
            progress.Node.SetActive(!item.Complete);
            // A card is in one of three states: waiting shows the button, unfinished shows the
            // flat reward, and complete shows neither, nor the bar and progress.
            later.SetActive(!item.Waits && !item.Complete);
            collect.Node.SetActive(item.Waits);
            // Only the first waiting reward leads and gets the sun colour; further ones stay blue.
            face.Become(item.Leads ? ButtonKind.Sun : ButtonKind.Blue);
        };
    }
}
