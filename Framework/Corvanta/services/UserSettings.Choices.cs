/*
 * Keeps each option as a text picked from a fixed list, held in a Choice that knows its key, its
 * list and its starting text. LoadFromPlayerPrefs runs Load over Choices and has to do so before
 * an option is read, since Text is empty until then. A SetNext method moves one place on and
 * stores the new text. The index getters look the text up again, while the bowling delay and the
 * swipe factor use the remembered Index.
 */
namespace DuridaRuvir;

// Options that step through a list of texts, wrapping round.
public static partial class UserSettings
{
    public const string STR_SETTINGS_PLAYSPEED = "PlaySpeed", STR_SETTINGS_SWIPESPEED = "SwipeSpeed", STR_RUNRATE_TYPE = "RunRateType",
        STR_FIELDMAP_SIZE = "FieldMapSize", STR_MILESTONES_SIZE = "MilestonesSize", STR_BALLSPEED_SIZE = "BallSpeedSize",
        STR_UNDODELIVERY_SIZE = "UndoDeliverySize", STR_CONTROLS_ALPHA = "ControlsAlpha";

    /// <summary>
    /// The texts themselves are stored, so a renamed entry no longer matches what a player has
    /// saved, while a reordered one still does.
    /// </summary>
    public static readonly string[] PlaySpeedNames = ["VerySlow", "Slow", "Medium", "Fast"];
    public static readonly string[] SwipeSpeedNames = ["Slow", "Medium", "Fast"];
    public static readonly string[] RunRateTypeNames = ["RunsPerDelivery", "RunsPerOver"];
    public static readonly string[] FieldMapSizeNames = ["0.6", "0.8", "1", "1.2"];
    public static readonly string[] MilestonesSizeNames = ["0", "0.8", "1"];
    public static readonly string[] BallSpeedSizeNames = ["0", "0.8", "1"];
    public static readonly string[] UndoDeliverySizeNames = ["0.5", "0.7", "1"];
    public static readonly string[] ControlsAlphaNames = ["0.2", "0.4", "0.6", "0.8", "1"];
    /// <summary>
    /// Matched by position with PlaySpeedNames: "VerySlow" waits 3 and "Fast" waits 0.
    /// </summary>
    private static readonly float[] playSpeedDelays = [3, 2, 1, 0];
    /// <summary>
    /// Matched by position with SwipeSpeedNames, so "Medium" gives 225 until SetSwipeSpeedFactors
    /// puts another array here.
    /// </summary>
    private static float[] swipeSpeedFactors = [150, 225, 300];

    /// <summary>
    /// Static fields are initialised in the order they are written, so the name lists must stand
    /// above these and Choices below, or nulls would be taken over.
    /// </summary>
    private static readonly Choice playSpeed = new(STR_SETTINGS_PLAYSPEED, "Fast", PlaySpeedNames),
        swipeSpeed = new(STR_SETTINGS_SWIPESPEED, "Medium", SwipeSpeedNames),
        runRateType = new(STR_RUNRATE_TYPE, "RunsPerOver", RunRateTypeNames),
        fieldMapSize = Size(STR_FIELDMAP_SIZE, FieldMapSizeNames),
        milestonesSize = Size(STR_MILESTONES_SIZE, MilestonesSizeNames),
        ballSpeedSize = Size(STR_BALLSPEED_SIZE, BallSpeedSizeNames),
        undoDeliverySize = Size(STR_UNDODELIVERY_SIZE, UndoDeliverySizeNames),
        controlsAlpha = new(STR_CONTROLS_ALPHA, "1", ControlsAlphaNames);
    /// <summary>
    /// Loading reaches only what is listed here; a Choice left out would keep its empty Text.
    /// </summary>
    private static readonly Choice[] Choices =
        [playSpeed, swipeSpeed, runRateType, fieldMapSize, milestonesSize, ballSpeedSize, undoDeliverySize, controlsAlpha];

