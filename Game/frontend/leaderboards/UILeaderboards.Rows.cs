/*
 * Turns the score texts of an answer into the rows on the screen. Draw is the way in: it drops
 * answers nobody waits for, puts the player's own line in, sorts, adds those without a score, and
 * has RowOf make the texts. It then sizes the card, shows the list, and either fills the guest
 * strip or lets the player climb from his stored place. Pictures of friends arrive later and are
 * put into rows already shown.
 */
namespace DuridaRuvir;

// From lines to rows: the player's own line is always the newest, and who has no score yet comes last.
public sealed partial class UILeaderboards
{
    /// <summary>
    /// In the order of Row.Medals: gold, silver, bronze.
    /// </summary>
    public static readonly Color[] MedalColors = [Color.Rgb(0xE9A400), Color.Rgb(0xB7C0DC), Color.Rgb(0xB8703A)];

    /// <summary>
    /// Upper limit, in rows, for the distance of the climb, however many places were won.
    /// </summary>
    private const int MostPassed = 6;

    /// <summary>A line with all its texts made, so that scrolling makes none.</summary>
    private sealed class Row
    {
        /// <summary>
        /// Kept beside the texts because the handlers need the id and the country code, not what is
        /// written.
        /// </summary>
        public required ScoreLine Line { get; init; }
        public string Rank = "", Name = "", Flag = "", Level = "", Note = "", Score = "", Second = "", SecondIcon = "icon/head";
        /// <summary>Gold, silver and bronze; empty for none.</summary>
        public string[] Medals = ["", "", ""];
        /// <summary>
        /// Fixed when the row is made. A change of edit mode or tab shows after the next Draw.
        /// </summary>
        public bool Own, CanBeRemoved, CanBeChallenged;
        public Texture? Picture;
    }

    /// <summary>
    /// May be called for any answer, also a late one. After the first check type and gm equal
    /// lbtDisplayed and s_lbGameMode, which OwnLine and RowOf rely on.
    /// </summary>
    private void Draw(eLeaderboardType type, GameMode gm, IReadOnlyList<string> scores)
    {
        if (!IsShown(type, gm)) return;
        // From here on a second answer to the same request is ignored, until corAsk sets the flag
        // again.
        bWaits = false;
        UtilExt.StopActivityIndicator();
        ShowHead(type);
        var me = PlayerProgressService.GetSocialId();
        // OfType leaves out the nulls, so a text that Read makes no line of costs that line and
        // not the list.
        var lines = scores.Select(ScoreLine.Read).OfType<ScoreLine>().ToList();
        var own = OwnLine(type == eLeaderboardType.CurrWeek, me);
        // The previous week stays as the server sent it, since OwnLine has no score for it.
        // Without an id there is no own line to put in.
        if (type != eLeaderboardType.PrevWeek && me.Length > 0)
        {
            // The server may know a better one, from another computer.
            if (lines.Find(l => l.Id == me) is { } there && there.Score > own.Score)
                own = own with { Score = there.Score, HeadStart = there.HeadStart };
            // The server's copy goes out before the own line goes in, so the player stands there
            // once. With 900 there and 700 here the own line has taken over the 900; with 500
            // there it keeps 700.
            lines.RemoveAll(l => l.Id == me);
            // Among friends and in the private list the player is shown even without a score.
            if (own.Score > 0 || type is eLeaderboardType.Private or eLeaderboardType.Friends) lines.Add(own);
        }
        // Null means that the list is ranked by its own scores; a map means that this week's
        // scores rank it.
        var weekly = !HasWeeks ? null : type == eLeaderboardType.Friends ? Service.GetFBIDToWeeklyScoreMap(gm)
            : type == eLeaderboardType.Private ? Service.GetPrivateLBIDToWeeklyScoreMap(gm) : null;
        int Week(ScoreLine l) => weekly is not null && weekly.TryGetValue(l.Id, out var text) && Util.TryParseInt(text, out int n) ? n : 0;
        // The week counts first, the best score after it: 50 this week with a best of 100 stands
        // above nothing this week with a best of 900. The sort is stable, so on a full tie the own
        // line, added last, stays behind.
        lines = [.. lines.OrderByDescending(Week).ThenByDescending(static l => l.Score)];
        // Has to follow the sort, because these lines are to stand at the end.
        AddMissing(type, gm, lines);

        // The rank is simply the place in the list, so equal scores get different ranks.
        var rows = lines.Select((l, i) => RowOf(l, i + 1, l.Id == me, weekly is null ? null : Week(l))).ToList();
        var ownRow = rows.Find(static r => r.Own);
        // Below a full list nobody knows how many there are.
        if (ownRow is not null && type is eLeaderboardType.Global or eLeaderboardType.CurrWeek or eLeaderboardType.Country
            && ownRow == rows[^1] && rows.Count > Service.GetMaxGlobalScores()) ownRow.Rank = "";
        // The note takes the place of level, medals and second number, which are emptied for it.
        if (ownRow is not null && type != eLeaderboardType.PrevWeek && UtilExt.IsUpdateAvailable() && Service.IsScorePendingSubmit(gm))
            (ownRow.Note, ownRow.Level, ownRow.Medals, ownRow.Second) = (Loc("LBSubmitOnUpdate"), "", ["", "", ""], "");

        bool isAlone = type == eLeaderboardType.Private && Service.GetPrivateLBParticipantIDs(gm).Count == 0;
        goSwap.SetActive(isAlone);
        if (isAlone) ShowSwap(me);
        // Reads whether goGuest is active, which corAsk has settled before the request went out.
        FitCard(rows.Count);
        list.Show(rows, stays: ownRow);
        if (goGuest.ActiveSelf) ShowGuest(own, lines);
        else if (ownRow is { Rank.Length: > 0 }
            && type is eLeaderboardType.CurrWeek or eLeaderboardType.Global or eLeaderboardType.Country)
            Climb(type, rows.IndexOf(ownRow!), own.Score);
        // A friends list with nobody but the player counts as empty too. The private list has the
        // two passes for that case, so no notice is shown over them.
        bool isEmpty = rows.Count == 0 || type == eLeaderboardType.Friends && rows is [{ Own: true }];
        if (isEmpty && !isAlone) ShowNotice("podium", "LBEmpty_" + type, lblCountry.Text);
        ShowPictures(type, rows);
        LookForMedals();
    }

