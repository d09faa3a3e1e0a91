/*
 * Draws a goal with posts, bar and net, and fills it from the ground up to show a success rate.
 * Build splits the inside into one part per name, or a single part without names, and keeps the
 * changing pieces of each in a list. The pages then call Show for each part on every step of their
 * count-up, passing the whole figures and how much of them to show.
 */
namespace DuridaRuvir;

/// <summary>A goal, or the thirds of one, each as full as the share of kicks that were good there.</summary>
public sealed class StatsGoal : Component
{
    private const float Post = 16, Gap = 8;

    private sealed record Third(Box Filled, Label Percent, Label Count, Label Name);

    private readonly List<Third> thirds = [];
    /// <summary>
    /// Inner height below the bar, which is what a full part reaches.
    /// </summary>
    private float height;

    /// <param name="names">One for each part; a single one needs none.</param>
    public static StatsGoal Build(Node at, float w, float h, params string[] names) => at.Add("Goal").Add<StatsGoal>(g =>
    {
        var n = g.Node;
        g.height = h - Post;
        n.Fill(w - 2 * Post, h - Post, Palette.Ink.WithAlpha(0.45f)).At(Post, Post);
        int parts = Math.Max(1, names.Length);
        // Gaps lie only between parts: 810 wide with three names gives (810 - 32 - 16) / 3 = 254
        // each.
        float wide = (w - 2 * Post - Gap * (parts - 1)) / parts;
        for (int i = 0; i < parts; i++) n.Fill(wide, 1, Palette.Blue, name: "Filled").At(Post + i * (wide + Gap), h).SetActive(false);
        n.Add("Net").Add<NetLines>(l => (l.Pivot, l.Width, l.Height, l.ClickThrough) = (Pivot.TopLeft, w - 2 * Post, h - Post, true))
            .At(Post, Post);
        n.Fill(w, Post, Palette.Chalk, Post / 2, "Bar");
        foreach (float x in (ReadOnlySpan<float>)[0, w - Post]) n.Fill(Post, h - Post / 2, Palette.Chalk, name: "Post").At(x, Post / 2);

        float middle = Post + (h - Post) * 0.44f;
        for (int i = 0; i < parts; i++)
        {
            var words = n.Group("Words").At(Post + i * (wide + Gap), middle);
            var percent = words.Group("Percent").Number("", 54, Palette.Chalk).Aligned(TextAlign.Center, wide);
            var name = words.Heading(names.Length > i ? names[i] : "", 20, Palette.Chalk).Aligned(TextAlign.Center, wide).At(0, 64);
            var count = words.Text("", 18, color: Palette.Chalk).Aligned(TextAlign.Center, wide).At(0, 94);
            // The boxes are found again by name and order, so no other child of this node may be
            // called "Filled".
            g.thirds.Add(new Third(n.Children.Where(static c => c.Name == "Filled").ElementAt(i).Need<Box>(), percent, count, name));
        }
    });

    /// <param name="part">How much of it is there yet.</param>
    public void Show(int i, int good, int all, float part)
    {
        var (filled, percent, count, _) = thirds[i];
        float share = all > 0 ? (float)good / all * part : 0;
        filled.Height = MathF.Round(height * share);
        // Y runs downwards as negative values, so the upper edge has to move as the box grows, or
        // it would not stand on the ground. With a height of 324, 81 of 108 fills 243, the edge is
        // at -97 and the foot stays at -340.
        filled.Node.LocalPosition = filled.Node.LocalPosition with { Y = -(height + Post - filled.Height) };
        filled.Node.SetActive(filled.Height > 0);
        percent.Node.SetActive(good > 0);
        percent.Text = StatsPage.OneDecimal(StatsPage.Percent(good, all) * part) + "%";
        // A single part leaves its count out; StatsTotal and the shoot-out page give it in the
        // StatsHead above.
        count.Node.SetActive(all > 0 && thirds.Count > 1);
        count.Text = Util.FormatUI(Words.Loc("nOfMax"), CurrencyBar.Written(good), CurrencyBar.Written(all));
    }
}
