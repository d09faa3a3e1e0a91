namespace DuridaRuvir;

// The chores of screens: tweens, tables, lists that scroll, the activity indicator, scene loads.
public static partial class UtilExt
{
    public static bool bActivityIndicatorActive;
    /// <summary>Frames in which the indicator can appear before a load takes the main thread.</summary>
    public static int loadSceneDelayFrames = 20;
    /// <summary>The in-game screen; installed by the game.</summary>
    public static Func<BaseScreen?>? s_GetGameScreen, s_GetMenuScreen;
    /// <summary>The last try to load the in-game screen failed.</summary>
    public static Func<bool>? s_CannotLoadGame;
    public static Action<eCurrency>? s_OnBtnUpgradeShopItemMine;

    public static BaseScreen? GetGameScreen() => s_GetGameScreen?.Invoke().OrNull();
    public static BaseScreen? GetMenuScreen() => s_GetMenuScreen?.Invoke().OrNull();
    public static void OnBtnUpgradeShopItemMine(eCurrency curType) => s_OnBtnUpgradeShopItemMine?.Invoke(curType);

    // ---- tweens

    /// <summary>Lets the tween fly from one node's place in the world to another's.</summary>
    public static void SetTweenFromTo(TweenPosition tp, Node from, Node to)
    {
        Vector3 Local(Node n) => tp.Node.Parent?.InverseTransformPoint(n.Position) ?? n.Position;
        tp.From = Local(from);
        tp.To = Local(to);
    }

    /// <summary>From the end where that direction starts; nothing on a switched-off node.</summary>
    public static void TWResetAndPlay(Tween tw, bool forward)
    {
        if (!tw.Node.ActiveInTree) return;
        if (forward) tw.ToStart();
        else tw.ToEnd();
        tw.Play(forward);
    }

    /// <summary>Fades a group out from what is seen of it now: one that is away stays away.</summary>
    public static void TWPlayOut(Tween tw)
    {
        if (!tw.Node.ActiveInTree) return;
        if (!tw.IsPlaying) tw.Factor = tw.Node.Get<Panel>() is { Alpha: 0 } ? 0 : 1;
        tw.Play(false);
    }

    public static async Routine corTWResetAndPlay(Tween? tw, bool forward)
    {
        if (!tw.Exists() || !tw.Node.ActiveInTree) return;
        TWResetAndPlay(tw, forward);
        await Yielders.WaitOnTween(tw);
    }

    /// <summary>Starts or resets the first tween below the node.</summary>
    public static void Highlight(Node? t, bool bHighlight)
    {
        if (!t.Exists() || Util.GetComponentInDescendents<Tween>(t) is not { } tw) return;
        if (bHighlight) tw.Play(true);
        else tw.ToStart();
    }

    /// <summary>Writes words with a number at their "{0}". Takes no memory: it may change with any kick.</summary>
    public static void SetText(Label label, string words, string number)
    {
        int at = words.IndexOf("{0}", StringComparison.Ordinal);
        if (at < 0)
        {
            label.Text = words;
            return;
        }
        Span<char> letters = stackalloc char[words.Length - 3 + number.Length];
        words.AsSpan(0, at).CopyTo(letters);
        number.CopyTo(letters[at..]);
        words.AsSpan(at + 3).CopyTo(letters[(at + number.Length)..]);
        label.SetText(letters);
    }

    // ---- lists

    /// <summary>Glides the list that holds the item until the item is in view.</summary>
    public static async Routine corScrollTo(Component? mb)
    {
        await Yielders.WaitUnscaledTime(0.5f); // until the list has been laid out
        if (mb.Exists()) Util.GetComponentInUpTree<DragPanel>(mb.Node)?.ScrollTo(mb.Node);
    }

    /// <summary>Checks the box without telling anybody and brings it into view, also when its screen's own routines end.</summary>
    public static Routine corSetChkAndScrollTo(CheckBox? chkBx)
    {
        if (!chkBx.Exists()) return default;
        chkBx.SetWithoutNotify(true);
        TimerService.m_Instance.Run(corScrollTo(chkBx));
        return default;
    }

    // ---- tables: an absent one is ignored