    /// <summary>
    /// In a high window the card goes on towards the foot, as far as there are lines for it. It stays like that until the next answer.
    /// </summary>
    private void FitCard(int lines)
    {
        (fittedFor, fittedLines) = (Screen.Version, lines);
        // The strip for guests takes its height from the list. Were a row 60 high, the list 480
        // and the limit 200, then 10 rows would add 120, 20 rows the full 200, and 5 rows nothing.
        float least = goGuest.ActiveSelf ? Height - HeadHeight - GuestHeight : ListHeight,
            more = Math.Clamp(lines * RowHeight - least, 0, 2 * HighWindow.Room);
        card.Height = Height + more;
        // The strip moves down with the foot of the card.
        goGuest.At(0, Height + more - GuestHeight);
        list.SetHeight(least + more);
    }

    /// <summary>A player who is higher than last time is seen to pass the others.</summary>
    private void Climb(eLeaderboardType type, int place, int score)
    {
        // One stored place for each list and mode, so that they are not compared with one another.
        var key = $"LBPlace.{type}.{(int)s_lbGameMode}";
        var before = Prefs.GetText(key).Split(' ');
        var now = $"{place} {score}";
        // Needs exactly two numbers; an empty text splits into one part and gives no climb. From
        // "9 1200" to place 2 would be 7 rows, shown as 6, while the score counts up from 1200.
        if (before is [var lastPlace, var lastScore] && Util.TryParseInt(lastPlace, out int from) && from > place
            && Util.TryParseInt(lastScore, out int counted))
        {
            // The own row is looked for in list.Over, so Climb must come after list.Show was given
            // it as the one that stays.
            var row = list.Over.Child(0);
            row.Climb(Math.Min(from - place, MostPassed) * RowHeight);
            row.Find("Score")!.Need<Label>().CountTo(score, from: counted, seconds: Kit.ClimbSecs, written: CurrencyBar.Written);
        }
        // Stored also when the player fell or stayed, so the next comparison is with the latest
        // place.
        Prefs.SetText(key, now);
        Prefs.FlushLater();
    }

    /// <summary>
    /// An empty name is replaced by the text for "Me", so the own line is not nameless.
    /// </summary>
    private static string OwnName => PlayerProgressService.GetSocialName(bDefaultIfNone: true) is { Length: > 0 } name ? name : Loc("Me");

    /// <summary>
    /// Made from what this computer knows. ofWeek chooses both the score and its head start; the
    /// medals are totals in either case.
    /// </summary>
    private static ScoreLine OwnLine(bool ofWeek, string id)
    {
        int gm = (int)s_lbGameMode;
        return new(ofWeek ? Service.GetWeeklyHighScore(s_lbGameMode) : Service.GetHighScore(s_lbGameMode),
            OwnName, id)
        {
            Country = PlayerProgressService.Get()?.GetCodeForCountrySet() ?? "",
            Level = PlayerProgressService.GetProgressLevelSafe(0),
            HeadStart = ofWeek ? Service.GetWeeklyHighScoreHeadStart(s_lbGameMode) : Service.GetHighScoreHeadStart(s_lbGameMode),
            Gold = Util.GetTotalWeeklyGoldMedals(gm),
            Silver = Util.GetTotalWeeklySilverMedals(gm),
            Bronze = Util.GetTotalWeeklyBronzeMedals(gm),
        };
    }

