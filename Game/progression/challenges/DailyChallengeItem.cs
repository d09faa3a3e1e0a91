/*
 * Shows one daily challenge as a torn ticket, with its progress on the main part and its coins on
 * the stub. LayOut creates the nodes once; PopulateUI then only moves, hides, fills and recolours
 * them, so it can be called again with another challenge. It compares the challenge's NLeft with
 * NSeen to find the steps that still have to be animated and hands those to corStamp. Both set the
 * colours through Paint, whose one number runs from 0, open, to 1, completed.
 */
namespace DuridaRuvir;

/// <summary>
/// A ticket with a challenge: a stamp for every step, or a bar for many, and the reward on its stub. Done, it is dark and ticked.
/// </summary>
public sealed class DailyChallengeItem : Component
{
    public const float Width = 808, Height = 244;
    private const float Tear = 610, Notch = 17, Corner = 14;
    /// <summary>
    /// Up to 20 steps get a stamp each; from 21 on the bar and the count take their place.
    /// </summary>
    private const int MostStamps = 20;
    private const float StampGap = 0.08f, DarkenSecs = 0.12f;

    private static readonly Color Done = Color.Rgb(0x1E2675), DoneLine = Color.Rgb(0x4A57C8), Line = Color.Rgb(0xB9C2E8);

    private readonly List<Widget> paper = [], tear = [];
    private readonly List<(Node Node, Sprite Slot, Sprite Stamp)> stamps = [];
    private Node task = null!, pays = null!, tick = null!;
    private Label lblDesc = null!, lblLeft = null!, lblCoins = null!, lblCount = null!;
    private ProgressBar bar = null!;
    private Routine playing;

    public static DailyChallengeItem Build(Node at)
    {
        var n = at.Group("Ticket");
        return n.Add<DailyChallengeItem>(t => t.LayOut(n));
    }

    private void LayOut(Node at)
    {
        // It comes as one piece.
        at.Add<Panel>();
        // Paper with round corners, and two bites where it is torn. Its parts overlap by a unit, so that no seam shows.
        foreach (float x in (ReadOnlySpan<float>)[0, Width - 2 * Corner])
        {
            Paper(x, 0, 2 * Corner, 2 * Corner, Corner);
            Paper(x, Height - 2 * Corner, 2 * Corner, 2 * Corner, Corner);
            Paper(x > 0 ? Width - Corner - 1 : 0, Corner, Corner + 1, Height - 2 * Corner);
        }
        // Three pieces leave room for the bites: x from 14 to 593, a strip from 592 to 628 that is
        // only 16 to 228 high, and 627 to 794.
        Paper(Corner, 0, Tear - Notch - Corner, Height);
        Paper(Tear - Notch - 1, Notch - 1, 2 * Notch + 2, Height - 2 * Notch + 2);
        Paper(Tear + Notch, 0, Width - Tear - Notch - Corner, Height);
        paper.Add(at.Art("shape/bite-top", 2 * Notch, Notch).At(Tear - Notch, 0));
        paper.Add(at.Art("shape/bite-foot", 2 * Notch, Notch).At(Tear - Notch, Height - Notch));
        // Dashes start at 23 and go on by 18 while y is below 219: eleven, the last from 203 to
        // 213, clear of the lower bite at 227.
        for (float y = Notch + 6; y < Height - Notch - 8; y += 18) tear.Add(at.Fill(4, 10, Line).At(Tear - 2, y).Need<Box>());

        task = at.Row(12, Pivot.Left, "Task");
        task.Add<Squeeze>(static q => q.Room = static () => 540);
        lblDesc = task.Heading("", 28);
        lblLeft = task.Text("", 22);
        for (int i = 0; i < MostStamps; i++)
        {
            var place = at.Group("Stamp");
            stamps.Add((place, place.Art("shape/stamp-place", 56, 56), place.Icon("ball", 46).At(5, 5)));
        }
        bar = at.Bar(520, 24, track: Palette.TrackLight).At(34, 120);
        lblCount = at.Heading("", 22).At(34, 158);

        pays = at.Group("Pays").At(Tear, 0);
        pays.Icon("coin", 72).At(63, 52);
        lblCoins = pays.Number("", 56, Palette.Ink).Aligned(TextAlign.Center, 190).At(4, 136);
        tick = at.Mark("tick", 88, Palette.Chalk, Palette.Ink).At(Tear + 55, 78);

        void Paper(float x, float y, float w, float h, float radius = 0) =>
            paper.Add(at.Fill(w, h, Palette.Chalk, radius, "Paper").At(x, y).Need<Box>());
    }

