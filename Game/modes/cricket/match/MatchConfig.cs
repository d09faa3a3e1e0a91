namespace DuridaRuvir;

/// <summary>How hard a match of a tournament is, by its number.</summary>
public sealed class MatchConfig : Component
{
    public static MatchConfig? inst;

    /// <summary>Over the course of a match, 0 to 1.</summary>
    public readonly List<Func<float, float>> configCurves = [];
    public float expectedMarginMin = float.MinValue, expectedMarginMax = float.MaxValue;
    public int rrrCurveIndx, rrrAICurveIndx, wfrAICurveIndx, targetScore;
    public float rrrCurveF, rrrAICurveF, wfrAICurveF, initMargin, lossesMarginDelta = 2, abortsMarginDelta = 1, lowEngHrs = 12,
        lowEngMarginDelta = 5, tAssist = 0.8f, hcCostF = 1, rewardAdProbF = 1;

    public static void Initialize() { }
    public void LoadFromAppSettings(int gameNum, GameMode gm) { }
    public void Clear() { }
    public void InitForTutorial() { }
    public float EvaluateCurve(int curveIndx, float deliveriesFaced, int maxDeliveries) => 1;
    public float GetOffsetRRR(float deliveriesFaced, int maxDeliveries) => 0;
    public float GetOffsetRRR_AI(float deliveriesFaced, int maxDeliveries) => 0;
    public float GetOffsetWFR_AI(float deliveriesFaced, int maxDeliveries) => 0;
    public float ClampExpectedMargin(float margin) => Math.Clamp(margin, expectedMarginMin, expectedMarginMax);

    public float GetRewardAdProbF() => rewardAdProbF;
    public int GetTargetScore() => targetScore;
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
