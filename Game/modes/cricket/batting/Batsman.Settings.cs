/*
 * Copies the batting section of the app settings into the fields that the rest of the batsman
 * reads. Wake calls UpdateAppSettings once the character is loaded, if there are settings at all.
 * Single values go through AppSettingsService with a usual value beside them, while the nested AI
 * factors and the number lists are taken straight from the Json. Some of the targets are static
 * and so shared by all batsmen.
 */
namespace DuridaRuvir;

// What the settings say of batting.
public sealed partial class Batsman
{
    /// <summary>A defence, or a ball that was left alone, uses up a power-up too.</summary>
    public static bool defenceOrLeaveAloneConsumesPowerup = true;
    /// <summary>
    /// When true, PlayerStrokeShouldClearBoundary says yes to a self-timed perfect stroke even if
    /// bLandInsideRope is set.
    /// </summary>
    public static bool PERFECT_TIMING_NO_LAND_INSIDE_ROPE;

    /// <summary>Runs asked of him by the minutes that were played today, by kind of match.</summary>
    private float[] ebdpcHSRunsF = [], ebdpcLoMatchRunsF = [];

    /// <summary>Numbers of a whole match with runs. They are only looked at, so that a bad one is reported.</summary>
    private static readonly string[] Wholes =
        [
            "AssistBatSPQuickMatch", "AssistBatSPTournMatch", "hsMatchAssist.MinAssist", "hsMatchAssist.UptoRuns",
            "AssistDecay.StartAtDelivery", "AI.NoDefenceLastNDeliveries", "AI.MissNonStrikerStumpsProb", "SlowMo.WaitDeliveries.Min",
            "SlowMo.WaitDeliveries.Max",
        ],
        Fractions =
        [
            "AI.AerialShotsReqRRdThresh", "User.MissTimeMin", "User.MissTimeMax", "MinTimingForFindGaps", "User.MissTimeEdgeFMin",
            "User.MissTimeEdgeFMax", "TimingPwrUpInsideRopeF", "AI.initR", "AI.initW", "MaxBatSpeedAtP", "MaxBallSpeed", "BatVelSpeedF",
            "BatVelSpeedF_AI", "AI.OutFieldersAerialProb.Scl", "AI.OutFieldersAerialProb.Exp", "AI.probToFielderBowlingBoostActive",
            "AI.probInsideRopeSpeedBoost", "AI.probInsideRopeSwingBoost", "AI.LIRR_AI_OUT.Min", "AI.LIRR_AI_OUT.Max", "SIX_DISTF.Min",
            "SIX_DISTF.Max", "User.MissTimeFixedScale", "User.GroundTimedShotDefaultGapsDegs",
        ],
        Switches = ["User.ImperfectTimingUnassistedForceInsideRope", "User.IfMissTimeAlsoEdge", "User.NearGoodTimingLessMissTime"];

    public void UpdateAppSettings(Json jn)
    {
        var s = jn["BattingSettings"];
        // Also scales the loss of power in PlayStrokeUser: with 0.3 here and a green zone of 0.1,
        // a press 0.1 before the green loses half of EarlyWeakness, so strokePower is 0.85.
        EARLY_TIMING_SECS = Fraction("User.EarlyTimingSecs", 0.3f);
        PERFECT_TIMING_NO_LAND_INSIDE_ROPE = Switch("User.ForPerfectTimingNoLandInsideRope", false);
        AI_MISS_TIME_ABSDELTA_MIN = Fraction("AI.MissTimeDelayAbsDeltaRange.Min", 0.01f);
        AI_MISS_TIME_ABSDELTA_MAX = Fraction("AI.MissTimeDelayAbsDeltaRange.Max", 0.02f);
        aiSlowMoProb = Whole("AI.SlowMoProb", 20);
        defenceOrLeaveAloneConsumesPowerup = Switch("defenceOrLeaveAloneConsumesPowerup", true);
        outProbSpeedFactor = s["AI"]["outProbSpeedFactor"].AsFloat;
        outProbSwingFactor = s["AI"]["outProbSwingFactor"].AsFloat;
        aipcOutBowler = Numbers(s["AI"]["ProbConstants"]["outBowler"]);
        // UpdateEngagementFactors needs at least four numbers in both lists, else it leaves both
        // factors as they are, 1 at first. The Reset inside LoadCharacter runs before this in
        // Wake, so new lists count only from the next Reset.
        ebdpcHSRunsF = Numbers(s["EngagementMinsBasedDifficultyRunsF"]["HSMatch"]);
        ebdpcLoMatchRunsF = Numbers(s["EngagementMinsBasedDifficultyRunsF"]["LOMatch"]);

        var dptt = "User.dptt.";
        // The usual value is what the field holds now, not a constant, so a second call starts
        // from what the first one left.
        dptt_SaveMeContiDeltaRunsPercMax = Whole(dptt + "SaveMeDeltaRunsPercentMax", dptt_SaveMeContiDeltaRunsPercMax);
        dptt_NearMilestoneEnterDeltaRunsPercMin = Whole(dptt + "NearMilestoneRunsPercentMin", dptt_NearMilestoneEnterDeltaRunsPercMin);
        dptt_NearMilestoneMakeHardPercentInns =
            Whole(dptt + "NearMilestoneMakeHardPercentInns", dptt_NearMilestoneMakeHardPercentInns);

        foreach (var key in Wholes) Whole(key, 0);
        foreach (var key in Fractions) Fraction(key, 0);
        foreach (var key in Switches) Switch(key, false);

        // Keys are given without their section, which these three helpers put in front.
        int Whole(string key, int usual) => AppSettingsService.GetIntVal("BattingSettings." + key, usual, false, jn);
        float Fraction(string key, float usual) => AppSettingsService.GetFloatVal("BattingSettings." + key, usual, false, jn);
        bool Switch(string key, bool usual) => AppSettingsService.GetBoolVal("BattingSettings." + key, usual, false, jn);
        static float[] Numbers(Json list) => [.. list.Items.Select(static n => n.AsFloat)];
    }
}
