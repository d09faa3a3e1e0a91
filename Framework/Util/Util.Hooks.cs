/*
 * Lets framework code reach game logic through static delegate fields, which callers use by way of
 * wrapper methods. A wrapper that returns a value gives a fixed fallback while its field is null,
 * so callers need no null checks. The fields are shared by the whole process and read afresh at
 * each call, so a newly installed answer counts from the next call on.
 */
namespace DuridaRuvir;

// Questions that the framework asks the game. The game installs the answers at start-up; until then they are harmless.
public static partial class Util
{
    public static Action<Action>? s_ExecuteOnNextUpdate;
    /// <summary>
    /// Meant for a single answer, set by plain assignment: were several joined with +=, all would
    /// run, but only the last one's result would be returned.
    /// </summary>
    public static Func<int>? s_GetTotalStat1, s_GetTotalStat2;
    public static Func<bool>? s_IsTutorialOpen, s_AllTutorialsCompleted, s_IsPlayerBatting, s_HasWonCup;
    public static Func<string, bool>? s_IsTutorialCompleted;
    public static Func<Node?, bool>? s_TryShowRatemePrompt;
    public static Func<int, int, string>? s_GetGiftReceivedMsg;
    public static Func<int, int>? s_GetTotalWeeklyGoldMedals, s_GetTotalWeeklySilverMedals, s_GetTotalWeeklyBronzeMedals;
    public static Action<int>? s_ClearTopScore;
    public static Func<string[]>? s_kStrAllPowerups;
    public static Action<bool>? s_EnableGameCam;
    public static Action<string>? s_OnCPNDataColorChanged;
    public static Action? s_ReadLastPlayedGameMode, s_ShowStaminaToolTip;

    /// <summary>From any thread: runs in the next update on the main thread.</summary>
    public static void ExecuteOnNextUpdate(Action action)
    {
        // The pattern copies the field into a local, so clearing the field between the test and
        // the call cannot cause a null call. With no hook the action is dropped and logged, not
        // kept for later.
        if (s_ExecuteOnNextUpdate is { } post) post(action);
        else Log.Error("Util.s_ExecuteOnNextUpdate not defined");
    }

    public static int GetTotalStat1() => s_GetTotalStat1?.Invoke() ?? 0;
    public static int GetTotalStat2() => s_GetTotalStat2?.Invoke() ?? 0;
    public static bool IsTutorialOpen() => s_IsTutorialOpen?.Invoke() ?? false;
    /// <summary>
    /// The fallback is true here and false in IsTutorialOpen: without a game, no tutorial is
    /// showing and none is outstanding.
    /// </summary>
    public static bool IsTutorialCompleted(string key) => s_IsTutorialCompleted?.Invoke(key) ?? true;
    public static bool AllTutorialsCompleted() => s_AllTutorialsCompleted?.Invoke() ?? true;
    public static bool IsPlayerBatting() => s_IsPlayerBatting?.Invoke() ?? true;
    public static bool HasWonCup() => s_HasWonCup?.Invoke() ?? false;
    public static bool TryShowRatemePrompt(Node? goHideUnhide) => s_TryShowRatemePrompt?.Invoke(goHideUnhide) ?? false;
    /// <summary>
    /// The fallback also replaces a null that the installed hook itself returns, so callers get a
    /// text in either case; kStrAllPowerups does the same with an empty array.
    /// </summary>
    public static string GetGiftReceivedMsg(int coins, int diamonds) => s_GetGiftReceivedMsg?.Invoke(coins, diamonds) ?? "";
    public static int GetTotalWeeklyGoldMedals(int gameMode) => s_GetTotalWeeklyGoldMedals?.Invoke(gameMode) ?? 0;
    public static int GetTotalWeeklySilverMedals(int gameMode) => s_GetTotalWeeklySilverMedals?.Invoke(gameMode) ?? 0;
    public static int GetTotalWeeklyBronzeMedals(int gameMode) => s_GetTotalWeeklyBronzeMedals?.Invoke(gameMode) ?? 0;
    /// <summary>
    /// Without a hook this does nothing and logs nothing, unlike ExecuteOnNextUpdate.
    /// </summary>
    public static void ClearTopScore(int gameMode) => s_ClearTopScore?.Invoke(gameMode);
    public static string[] kStrAllPowerups() => s_kStrAllPowerups?.Invoke() ?? [];
    public static void EnableGameCam(bool enable) => s_EnableGameCam?.Invoke(enable);
    /// <summary>A nation of the table got other colours.</summary>
    public static void OnCPNDataColorChanged(string cc) => s_OnCPNDataColorChanged?.Invoke(cc);
    public static void ReadLastPlayedGameMode() => s_ReadLastPlayedGameMode?.Invoke();
    public static void ShowStaminaToolTip() => s_ShowStaminaToolTip?.Invoke();
}
