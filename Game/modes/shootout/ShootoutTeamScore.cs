/*
 * Draws one side's row on the score card and animates its slots. Build lays out the row once, then
 * UpdateUI fills it from the list of kicks and clears the rings; after that ShootoutScoreCard sets
 * the open slot through Mark and Ring, lets it Beat, and ends the kick with Land. Slots are
 * counted from 0 within the page shown, not within the match. The running total is kept here so
 * that Land can count up without the list.
 */
namespace DuridaRuvir;

/// <summary>One side's row of the score card: flag, nation, its last five kicks, and its goals.</summary>
public sealed class ShootoutTeamScore : Component
{
    /// <summary>Marks of a slot: the first three as everywhere, then the kick that comes, and one that is taken back.</summary>
    public const int Blank = 0, Scored = 1, Missed = 2, Now = 3, Back = 4;
    /// <summary>
    /// Has to agree with Slots in ShootoutScoreCard, which computes pages and slot numbers from its
    /// own constant and passes them in here.
    /// </summary>
    private const int Slots = 5;
    private const float Size = 30, SmallestLetters = 17;

    private Node light = null!;
    private Sprite flag = null!;
    private Label lblCC = null!, lblTotal = null!;
    private readonly List<DisplayOneOfN> score = [];
    private readonly List<Node> rings = [];
    private int total;
    /// <summary>
    /// What the row shows now, so that UpdateUI sets the flag and fits the name only when they
    /// change. shownName holds the name without a line break, as that is what is compared.
    /// </summary>
    private string country = "", shownName = "";

    public static ShootoutTeamScore Build(Node at, bool last)
    {
        var made = at.Add<ShootoutTeamScore>();
        made.light = at.Fill(425, 48, Palette.PlateHigh, 0, "Light");
        if (last) made.light.Need<Box>().Radius = 12;
        // The lower corners follow the card; the upper ones meet the row above.
        if (last) made.light.Fill(425, 24, Palette.PlateHigh, 0, "Upper");
        made.flag = at.Flag("US", 33).At(16, 13);
        made.lblCC = at.Heading("", 19, Palette.Chalk).At(59, 24);
        (made.lblCC.Pivot, made.lblCC.Overflow, made.lblCC.Width) = (Pivot.Left, Overflow.Shrink, 108);
        for (int i = 0; i < Slots; i++) made.LayOutSlot(at.Add("Slot" + i).At(188 + 40 * i, 24));
        made.lblTotal = at.Number("", 32, Palette.Chalk).Aligned(TextAlign.Right, 40).At(371, 8);
        made.lblTotal.Node.WillMove();
        return made;
    }

