/*
 * Keeps the difficulty numbers of one tournament match, read from the "LevelConfig" settings by
 * game number and mode. LoadFromAppSettings sets the margin limits first and then either reads the
 * level's row or falls back to Clear; InitForTutorial sets values of its own instead. During play
 * the GetOffset methods scale a factor by a curve over the innings, and ClampExpectedMargin
 * applies the limits. One instance lives in the persistent scene and is reached through inst.
 */
namespace DuridaRuvir;

/// <summary>How hard a match of a tournament is, by its number.</summary>
public sealed class MatchConfig : Component
{
    /// <summary>The first columns of a row that every level has.</summary>
    private const int LeastNumbers = 13;
    private const float LeastCost = 0.001f;

    public static MatchConfig? inst;

    /// <summary>Over the course of a match, 0 to 1.</summary>
    public readonly List<Func<float, float>> configCurves = [];
    /// <summary>
    /// The widest range a float has means no limit, which is also what a missing or reversed pair
    /// in the settings leads to.
    /// </summary>
    public float expectedMarginMin = float.MinValue, expectedMarginMax = float.MaxValue;
    public int rrrCurveIndx, rrrAICurveIndx, wfrAICurveIndx, targetScore;
    /// <summary>
    /// The starting values equal those Clear sets, so an instance that has loaded nothing acts like
    /// one that was cleared. Change both together.
    /// </summary>
    public float rrrCurveF, rrrAICurveF, wfrAICurveF, initMargin, lossesMarginDelta = 2, abortsMarginDelta = 1, lowEngHrs = 12,
        lowEngMarginDelta = 5, tAssist = 0.8f, hcCostF = 1, rewardAdProbF = 1;

    public static void Initialize()
    {
        // Calling it again does nothing while an instance exists.
        if (!inst.Exists()) inst = Scenes.Persistent.Add("MatchConfig").Add<MatchConfig>();
    }

    protected override void WhenDestroyed()
    {
        // A second instance that is destroyed must not take away the one in use.
        if (ReferenceEquals(inst, this)) inst = null;
    }

    // ---- a level

    public void LoadFromAppSettings(int gameNum, GameMode gm)
    {
        var settings = AppSettingsService.GetJsonNode("LevelConfig", false);
        var (margins, key) = (settings?["ExpectedMarginMinMax"], MarginKey(gm));
        var range = margins?.Has(key) == true ? margins[key] : null;
        (expectedMarginMin, expectedMarginMax) = (Number(range, 0, float.MinValue), Number(range, 1, float.MaxValue));
        // Math.Clamp throws when the lower limit is above the upper, so ClampExpectedMargin
        // depends on this check.
        if (expectedMarginMin > expectedMarginMax)
        {
            Log.Error($"LevelConfig: a margin from {expectedMarginMin} to {expectedMarginMax} is none");
            (expectedMarginMin, expectedMarginMax) = (float.MinValue, float.MaxValue);
        }
        // Tutorials come first in the game numbers and have no row. With 3 tutorials, game 5 reads
        // row 2, the third one.
        int level = gameNum - (TutorialService.Get()?.GetTotalTutorials() ?? 0);
        // Before the first level it is as after the last.
        if (settings?["Levels"] is not { } levels || level < 0 || level >= levels.Count) Clear();
        else if (levels[level] is { Count: >= LeastNumbers } row) Read(row);
        else
        {
            // A row that is too short is dropped as a whole, so that numbers of two sources never
            // mix. The margin limits read above stay.
            Log.Error($"LevelConfig: level {level} is no row of {LeastNumbers} numbers");
            Clear();
        }
    }

    private static string MarginKey(GameMode gm)
    {
        switch (gm)
        {
            case GameMode.TournamentInns1: return "01Inns";
            case GameMode.TournamentInns2: return "02Inns";
            case GameMode.TournamentInns3: return "03Inns";
            case GameMode.TournamentInns5: return "05nns";
            case GameMode.TournamentInns7: return "07Inns";
            case GameMode.TournamentInns9: return "09Inns";
            default:
                // An unknown mode is logged, and play goes on with the limits under "02Over".
                UtilExt.GA_LogException("MatchConfig.LoadFromAppSettings unknown GameMode: " + gm, false);
                return "02Over";
        }
    }

    /// <summary>
    /// The usual value steps in for a missing row, a column past its end and text that is no
    /// number, so a single bad cell does not spoil the row.
    /// </summary>
    private static float Number(Json? row, int column, float usual) =>
        row is not null && column < row.Count && Util.TryParseFloat(row[column].AsText, out float number) ? number : usual;

