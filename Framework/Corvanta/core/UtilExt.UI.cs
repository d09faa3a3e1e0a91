/*
 * Helps screens with tweens, table layout, the activity indicator, additive scene loads and frame
 * rate. The table helpers accept a table, a node or a component and tolerate null, so a screen can
 * call them while parts of it are absent. Frame rate and quality go through the engine's global
 * settings, so a change there affects the whole game and not one screen.
 */
namespace DuridaRuvir;

// The chores of screens: tweens, tables, the activity indicator, scene loads, frame rate.
public static partial class UtilExt
{
    public static bool bActivityIndicatorActive;
    public static int loadSceneDelayFrames = 20;

    public static void SetTweenFromTo(TweenPosition tp, Node from, Node to) { }
    public static void TWResetAndPlay(Tween tw, bool forward) { }
    /// <summary>
    /// Finishes when the wait on the tween does, so a caller can await it before its next step. A
    /// null tween is handed on to that wait.
    /// </summary>
    public static async Routine corTWResetAndPlay(Tween? tw, bool forward) => await Yielders.WaitOnTween(tw);
    public static void Highlight(Node? t, bool bHighlight) { }
    public static Routine corScrollTo(Component? mb) => default;
    public static Routine corSetChkAndScrollTo(CheckBox? chkBx) => default;

    /// <summary>
    /// A null table is passed over, so callers need no test of their own.
    /// </summary>
    public static void RepositionTable(Table? table, bool onNextUpdate = false) => table.OrNull()?.Reposition();
    /// <summary>
    /// Looks for the table on this very node, not on its parents or children, then uses the
    /// overload above. A null node ends there without effect.
    /// </summary>
    public static void RepositionTable(Node? t, bool onNextUpdate = false) => RepositionTable(t.OrNull()?.Get<Table>(), onNextUpdate);
    public static void RepositionTableInParent(Component? mb, bool onNextUpdate = false) { }
    public static void RepositionTableInParent(Node? t, bool onNextUpdate = false) { }
    public static void RepositionTableInGrandParent(Component? mb, bool onNextUpdate = false) { }
    public static void RepositionTableInUptree(Component? mb, bool onNextUpdate, int upLevel) { }
    public static void RepositionTableInUptree(Node? t, bool onNextUpdate, int upLevel) { }

    /// <summary>The box around the renderers and widgets of a tree.</summary>
    public static (Vector3 Center, Vector3 Extents) GetBoundsFast(Node go, bool bWorldSpace) => default;
    public static void PanelDisabled(Node go) { }

    public static void StartActivityIndicator() { }
    public static void StopActivityIndicator() { }
    public static void LoadSceneAdditive(string sceneName) { }
    public static void DeactivateAllObjects() { }

    /// <summary>
    /// The rate that is asked for, not the one reached.
    /// </summary>
    public static int GetFPSSet() => Time.TargetFrameRate;
    public static void SetFPS(int fps) { }
    public static int GetFullFPS() => 60;
    public static void SetFullFPS() { }
    public static void SetMediumFPS() { }
    /// <summary>
    /// The index goes to the engine without a range check, so the caller must pass a valid one.
    /// </summary>
    public static void SetGraphicsQuality(int indx) => Quality.Level = indx;
    public static void LogDoubleScreenActiveException(string stackTrace1, string stackTrace2) { }
    public static void TryDispatchHits() { }
}