    /// <summary>
    /// The order in which discs join gos must follow the constants Blank to Back, because Mark
    /// passes the constant on as the index.
    /// </summary>
    private void LayOutSlot(Node at)
    {
        // Disc adds to whatever node "at" holds at the time of the call. Here that is still the
        // slot, so the ring stays outside Marks and does not grow with the beat.
        Disc(Size + 12, Color.Clear, 2, Palette.Fog, "Ring").SetActive(false);
        rings.Add(at.Find("Ring")!);
        var marks = at.Add("Marks");
        marks.Add<TweenScale>();
        var one = marks.Add<DisplayOneOfN>();
        // From here on Disc adds to Marks, the node that carries the tween and the choice of one
        // sign.
        at = marks;
        one.gos.Add(Disc(12, Palette.TrackDark, 0, default, "Blank"));
        one.gos.Add(Sign(Disc(Size, Palette.Chalk, 0, default, "Scored"), "tick", 20, Palette.Ink));
        one.gos.Add(Sign(Disc(Size, Color.Clear, 2.5f, Color.Rgb(0x7D89DA), "Missed"), "cross", 16, Color.Rgb(0xAEB9F2)));
        one.gos.Add(Sign(Disc(Size, Palette.Plate, 3, Palette.Chalk, "Now"), "ball", 20, Palette.Chalk));
        one.gos.Add(Sign(Disc(Size, Palette.Sun, 0, default, "Back"), "undo", 20, Palette.Ink));
        score.Add(one);

        Node Disc(float size, Color color, float border, Color borderColor, string name) => at.Add(name, n =>
            n.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) = (size, size, size / 2, color, border,
                borderColor)));

        static Node Sign(Node disc, string icon, float size, Color color)
        {
            disc.Icon(icon, size, color).At(-size / 2, -size / 2);
            return disc;
        }
    }

    public void UpdateUI(string countryCode, List<int> goals, int iShowStart, int iShowEnd, bool lit)
    {
        light.SetActive(lit);
        if (countryCode != country) flag.Name = "flag/" + (country = countryCode);
        var name = Loc(WorldCupModeConfig.Get().cpn.GetCountryName(countryCode), true, false);
        if (name != shownName) ShowName(name);
        lblTotal.Text = LocNum(total = goals.Sum());
        for (int i = 0; i < Slots; i++)
        {
            // On the second page iShowStart is 5 and iShowEnd 9: with seven kicks taken, slots 0
            // and 1 show goals[5] and goals[6], and the other three are blank. In a best of three
            // iShowEnd is 2 at first, so slots 3 and 4 are hidden.
            int k = iShowStart + i;
            score[i].Node.SetActive(k <= iShowEnd);
            Mark(i, k >= goals.Count ? Blank : goals[k] != 0 ? Scored : Missed);
            Ring(i, false);
        }
    }

    /// <summary>A long name takes two lines before its letters become too small.</summary>
    private void ShowName(string name)
    {
        (lblCC.Size, lblCC.LineHeight, lblCC.textLoc) = (19, 1.2f, shownName = name);
        // The label shrinks to fit its width of 108, so its printed height tells how far it had
        // to. At 17 * 1.2 = 20.4 or more the letters are still large enough for one line.
        if (lblCC.PrintedSize.Y >= SmallestLetters * lblCC.LineHeight) return;
        // Finds the space nearest the middle; of two equally near, the first wins. "Papua New
        // Guinea" has 16 letters and spaces at 5 and 9, so it breaks at 9 into "Papua New" and
        // "Guinea".
        int middle = Enumerable.Range(0, name.Length).Where(i => name[i] == ' ')
            .DefaultIfEmpty(-1).MinBy(i => Math.Abs(i - name.Length / 2));
        // A name without a space cannot be broken and stays on one shrunken line.
        if (middle < 0) return;
        (lblCC.Size, lblCC.LineHeight) = (SmallestLetters, 1.15f);
        lblCC.textLoc = $"{name.AsSpan(0, middle)}\n{name.AsSpan(middle + 1)}";
    }

    public void Mark(int slot, int mark) => score[slot].Show(mark);
    public void Ring(int slot, bool shown) => rings[slot].SetActive(shown);

    /// <summary>The result lands in its slot, and the goals count up.</summary>
    public void Land(int slot, bool goal)
    {
        Mark(slot, goal ? Scored : Missed);
        Grow(slot, 2.2f, 0.2f);
        if (!goal) return;
        // Adds to the total from the last UpdateUI, which sums the list afresh the next time and
        // replaces this count.
        lblTotal.Text = LocNum(++total);
        lblTotal.Bump(1.35f);
    }

    public void Beat(int slot) => Grow(slot, 1.17f, 0.4f);

    /// <summary>Comes back to its own size from a larger one.</summary>
    private void Grow(int slot, float from, float seconds)
    {
        // Sets the whole tween anew, since Land and Beat share it with different sizes and times.
        var tween = score[slot].Node.Need<TweenScale>();
        (tween.From, tween.To, tween.Duration, tween.Ease) = (new Vector3(from, from, 1), Vector3.One, seconds, Ease.OutCubic);
        tween.Restart();
    }
}