    private void Read(Json row)
    {
        (rrrCurveIndx, rrrAICurveIndx, wfrAICurveIndx) = ((int)Number(row, 1, 0), (int)Number(row, 2, 0), (int)Number(row, 3, 0));
        (rrrCurveF, rrrAICurveF, wfrAICurveF) = (Number(row, 4, 0), Number(row, 5, 0), Number(row, 6, 0));
        (initMargin, lossesMarginDelta, abortsMarginDelta) = (Number(row, 7, 0), Number(row, 8, 2), Number(row, 9, 1));
        (lowEngHrs, lowEngMarginDelta, tAssist) = (Number(row, 10, 12), Number(row, 11, 5), Number(row, 12, 0.8f));
        (targetScore, rewardAdProbF, hcCostF) = ((int)Number(row, 13, 0), Number(row, 14, 1), Number(row, 15, 1));
        // Zero or less becomes 0.001, so the factor is positive after a row has been read. Columns
        // 13 to 15 may be absent and then give 0, 1 and 1.
        if (hcCostF <= 0) hcCostF = LeastCost;
    }

    /// <summary>
    /// Leaves expectedMarginMin and expectedMarginMax alone: LoadFromAppSettings sets them before
    /// it may come here.
    /// </summary>
    public void Clear()
    {
        (rrrCurveIndx, rrrAICurveIndx, wfrAICurveIndx, targetScore) = (0, 0, 0, 0);
        (rrrCurveF, rrrAICurveF, wfrAICurveF, initMargin) = (0, 0, 0, 0);
        (lossesMarginDelta, abortsMarginDelta, lowEngHrs, lowEngMarginDelta) = (2, 1, 12, 5);
        (tAssist, hcCostF, rewardAdProbF) = (0.8f, 1, 1);
    }

    public void InitForTutorial()
    {
        // Clear goes first, as it would wipe out the values set below. What those do not name
        // keeps its cleared value.
        Clear();
        (initMargin, lossesMarginDelta, abortsMarginDelta) = (30, 10, 10);
        (tAssist, hcCostF) = (1.5f, LeastCost);
    }

    // ---- in a match

    public float EvaluateCurve(int curveIndx, float deliveriesFaced, int maxDeliveries) =>
        curveIndx >= 0 && curveIndx < configCurves.Count && maxDeliveries > 0
            ? configCurves[curveIndx](deliveriesFaced / maxDeliveries) : 1;

    /// <summary>
    /// With rrrCurveF 2 and a curve that gives 0.5 at this point, the offset is 1. An index without
    /// a curve, or no deliveries at all, counts as 1 and leaves the plain factor. After 6 of 30
    /// balls the curve is asked at 0.2.
    /// </summary>
    public float GetOffsetRRR(float deliveriesFaced, int maxDeliveries) =>
        rrrCurveF * EvaluateCurve(rrrCurveIndx, deliveriesFaced, maxDeliveries);
    /// <summary>
    /// The sign is turned here: a factor of 2 and a curve value of 0.5 give -1. GetRRRAICurveF
    /// returns the factor with its own sign.
    /// </summary>
    public float GetOffsetRRR_AI(float deliveriesFaced, int maxDeliveries) =>
        -rrrAICurveF * EvaluateCurve(rrrAICurveIndx, deliveriesFaced, maxDeliveries);
    public float GetOffsetWFR_AI(float deliveriesFaced, int maxDeliveries) =>
        wfrAICurveF * EvaluateCurve(wfrAICurveIndx, deliveriesFaced, maxDeliveries);
    public float ClampExpectedMargin(float margin) => Math.Clamp(margin, expectedMarginMin, expectedMarginMax);

    public float GetRewardAdProbF() => rewardAdProbF;
    public int GetTargetScore() => targetScore;
    /// <summary>
    /// Holds until the next load or clear, which overwrites it.
    /// </summary>
    public void SetTargetScore(int score) => targetScore = score;
    public float GetAssistF() => tAssist;
    public void SetAssistF(float f) => tAssist = f;
    public float GetHCCostF() => hcCostF;
    public float GetRRRAICurveF() => rrrAICurveF;
    public float InitMargin => initMargin;
    public float LossesMarginDelta { get => lossesMarginDelta; set => lossesMarginDelta = value; }
    public float AbortsMarginDelta { get => abortsMarginDelta; set => abortsMarginDelta = value; }
    public float LowEngMarginDelta => lowEngMarginDelta;
    public float LowEngHrs => lowEngHrs;
}