    private static void AddMissing(eLeaderboardType type, GameMode gm, List<ScoreLine> lines)
    {
        // Add is false for an id already there, which keeps out those with a score as well as
        // doubles among the friends or participants.
        var there = lines.Select(static l => l.Id).ToHashSet();
        if (type == eLeaderboardType.Friends && FacebookService.Get() is { } friends)
            foreach (var id in friends.GetCachedFriendIDs())
                if (there.Add(id)) lines.Add(new(0, friends.GetCachedFriendNames().GetValueOrDefault(id, id), id));
        // The id is shown swapped, in the form in which it was entered, so the player can tell
        // whose it is.
        if (type == eLeaderboardType.Private)
            foreach (var id in Service.GetPrivateLBParticipantIDs(gm))
                if (there.Add(id)) lines.Add(new(0, Util.FormatUI(Loc("LBPrNotFound"), Swapped(id)), id));
    }

    /// <param name="week">Where given, the list follows the scores of this week; the best of all time stands beside.</param>
    private Row RowOf(ScoreLine line, int rank, bool own, int? week)
    {
        // Zero gives an empty text here, while a missing main score gets a dash. With 0 this week
        // and a best of 900 the row has a rank, a dash, and 900 beside the globe.
        static string Number(int n) => n > 0 ? CurrencyBar.Written(n) : "";
        return new Row
        {
            Line = line, Own = own,
            Rank = Math.Max(line.Score, week ?? 0) > 0 ? LocNum(rank) : "",
            Name = UtilExt.LocAjustForLiveText(line.Name),
            Flag = "flag/" + line.Country,
            Level = line.Level > 0 ? Util.FormatUI(Loc("LevelN"), LocNum(line.Level)) : "",
            Score = (week ?? line.Score) is > 0 and var n ? CurrencyBar.Written(n) : "–",
            Second = Number(week is null ? line.HeadStart : line.Score),
            SecondIcon = week is null ? "icon/head" : "icon/globe",
            Medals = [Number(line.Gold), Number(line.Silver), Number(line.Bronze)],
            CanBeChallenged = lbtDisplayed == eLeaderboardType.Friends && !own && Service.GetHighScore(s_lbGameMode) > 0,
            CanBeRemoved = bPrivateLBEditMode && lbtDisplayed == eLeaderboardType.Private && !own,
        };
    }

    private void ShowGuest(ScoreLine own, List<ScoreLine> lines)
    {
        // Those with an equal score count as ahead: with 900, 700 and 700 in the list, a guest
        // with 700 would be fourth.
        int rank = 1 + lines.Count(l => l.Score >= own.Score);
        lblGuestRank.Text = own.Score > 0 && rank <= Service.GetMaxGlobalScores() ? LocNum(rank) : "";
        lblGuestScore.Text = own.Score > 0 ? CurrencyBar.Written(own.Score) : "";
        texGuest.Name = "flag/" + own.Country;
        // Without a progress service the comparison is false as well, and no reward is promised.
        int reward = PlayerProgressService.Get()?.IsFBLoginRewardReceived() == false ? FacebookService.GetFBLoginReward() : 0;
        goGuestReward.SetActive(reward > 0);
        lblGuestReward.Text = "+" + LocNum(reward);
    }

    private void ShowPictures(eLeaderboardType type, List<Row> rows)
    {
        if (type != eLeaderboardType.Friends || FacebookService.Get() is not { } friends) return;
        foreach (var row in rows)
            friends.GetPic(row.Line.Id, picture =>
            {
                // The answer may come after the screen is gone or the list was drawn anew. Rows
                // are compared by reference, so a picture for a row of an earlier Draw is dropped.
                if (picture is null || !this.Exists() || !list.Items.Contains(row)) return;
                row.Picture = picture;
                // Shown again as a copy of the present items, with the own row named once more so
                // that it keeps its place.
                list.Show([.. list.Items], stays: rows.Find(static r => r.Own));
            });
    }

    private void OnBtnFlag(Button flag)
    {
        // A code that is empty or not in the map brings no tooltip.
        if (flag.UserData is Row { Line.Country: { Length: > 0 } code }
            && WorldCupModeConfig.Get().cpn.map.TryGetValue(code, out var nation))
            UIToolTip.Show(NameOf(nation.countryName), flag.Node);
    }
}
