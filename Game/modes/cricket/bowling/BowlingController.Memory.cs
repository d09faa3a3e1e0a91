/*
 * Remembers, for each game mode, the last ball the computer chose, so that breaking off a delivery
 * does not give a new draw. Memory fetches the entry of the current mode, loading it at first use.
 * The automatic presses fill it and set bWasBowled to false, and OnDeliveryFinished sets it back
 * to true. The save methods write entries to Prefs, but AutoBallData stores nothing of itself, so
 * an entry loaded after a restart starts fresh.
 */
namespace DuridaRuvir;

// A ball that was chosen and never bowled to its end comes again, in each mode its own.
public sealed partial class BowlingController
{
    public sealed class DeliveryData
    {
        public AutoBallData pitchPoint;
        public float swing, speed;
        public int bowlerType, iFieldLayout;
        /// <summary>
        /// True means that nothing is pending, so a fresh entry leads to a new draw.
        /// </summary>
        public bool bWasBowled = true;
        public float boostSwing, boostSpeed, boostReflex, boostAgility;
    }

    private const string PrefKey = "aiPrevDelivery.";
    /// <summary>
    /// The modes that SaveAllAIPreDeliveries writes; any other mode is saved only by a direct call.
    /// </summary>
    private static readonly GameMode[] Kept =
    [
        GameMode.HighScore, GameMode.QuickMatch, GameMode.TournamentInns1, GameMode.TournamentInns2, GameMode.TournamentInns3,
        GameMode.TournamentInns5, GameMode.TournamentInns7, GameMode.TournamentInns9
    ];

    public readonly Dictionary<GameMode, DeliveryData> aiPrevDelivery = [];

    /// <summary>
    /// The entry is put into the dictionary when it is loaded, so that later calls get the same
    /// object and changes to it last.
    /// </summary>
    private DeliveryData Memory => aiPrevDelivery.TryGetValue(Globals.gameMode, out var m) ? m
        : aiPrevDelivery[Globals.gameMode] = LoadAIPrevDelivery(Globals.gameMode);

    /// <summary>One that cannot be read is as good as none, and so is one without its ball.</summary>
    public static DeliveryData LoadAIPrevDelivery(GameMode mode)
    {
        var made = new DeliveryData();
        string text = Prefs.GetText(PrefKey + mode).Trim();
        if (text.Length == 0) return made;
        if (Json.Parse(text) is not { IsObject: true } jn)
        {
            UtilExt.GA_LogException("The last delivery of a mode cannot be read: " + text, false);
            return made;
        }
        // AutoBallData.SetJsonNode adds no "pp", so what SaveAIPrevDelivery writes is left here
        // with the default values.
        if (!jn.Has("pp")) return made;
        made.pitchPoint.FromJson(jn["pp"]);
        (made.swing, made.speed) = (jn["sw"].AsFloat, jn["sp"].AsFloat);
        (made.bowlerType, made.iFieldLayout, made.bWasBowled) = (jn["bwTy"].AsInt, jn["fl"].AsInt, jn["wb"].AsBool);
        (made.boostSwing, made.boostSpeed) = (jn["bsw"].AsFloat, jn["bsp"].AsFloat);
        (made.boostReflex, made.boostAgility) = (jn["bre"].AsFloat, jn["bag"].AsFloat);
        return made;
    }

    public void SaveAIPrevDelivery(GameMode mode)
    {
        // A mode that has no entry yet keeps the text it has in Prefs.
        if (!aiPrevDelivery.TryGetValue(mode, out var m)) return;
        var jn = m.pitchPoint.SetJsonNode(Json.NewObject(), "pp");
        jn["sw"] = Util.ToString(m.swing);
        jn["sp"] = Util.ToString(m.speed);
        jn["bwTy"] = Util.ToString(m.bowlerType);
        jn["fl"] = Util.ToString(m.iFieldLayout);
        jn["wb"] = m.bWasBowled ? "true" : "false";
        jn["bsw"] = Util.ToString(m.boostSwing);
        jn["bsp"] = Util.ToString(m.boostSpeed);
        jn["bre"] = Util.ToString(m.boostReflex);
        jn["bag"] = Util.ToString(m.boostAgility);
        Prefs.SetText(PrefKey + mode, jn.ToString());
    }

    public void SaveAllAIPreDeliveries()
    {
        foreach (var mode in Kept) SaveAIPrevDelivery(mode);
    }
}