    /// <summary>What was done since the player last looked is stamped before his eyes.</summary>
    public void PopulateUI(DailyChallenge dc, bool striking)
    {
        // With a target of 5, NLeft 2 and NSeen 4, done is 3 and seen is 1, so the stamps with
        // index 1 and 2 are still to land.
        int target = dc.GetNTarget(), done = target - dc.NLeft, seen = target - dc.NSeen;
        bool stamped = target <= MostStamps;
        // Only after seen was worked out, or nothing would be animated. The next call finds both
        // equal and paints the final state at once.
        dc.NSeen = dc.NLeft;
        (lblDesc.textLoc, lblLeft.textLoc) = (dc.GetTask(striking), dc.GetCountLeft().Trim());
        lblCoins.Text = LocNum(dc.GetRewardCoins());
        task.At(34, target > 8 ? 48 : 70);
        bar.Node.SetActive(!stamped);
        lblCount.Node.SetActive(!stamped);
        bar.Value = (float)done / target;
        lblCount.textLoc = Util.FormatUI(Loc("nOfMax"), LocNum(done), LocNum(target));
        // Ten in a row stand closer together.
        int aRow = target > 16 ? 10 : 8;
        // Both spacings fit the same width: 8 by 68 is 544, 10 by 54 is 540.
        float step = target > 16 ? 54 : 68, size = target > 16 ? 0.8f : 1;
        for (int i = 0; i < stamps.Count; i++)
        {
            var (place, slot, stamp) = stamps[i];
            place.SetActive(stamped && i < target);
            // The division is between whole numbers and gives the row. With a target of 12, index
            // 9 is column 1 of row 1: x 102, y 152.
            place.At(34 + i % aRow * step, (target > 8 ? 86 : 108) + i / aRow * (step - 2));
            place.LocalScale = new Vector3(size, size, 1);
            slot.Node.SetActive(i >= done);
            stamp.Node.SetActive(i < done);
            stamp.Name = "icon/" + dc.Kind.Icon;
        }
        // An earlier run would otherwise go on painting over the state set here.
        playing.Stop();
        if (done > seen) playing = Run(corStamp(seen, done, dc.NLeft == 0));
        else Paint(dc.NLeft == 0 ? 1 : 0);
    }

    private async Routine corStamp(int from, int to, bool complete)
    {
        // A completed ticket starts white as well, so that its last stamps land before it darkens.
        Paint(0);
        for (int i = from; i < to && i < stamps.Count; i++) stamps[i].Stamp.Land((i - from) * StampGap);
        // With the bar no stamp can be seen, so there is nothing to wait for.
        await Wait.RealSeconds(bar.Node.ActiveSelf ? 0 : (to - from) * StampGap + Kit.LandSecs);
        if (!complete) return;
        SoundList.PlayChallengeCompleteSound();
        for (double start = Time.RealTime, t = 0; t < 1; t = (Time.RealTime - start) / DarkenSecs)
        {
            Paint((float)t);
            await Wait.NextFrame;
        }
        // The loop ends before it paints 1, and Paint shows the tick only from 1 on.
        Paint(1);
        tick.Pop();
    }

    /// <param name="done">From white to dark.</param>
    private void Paint(float done)
    {
        var (ground, ink) = (Color.Lerp(Palette.Chalk, Done, done), Color.Lerp(Palette.Ink, Palette.Chalk, done));
        foreach (var p in paper) p.Color = ground;
        foreach (var p in tear) p.Color = Color.Lerp(Line, DoneLine, done);
        foreach (var (_, _, stamp) in stamps) stamp.Color = ink;
        (lblDesc.Color, lblLeft.Color, lblCount.Color) = (ink, Palette.Slate, ink);
        // Tick and coins share the stub, so they change places at the very end and not gradually.
        tick.SetActive(done >= 1);
        pays.SetActive(done < 1);
    }
}
