namespace DuridaRuvir;

/// <summary>
/// Both sides of a shoot-out, a row each, the one that kicks first above.
/// The row of the side that kicks is lit, its open slot holds the ball.
/// </summary>
public sealed class ShootoutScoreCard : Component
{
    private const int Slots = 5;
    private const float BeatSecs = 0.9f;

    private readonly List<Label> scoreNums = [];
    private ShootoutTeamScore scoreA = null!, scoreB = null!;
    private ShootoutTeamScore? kicks;
    private int slot;
    private bool beats, resultShown;
    private double nextBeat;

    public static ShootoutScoreCard Build(Node at)
    {
        ShootoutScoreCard made = null!;
        at.Add("ScoreCard", n =>
        {
            made = n.Add<ShootoutScoreCard>();
            n.Plate(425, 122);
            for (int i = 0; i < Slots; i++) made.scoreNums.Add(n.Heading("", 17).Aligned(TextAlign.Center, 40).At(168 + 40 * i, 5));
            made.scoreA = ShootoutTeamScore.Build(n.Add("TeamA").At(0, 26), last: false);
            made.scoreB = ShootoutTeamScore.Build(n.Add("TeamB").At(0, 74), last: true);
        });
        return made;
    }

    /// <summary>Pages of five kicks; the first shows no more slots than the match has kicks.</summary>
    /// <param name="takesBack">The last kick is marked as the one to be taken back.</param>
    public void UpdateUI(MatchStats m, bool takesBack = false)
    {
        takesBack &= m.undoDelivery.bAvailable;
        var score = m.statsShootout;
        List<int> a = score.GetGoalsA(), b = score.GetGoalsB();
        int n = Math.Max(Math.Max(a.Count, b.Count), Math.Min(m.shootoutBestOfN, Slots));
        if (a.Count == b.Count && a.Count >= n && !m.IsEndOfMatch()) n++;
        int start = (n - 1) / Slots * Slots, end = start == 0 ? n - 1 : start + Slots - 1;
        bool playerIsA = m.IsPlayerBattingFirst(), over = m.IsEndOfMatch();
        string own = Globals.PlayerCountry(), rival = m.VSCountryCode;
        StopBeating();
        resultShown = false;
        bool aKicks = takesBack ? m.undoDelivery.bTeamAStriking : score.IsTeamAStriking();
        scoreA.UpdateUI(playerIsA ? own : rival, a, start, end, lit: aKicks && (!over || takesBack));
        scoreB.UpdateUI(playerIsA ? rival : own, b, start, end, lit: !aKicks && (!over || takesBack));
        for (int i = 0; i < Slots; i++)
        {
            int k = start + i + 1;
            scoreNums[i].Node.SetActive(k - 1 <= end);
            scoreNums[i].Text = LocNum(k);
            scoreNums[i].Color = k == m.shootoutBestOfN ? Palette.Level : Palette.Chalk;
        }
        kicks = aKicks ? scoreA : scoreB;
        var taken = aKicks ? a : b;
        slot = (takesBack ? taken.Count - 1 : taken.Count) % Slots;
        if (takesBack) kicks.Mark(slot, ShootoutTeamScore.Back);
        else if (!over) kicks.Mark(slot, ShootoutTeamScore.Now);
    }

    // ---- the kick that can be the last

    /// <summary>The open slot beats like a heart until the choice begins; its second ring stays for the whole kick.</summary>
    public void StartBeating()
    {
        beats = true;
        nextBeat = Time.GameTime;
        kicks?.Ring(slot, true);
        CrowdMix.Tense();
    }

    public void StopBeating() => beats = false;

    protected override void Update()
    {
        if (!beats || Time.GameTime < nextBeat) return;
        nextBeat += BeatSecs;
        kicks?.Beat(slot);
        SoundList.PlaySoundVariation("Crowd-Heartbeat");
    }

    /// <summary>Once a kick; false when it is shown already.</summary>
    public bool ShowResult(bool goal)
    {
        if (resultShown || kicks is null) return false;
        resultShown = true;
        kicks.Land(slot, goal);
        return true;
    }
}