    public static string PlaySpeed => playSpeed.Text;
    public static string SwipeSpeed => swipeSpeed.Text;
    public static string RunRateType => runRateType.Text;
    public static string FieldMapSize => fieldMapSize.Text;
    public static string MilestonesSize => milestonesSize.Text;
    public static string BallSpeedSize => ballSpeedSize.Text;
    public static string UndoDeliverySize => undoDeliverySize.Text;
    public static string ControlsAlpha => controlsAlpha.Text;

    public static void SetNextPlaySpeed() => playSpeed.Next();
    public static void SetNextSwipeSpeed() => swipeSpeed.Next();
    public static void SetNextRunRateType() => runRateType.Next();
    public static void SetNextFieldMapSize() => fieldMapSize.Next();
    public static void SetNextMilestonesSize() => milestonesSize.Next();
    public static void SetNextBallSpeedSize() => ballSpeedSize.Next();
    public static void SetNextUndoDeliverySize() => undoDeliverySize.Next();
    public static void SetNextControlsAlpha() => controlsAlpha.Next();

    /// <summary>
    /// More than a lookup: for a text that is not in the list, FindIndex also stores the
    /// replacement.
    /// </summary>
    public static int GetPlaySpeedIndex() => playSpeed.FindIndex();
    public static int GetSwipeSpeedIndex() => swipeSpeed.FindIndex();
    public static int GetRunRateTypeIndex() => runRateType.FindIndex();
    public static int GetFieldMapSizeIndex() => fieldMapSize.FindIndex();
    public static int GetMilestonesSizeIndex() => milestonesSize.FindIndex();
    public static int GetBallSpeedSizeIndex() => ballSpeedSize.FindIndex();
    public static int GetUndoDeliverySizeIndex() => undoDeliverySize.FindIndex();
    public static int GetControlsAlphaIndex() => controlsAlpha.FindIndex();

    /// <summary>Seconds before the next delivery.</summary>
    public static float PlaySpeedBowlDelay() => playSpeedDelays[playSpeed.Index];
    public static float GetSwipeSpeedFactor() => swipeSpeedFactors[swipeSpeed.Index];
    /// <summary>
    /// Keeps the caller's array itself, not a copy. It needs an entry for each of the three swipe
    /// speeds, or GetSwipeSpeedFactor would reach past its end.
    /// </summary>
    public static void SetSwipeSpeedFactors(float[] factors) => swipeSpeedFactors = factors;

    /// <summary>
    /// The place of "1" becomes the fallback, position 2 in FieldMapSizeNames for example. The list
    /// must contain "1", as -1 could not be used as an index.
    /// </summary>
    private static Choice Size(string key, string[] names) => new(key, "1", names, Array.IndexOf(names, "1"));

    private sealed class Choice(string key, string start, string[] names, int otherwise = 0)
    {
        public string Text { get; private set; } = "";
        /// <summary>
        /// Follows Text on loading and stepping; 0 before the first Load.
        /// </summary>
        public int Index { get; private set; }

        public void Load()
        {
            Text = Prefs.GetText(key, start);
            Index = FindIndex();
        }

        /// <summary>
        /// The remainder leads from the last entry to the first: "Fast" is 3, and (3 + 1) % 4 gives
        /// 0. An unknown text is replaced first, and the step then starts from the replacement.
        /// </summary>
        public void Next() => Take((FindIndex() + 1) % names.Length);

        /// <summary>
        /// A text that is not in the list, from another version, gives way to the first one; a size to the usual one, or what it is of
        /// might not be there at all.
        /// </summary>
        public int FindIndex()
        {
            int i = Array.IndexOf(names, Text);
            if (i >= 0) return i;
            UtilExt.GA_LogException("Invalid " + key + ": " + Text, false);
            // Storing the replacement lets the next lookup succeed, so the same text is not
            // reported again.
            Take(otherwise);
            return otherwise;
        }

        private void Take(int index)
        {
            // Set before the early return, so that Index is right even when the text stays and
            // nothing is stored.
            Index = index;
            if (Text == names[index]) return;
            Text = names[index];
            Prefs.SetText(key, Text);
        }
    }
}