    public static void RepositionTable(Table? table, bool onNextUpdate = false)
    {
        if (!table.Exists()) return;
        if (onNextUpdate) TimerService.m_Instance.ExecuteOnNextUpdate(() => table.OrNull()?.Reposition());
        else table.Reposition();
    }

    public static void RepositionTable(Node? t, bool onNextUpdate = false) => RepositionTable(t.OrNull()?.Get<Table>(), onNextUpdate);

    public static void RepositionTableInParent(Node? t, bool onNextUpdate = false)
    {
        if (t.Exists()) RepositionTable(Util.GetComponentInParent<Table>(t), onNextUpdate);
    }

    public static void RepositionTableInParent(Component? mb, bool onNextUpdate = false) =>
        RepositionTableInParent(mb.OrNull()?.Node, onNextUpdate);
    public static void RepositionTableInGrandParent(Component? mb, bool onNextUpdate = false) =>
        RepositionTableInParent(mb.OrNull()?.Node.Parent, onNextUpdate);
    /// <summary>The table that many levels above the node; 0 is the node itself.</summary>
    public static void RepositionTableInUptree(Node? t, bool onNextUpdate, int upLevel) =>
        RepositionTable(t.OrNull()?.Ancestor(upLevel), onNextUpdate);
    public static void RepositionTableInUptree(Component? mb, bool onNextUpdate, int upLevel) =>
        RepositionTableInUptree(mb.OrNull()?.Node, onNextUpdate, upLevel);

    // ---- loading

    /// <summary>Not counted: the first stop hides it.</summary>
    public static void StartActivityIndicator()
    {
        if (bActivityIndicatorActive) return;
        bActivityIndicatorActive = true;
        LoadingIndicator.Show();
    }

    public static void StopActivityIndicator()
    {
        if (!bActivityIndicatorActive) return;
        bActivityIndicatorActive = false;
        LoadingIndicator.Hide();
    }

    /// <summary>
    /// The screen that comes with the scene stops the indicator when it shows. A scene that cannot be had is named to the player.
    /// </summary>
    public static void LoadSceneAdditive(string sceneName, Action<LoadOperation?>? onLoaded = null)
    {
        StartActivityIndicator();
        TimerService.m_Instance.DelayedCall_Frames(loadSceneDelayFrames, () =>
        {
            var load = Scenes.LoadAsync(sceneName);
            if (load is null) Done(null);
            else load.Completed += Done;
        });

        void Done(LoadOperation? load)
        {
            onLoaded?.Invoke(load);
            if (load?.Scene is null) SayMissing(sceneName);
        }
    }

    /// <summary>Why a scene is not there: missing for good, or worth another try.</summary>
    public static string WhyMissing(string sceneName) =>
        Scenes.CanLoad(sceneName) ? Loc("msgSceneFailed") : Util.FormatUI(Loc("msgSceneMissing"), sceneName);

    /// <summary>Says that a scene cannot be had, and leads back to the menu.</summary>
    public static void SayMissing(string sceneName)
    {
        StopActivityIndicator();
        DialogService.Get().ShowMessge(Loc("Error"), WhyMissing(sceneName), MessageBoxType.OK, static _ =>
        {
            // Another screen goes on by itself; a match whose next screen is missing does not.
            if (BaseScreen.GetTotalActiveScreens() > (GetGameScreen() is { } match && BaseScreen.IsScreenActive(match) ? 1 : 0)) return;
            BaseScreen.HideAllActiveScreens();
            Menu.s_Show(null);
        });
    }

    /// <summary>Takes everything off the screen, for the last message before a restart.</summary>
    public static void DeactivateAllObjects()
    {
        foreach (var scene in Scenes.Loaded.Append(Scenes.Persistent).ToArray())
            foreach (var root in scene.Roots.ToArray()) root.SetActive(false);
    }

    /// <summary>Two screens that must never be open together are: says who asked for each.</summary>
    public static void LogDoubleScreenActiveException(string? stackTrace1, string? stackTrace2)
    {
        static string Short(string label, string? trace) =>
            Util.Substring(Util.GetCompressedExcpetionString(label, trace).Replace("System.Environment.get_StackTrace,", ""), 185);
        GA_LogException(Util.Format("DoubleScreenActive {0} ||| {1}", Short("ST1", stackTrace1), Short("ST2", stackTrace2)), false);
    }

    public static void TryDispatchHits() { }
}
