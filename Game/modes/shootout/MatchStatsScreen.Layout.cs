/*
 * Lays out the match stats as two mirrored halves around a shared column of headings, and fills a
 * half from one side's totals. Layout places the headings and Team its numbers and icon rows, both
 * by fixed heights: the thirds start at 300 and 550 and lie 54 apart. Moving one means moving the
 * other. Team.Show can run again with other figures, since it overwrites the texts and reuses the
 * icons.
 */
namespace DuridaRuvir;

public sealed partial class MatchStatsScreen
{
    private Team left = null!, right = null!;

    [Scene("MatchStatsScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<MatchStatsScreen>("MatchStatsScreen");
        // The match below is full of numbers too.
        at.Veil(0.97f);
        at.Dim();
        at.Header("Match stats", nameof(OnBtnBack));
        s.btnBack = at.Find("Back")!.Need<Button>();
        Middle("Goals", 240, 34, true);
        Middle("Saves", 490, 34, true);
        foreach (float top in (ReadOnlySpan<float>)[300, 550])
        {
            Middle("Left", top, 19, false);
            Middle("Centre", top + 54, 19, false);
            Middle("Right", top + 108, 19, false);
        }
        at.Line(1000, 2).At(140, 470);
        s.left = new Team(at.Group("Left side"), leftSide: true);
        s.right = new Team(at.Group("Right side"), leftSide: false);

        // Starting at 540 with a width of 200, each heading is centred on 640, the axis the halves
        // mirror.
        void Middle(string text, float y, float size, bool word) =>
            (word ? at.Word(text, size, width: 200) : at.Heading(text, size)).Aligned(TextAlign.Center, 200).At(540, y + 12);
    }

    /// <summary>One side's half; balls and gloves grow from the middle.</summary>
    private sealed class Team
    {
        private readonly Sprite flag;
        private readonly Label name, total, goals, saves;
        /// <summary>
        /// Six entries whose order matters: the constructor adds three rows for goals, then three
        /// for saves, and Show tells them apart by index alone.
        /// </summary>
        private readonly List<(Label Number, Node Signs, string Icon)> thirds = [];

        public Team(Node at, bool leftSide)
        {
            // Both columns stand 132 from the axis at 640.
            float middle = leftSide ? 508 : 772;
            total = at.Number("", 104).Aligned(TextAlign.Center, 140).At(leftSide ? 464 : 676, 104);
            flag = at.Flag("US", 120).At(leftSide ? 324 : 836, 118);
            name = at.Heading("", 28).Aligned(leftSide ? TextAlign.Right : TextAlign.Left, 260).At(leftSide ? 44 : 976, 138);
            goals = Number(46, 240);
            for (int i = 0; i < 3; i++) Third("ball", 300 + 54 * i);
            saves = Number(46, 490);
            for (int i = 0; i < 3; i++) Third("glove", 550 + 54 * i);

            Label Number(float size, float y) =>
                at.Number("", size).Aligned(TextAlign.Center, 64).At(middle - 32, y + (size > 40 ? 4 : 5));
            // The row is pinned at its inner end, 178 from the axis, so added icons extend it
            // outwards on either side.
            void Third(string icon, float y) =>
                thirds.Add((Number(40, y), at.Row(12, leftSide ? Pivot.Right : Pivot.Left, icon).At(leftSide ? 462 : 818, y + 25), icon));
        }

        public void Show(string country, TeamShootoutStats side)
        {
            flag.Name = "flag/" + country;
            name.textLoc = Loc(WorldCupModeConfig.Get().cpn.GetCountryName(country), true, false);
            total.Text = goals.Text = LocNum(side.GetTotalGoals());
            saves.Text = LocNum(side.GetTotalSaves());
            for (int i = 0; i < thirds.Count; i++)
            {
                // Index 4, for example, is region 1 in the second group, so it shows saves.
                var gr = (GoalRegion)(i % 3);
                int n = i < 3 ? side.GetTotalGoals(gr) : side.GetTotalSaves(gr);
                var (number, signs, icon) = thirds[i];
                number.Text = LocNum(n);
                // A zero is dimmed, so the thirds where something happened stand out.
                number.Color = n > 0 ? Palette.Chalk : Color.Rgb(0x7D89DA);
                // As many as there is room for; the number says the rest.
                while (signs.ChildCount < Math.Min(n, 7)) signs.Icon(icon, 38, Palette.Chalk);
                // Icons are added but not removed, so surplus ones are hidden: after 5, a count of
                // 2 leaves three inactive. A count of 9 shows 7.
                for (int k = 0; k < signs.ChildCount; k++) signs.Child(k).SetActive(k < n);
            }
        }
    }
}
