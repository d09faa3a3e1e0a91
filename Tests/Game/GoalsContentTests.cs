/*
 * Reads the achievements, challenge kinds, daily challenges and mystery boxes that the game ships
 * with, and checks that a player can understand, reach and be paid for them. The one test gathers
 * faults from its helpers in a shared list and fails only at the end, so a single run names all
 * the bad rows it finds. The table of reported keys is held against the achievements in both
 * directions. An achievement added to the game therefore needs its key in the row whose condition
 * fits its mode.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Whatever there is to reach, beside the score: all of it is read at once, and each bad row named.</summary>
public class GoalsContentTests
{
    /// <summary>What a new player's chest has room for beside what is in it.</summary>
    private const int MostDiamonds = 50;

    /// <summary>What the game reports, and where it does: in modes of a side or a family, or outside of them all.</summary>
    private static readonly (Func<Mode?, bool> Where, string Keys)[] Reported =
    [
        (static m => m is null, "GemMiningTycoon GoldMiningTycoon GemAdWhale GoldAdWhale ambassador connected"),
        (static m => m is not null, "Persistence Perfectionist LuckyLuke RiskyGems RiskyCoins"),
        (static m => m?.Side is Side.Strikes or Side.Both, "GoldenBoot LeftGoals CenterGoals RightGoals"),
        (static m => m?.Side is Side.Keeps or Side.Both, "GoldenGlove LeftSaves CenterSaves RightSaves"),
        (static m => m?.Family is Family.PenStrSav, "Perfect25 Perfect50 Perfect100 centurion doublecentury tirpplecentury "
            + "goldmedalist silvermedalist bronzemedalist"),
        (static m => m?.Family is Family.PenShootout, "PS03Champ PS05Champ PS07Champ PS09Champ PS11Champ"),
    ];

    [Fact]
    public void Every_star_challenge_and_box_can_be_read_reached_and_paid() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        _ = Localization.instance;
        // Errors reported while the game starts are the first entries, so content that already
        // failed to load shows up as well.
        var faults = new List<string>(Fresh.TakeErrors());
        var settings = AppSettingsService.Get()!.GetJson()!;
        // The null put in front stands for play outside of all modes. There only the first row of
        // the table applies, since a missing mode has neither side nor family.
        foreach (var mode in Modes.All.Prepend(null)) CheckAchievements(mode, faults);
        CheckKinds(faults);
        foreach (var mode in Modes.All) CheckChallenges(mode, settings["GameMode"], faults);
        CheckBox("Striking", settings["APMysteryBox"]["Striking"], faults);
        CheckBox("Keeping", settings["APMysteryBox"]["Keeping"], faults);
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    /// <summary>
    /// Crosses each achievement off the list of keys reported in this mode. One that is not on the
    /// list is never reported, and a key left over at the end has no achievement.
    /// </summary>
    private static void CheckAchievements(Mode? mode, List<string> faults)
    {
        var gm = mode?.Id ?? GameMode.None;
        var known = Reported.Where(r => r.Where(mode)).SelectMany(static r => r.Keys.Split(' ')).ToList();
        foreach (var (key, a) in AchievementsService.Get()!.GetAchievements(gm))
        {
            Check(known.Remove(key), "is never reported");
            Check(LocHas(a.title) && LocHas(a.description), "has no text");
            Check(Resources.Load<VectorArt>("icon/" + a.icon) is not null, $"has no icon '{a.icon}'");
            Check((a.progressTragets.Count, a.rewards.Count) == (7, 7), "has not seven tiers");
            // Pairs each target with the one after it: 5, 10, 10 gives (5, 10) and (10, 10), and
            // the second pair fails because equal targets do not rise.
            Check(a.progressTragets.Zip(a.progressTragets.Skip(1)).All(static t => t.First < t.Second), "has targets that do not rise");
            Check(a.rewards.All(static r => r is > 0 and <= MostDiamonds), "pays nothing, or more than fits into the first chest");

            void Check(bool good, string fault)
            {
                if (!good) faults.Add($"{gm}, {key}: {fault}");
            }
        }
        if (known.Count > 0) faults.Add($"{gm} lacks {string.Join(", ", known)}");
    }

    private static void CheckKinds(List<string> faults)
    {
        // Counting, not just searching, finds a type with two rows as well as one with none.
        foreach (var type in Enum.GetValues<eChallengeType>())
            if (ChallengeKind.All.Count(k => k.Type == type) != 1) faults.Add($"{type} has not one row among the kinds of challenges");
        foreach (var kind in ChallengeKind.All)
        {
            if (Resources.Load<VectorArt>("icon/" + kind.Icon) is null) faults.Add($"{kind.Type} has no sign '{kind.Icon}'");
            // Words for keeping goal are optional; without them the common words serve both sides.
            if (!LocHas(kind.Words) || !LocHas(kind.WordsKeeping ?? kind.Words)) faults.Add($"{kind.Type} has no text");
        }
    }

    /// <summary>Some kick of the mode is a step.</summary>
    private static bool CanCount(ChallengeKind kind, Mode mode)
    {
        // A run is tried with scores from 1 to 1200, its first two figures being equal as in a run
        // without a miss. Other modes are tried with 0 to 11 in the third figure instead. A
        // challenge that needs more than these ranges would be named as unreachable.
        Standing[] all = mode.IsRun ? [.. Enumerable.Range(1, 1200).Select(static n => new Standing(n, n, 0))]
            : [.. Enumerable.Range(0, 12).Select(static n => new Standing(0, 0, n))];
        foreach (var region in Enum.GetValues<GoalRegion>())
            foreach (int chance in (ReadOnlySpan<int>)[10, 50, 100])
                if (Array.Exists(all, now => kind.Counts(new(Goal: true, region, Struck: true, chance), now))) return true;
        // Only a goal, struck, was tried, so a kind that counts nothing but misses ends here too.
        return false;
    }

    private static void CheckChallenges(Mode mode, Json settings, List<string> faults)
    {
        // The mode does not hold its challenges itself: it names a key, and the rows stand under
        // that key in the common data, where several modes can share them.
        var rows = settings["CommonData"][settings[mode.Name]["DailyChallenges-CommonDataKey"].AsText].Items;
        // A mode needs at least two rows.
        if (rows.Count < 2) faults.Add($"{mode.Name} has {rows.Count} challenges");
        var pairs = new HashSet<string>();
        foreach (var row in rows.Select(static r => r.AsText))
        {
            var fields = row.Split(',');
            // A wrong number of fields is noted without stopping, and the row is still parsed
            // below. Reading the first field is possible even for an empty row, as Split returns
            // at least one piece.
            Check(fields.Length == 3, "has not three fields");
            if (!Enum.TryParse(fields[0], out eChallengeType type))
            {
                Check(false, "is of no known type");
                // Without a type there is no kind to ask about, so the remaining checks are left
                // out for this row.
                continue;
            }
            var c = new DailyChallenge(new GMDailyChallenges(mode), row, 100);
            Check(c.IsReadable, "has no target");
            Check(c.GetRewardCoins() > 0, "pays nothing");
            // The reward is not part of the key: "Kicks,5,1" and "Kicks,5,2" count as the same
            // challenge.
            Check(pairs.Add($"{type} {c.GetNTarget()}"), "stands there twice with this target");
            Check(CanCount(c.Kind, mode), "cannot be reached in this mode");
            // What a shoot-out calls a goal may be a save.
            string words = mode.Side == Side.Keeps ? c.Kind.WordsKeeping ?? c.Kind.Words : c.Kind.Words;
            // Text that fits both sides passes in any mode. Other text must match the side
            // exactly: the prefix "achPnSv" asks for a mode of saves, and whatever remains for a
            // mode of strikes. Such text therefore fails in a mode with both sides.
            Check(words == "achPersistenceDesc" || words.StartsWith("dc")
                || mode.Side == (words.StartsWith("achPnSv") ? Side.Keeps : Side.Strikes), "speaks of what the player does not do");
            string text = c.GetTask(mode.Side != Side.Keeps);
            // A target of 1 may be put in words without its number.
            Check(text.Contains(Util.ToString(c.GetNTarget())) || c.GetNTarget() == 1, $"says \"{text}\"");

            void Check(bool good, string fault)
            {
                if (!good) faults.Add($"{mode.Name}, {row}: {fault}");
            }
        }
    }

    private static void CheckBox(string side, Json box, List<string> faults)
    {
        // Starting from 0 makes the first milestone need at least one point.
        int before = 0;
        foreach (var row in box["Milestones"].Items.Select(static r => r.AsText))
        {
            var m = MysteryBox.Parse(row);
            // Only the first fault of a row is named. The test for null has to stay in front, as
            // the later ones read the parsed milestone.
            var fault = m is null ? "cannot be read"
                : m.nPts <= before ? "needs no more points than the one before"
                : m.rewards.Any(static r => r.Currency is null) ? "holds what nobody can use yet"
                : m.rewards.Any(static r => r.Currency == eCurrency.HC && r.Amount > MostDiamonds) ? "does not fit into the first chest"
                : m.rewards.DistinctBy(static r => r.type).Count() < m.rewards.Count ? "names a reward twice" : null;
            if (fault is not null) faults.Add($"{side} box, {row}: {fault}");
            // An unreadable row leaves the mark where it was: after 10 and a broken row, a
            // milestone of 8 is still compared with 10.
            before = m?.nPts ?? before;
        }
        // The index must lie within the list, from 0 to the count less one, so an empty list is a
        // fault whatever the index.
        if (box["iMilestoneAfterLast"].AsInt is var next && (next < 0 || next >= box["Milestones"].Count))
            faults.Add($"{side} box goes on with {next}, which is not there");
    }
}
