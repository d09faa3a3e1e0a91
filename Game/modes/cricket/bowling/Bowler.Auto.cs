/*
 * Takes from the settings what a bowler needs when the computer plays him, and works out how
 * strong his power-ups may be. UpdateAppSettings, which Wake calls in the other part of the class,
 * fills the ball lists of each arm through LoadBalls and then the curves and scales.
 * BowlingController reads the two chances for no-ball and wide when it chooses a delivery, and
 * BowlerTypeData draws from the ball lists. The boosts are percentages that come from the upgrade
 * tracks, up to the maxima that Wake has read.
 */
namespace DuridaRuvir;

// What the settings say of a bowler who plays by himself.
public sealed partial class Bowler
{
    /// <summary>
    /// Keys of the upgrade tracks. TrackOf gives null for a key that the service does not have, and
    /// the boost is then 0.
    /// </summary>
    private const string SpeedKey = "BowlingPowerupSpeed", SwingKey = "BowlingPowerupAero";

    /// <summary>Curve of the fastest swing of a bowler who plays by himself.</summary>
    public static float[] eqAIMaxSwingSpeedF = [];

    /// <summary>Curves by which he would use power-ups, bowl wides and no-balls, and tighten field and bowling.</summary>
    public float[] aipcBoostAero = [], aipcBoostSpeed = [], aipcBoostReflex = [], aipcBoostAgility = [], aipcHSBoostAero = [],
        aipcHSBoostSpeed = [], aipcHSBoostReflex = [], aipcHSBoostAgility = [], aipcHSNoball = [], aipcHSWide = [],
        aipcLOMatchNoball = [], aipcLOMatchWide = [], aipcHSBowlingChange = [], aipcLOMatchBowlingChange = [],
        aipcLOMatchTightenField = [], aipcLOMatchTightenBowling = [], aipcHSTightenField = [], aipcHSTightenBowling = [];
    public int loMatchNoballWideOffForFirstN, loMatchNoballWideOffForLastN;
    public int[] aibscAero = [], aibscSpeed = [], aibscReflex = [], aibscAgility = [];

    /// <summary>Percent chance that he bowls so, or that his side plays so.</summary>
    public float probAINoball, probAIWide, probAITightenField, probAITightenBowling;

    public float ProbAINoBall { get => probAINoball; set => probAINoball = value; }
    public float ProbAIWide { get => probAIWide; set => probAIWide = value; }
    public float ProbAITightenField { get => probAITightenField; set => probAITightenField = value; }
    public float ProbAITightenBowling { get => probAITightenBowling; set => probAITightenBowling = value; }
    public void UpdateProbAI() { }

    /// <summary>A ball already drawn stays as it is.</summary>
    public void UpdateAppSettings(Json jn)
    {
        // Settings without this block leave the balls, curves and scales as they were.
        if (!jn.Has("BowlingSettings")) return;
        LoadBalls(jn["BowlingSettings"]["BallProfileData"]);

        var ai = jn["BowlingSettings"]["AI"];
        var curves = ai["ProbConstants"];
        (aipcBoostAero, aipcBoostSpeed, aipcBoostReflex, aipcBoostAgility) =
            (Curve("boostAero"), Curve("boostSpeed"), Curve("boostReflex"), Curve("boostAgility"));
        (aipcHSBoostAero, aipcHSBoostSpeed, aipcHSBoostReflex, aipcHSBoostAgility) =
            (Curve("hsBoostAero"), Curve("hsBoostSpeed"), Curve("hsBoostReflex"), Curve("hsBoostAgility"));
        (aipcHSNoball, aipcHSWide, aipcLOMatchNoball, aipcLOMatchWide) =
            (Curve("highScoreNoball"), Curve("highScoreWide"), Curve("loMatchNoball"), Curve("loMatchWide"));
        (aipcHSBowlingChange, aipcLOMatchBowlingChange) = (Curve("highScoreBowlingChange"), Curve("loMatchBowlingChange"));
        (aipcLOMatchTightenField, aipcLOMatchTightenBowling) = (Curve("loMatchTightenField"), Curve("loMatchTightenBowling"));
        (aipcHSTightenField, aipcHSTightenBowling) = (Curve("highScoreTightenField"), Curve("highScoreTightenBowling"));
        // Two counts of deliveries, at the start and at the end, read from one nested object.
        var off = curves["loMatchWideNoballWideOffFor"];
        (loMatchNoballWideOffForFirstN, loMatchNoballWideOffForLastN) = (off["FirstN"].AsInt, off["LastN"].AsInt);
        var scales = ai["BoostScaleConstants"];
        (aibscAero, aibscSpeed, aibscReflex, aibscAgility) = (Scale("Aero"), Scale("Speed"), Scale("Reflex"), Scale("Agility"));

        // Both helpers read lists of any length, in the order of the settings; they differ in the
        // parent object and in the number type.
        float[] Curve(string key) => [.. curves[key].Items.Select(static v => v.AsFloat)];
        int[] Scale(string key) => [.. scales[key].Items.Select(static v => v.AsInt)];
    }

    private void LoadBalls(Json profiles)
    {
        // Goes by the arms he has, so profiles for an arm that is not in bowlerTypes are not read.
        foreach (var data in bowlerTypes)
        {
            // The batsman given here makes no difference, because the key depends on the arm only.
            string arm = GetProfileDataKey(data.type, eBatsmanType.RightHanded);
            // GetValues returns the sets in the order of their numbers, and GetBallData uses the
            // number of a set as its index here. The order must therefore be kept, and count,
            // which is no set, left out.
            data.iBallArr = [.. Enum.GetValues<eDeliverySetType>().Where(static s => s != eDeliverySetType.count)
                .Select(set => Read(profiles[arm][set.ToString()], $"{arm}.{set}"))];
        }

        static List<AutoBallData> Read(Json rows, string where)
        {
            // A row that is no list is logged and left out, so one bad ball does not cost the set
            // its others. The rows after it move up by one.
            var balls = new List<AutoBallData>(rows.Count);
            foreach (var row in rows.Items)
                if (row.IsArray) balls.Add(AutoBallData.Of(row));
                else UtilExt.GA_LogExceptionFormat("BowlingSettings.BallProfileData.{0} has a ball that is no list: {1}", false, where,
                    row.ToString());
            return balls;
        }
    }

    /// <summary>
    /// RightArm gives "RightArm" and every other value "LeftArm"; the names must match the keys
    /// under BallProfileData.
    /// </summary>
    public static string GetProfileDataKey(eBowlerType bowler, eBatsmanType batsman) =>
        bowler == eBowlerType.RightArm ? "RightArm" : "LeftArm";

    // ---- power-ups

    private static Upgradable? TrackOf(string key) => UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key) : null;

    public float GetAISwingBoost() => GetAIBoost(SwingKey, swingBoostMax);
    public float GetAISpeedBoost() => GetAIBoost(SpeedKey, speedBoostMax);
    public static float GetAIMaxSwingSpeedF() => 1;

    /// <summary>
    /// The first condition covers two cases that give 0: there is no track, or locked power-ups are
    /// barred and this one is locked. Otherwise he gets the maximum if AICanUsePowerupMaxLevel is
    /// set, and the track's present value if not. With a maximum of 20 and a present value of 5 the
    /// result is 20 or 5.
    /// </summary>
    private static float GetAIBoost(string key, float max) =>
        TrackOf(key) is not { } u || BowlingController.bLockedPowerupsUnusable && !u.IsUnlocked() ? 0
        : BowlingController.AICanUsePowerupMaxLevel ? max : u.GetValue();
}
