using System.Reflection;

namespace DuridaRuvir;

[Flags]
internal enum HookKinds
{
    None = 0, FirstFrame = 1, Update = 2, LateUpdate = 4, FixedUpdate = 8, Focus = 16, Quit = 32,
}

/// <summary>
/// Runs the tree: who is awake, who gets which hook, in which order. One frame is: input edges, fixed physics steps, updates,
/// routines, animation poses, late updates, drawing, end-of-frame waiters.
/// </summary>
public static class World
{
    private static readonly HookList FirstFrames = new(), Updates = new(), LateUpdates = new(), FixedUpdates = new(), Focusers = new(), Quitters = new();
    private static readonly Dictionary<Type, HookKinds> KindsOfType = [];
    private static readonly List<EngineObject> Doomed = [];
    private static readonly Stack<List<Node>> SpareLists = new();
    private static double _fixedDebt;

    /// <summary>Steps that other parts of the engine add to the frame, in the order of the frame.</summary>
    internal static Action? OnInputEdges { get; set; }
    internal static Action? OnPhysicsStep { get; set; }
    internal static Action? OnPoses { get; set; }
    internal static Action? OnBeforeDraw { get; set; }
    /// <summary>Draws the frame; set by the desktop, absent without a window.</summary>
    public static Action? Draw { get; set; }

    /// <summary>False while the window is minimised, closed or suspended: then no frame runs.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>Number of hook calls of the last frame, for the meters.</summary>
    public static int UpdatesLastFrame { get; private set; }

    /// <summary>One frame of <paramref name="realSeconds"/>.</summary>
    public static void Step(double realSeconds)
    {
        Time.Pass(realSeconds);
        if (!HasFocus) return;
        realSeconds = Math.Clamp(realSeconds, 0, 1);
        Time.FrameCount++;
        Time.UnscaledDeltaTime = (float)realSeconds;
        Time.UnscaledTime += realSeconds;
        double game = realSeconds * Time.TimeScale;
        // A long hitch must not let the game jump: it slows down instead.
        if (game > 1.0 / 3) game = 1.0 / 3;
        Time.DeltaTime = (float)game;
        Time.GameTime += game;

        MainThread.Advance();
        Input.Attach();
        Guarded(OnInputEdges);
        _fixedDebt += game;
        for (int i = 0; _fixedDebt >= Time.FixedDeltaTime; i++)
        {
            _fixedDebt -= Time.FixedDeltaTime;
            if (i >= 20) { _fixedDebt = 0; break; }
            FixedUpdates.Run(static c => c.FixedUpdate());
            Guarded(OnPhysicsStep);
        }
        Scenes.Advance();
        FirstFrames.RunOnce(static c => { c.FirstFrameDone = true; c.FirstFrame(); });
        UpdatesLastFrame = Updates.Run(static c => c.Update());
        DelayedCalls.Advance();
        Routine.Advance();
        Guarded(OnPoses);
        UpdatesLastFrame += LateUpdates.Run(static c => c.LateUpdate());
        DestroyDoomed();
        Guarded(OnBeforeDraw);
        Guarded(Draw);
        Routine.AdvanceEndOfFrame();
        DestroyDoomed();
    }

    /// <summary>Tells every active component; without focus no frame runs.</summary>
    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        Host.SkipTimeAway();
        if (focus) Focusers.Run(static c => c.FocusChanged(true));
        else Focusers.Run(static c => c.FocusChanged(false));
        Prefs.Flush();
    }

    /// <summary>Tells every active component that the program ends, then writes the preferences.</summary>
    public static void Quit()
    {
        Quitters.Run(static c => c.Quitting());
        Prefs.Flush();
    }

    private static void Guarded(Action? step)
    {
        if (step is null) return;
        try { step(); } catch (Exception e) { Log.Exception(e); }
    }

    // ---- waking and sleeping

    internal static void ApplyTree(Node top, bool live)
    {
        var changed = SpareLists.Count > 0 ? SpareLists.Pop() : new List<Node>(32);
        bool aboveActive = live && (top.Parent is null || top.Parent.ActiveInTree);
        Mark(top, live, aboveActive, changed);
        // The list is fixed before the first hook runs: what was active when its tree came in wakes even if an earlier wake switched the root off.
        foreach (var node in changed)
        {
            var list = node.Components;
            for (int i = 0; i < list.Count; i++)
            {
                var c = list[i];
                if (node.ActiveInTree || !c.Woken && live) Activate(c);
                else Deactivate(c);
            }
        }
        changed.Clear();
        SpareLists.Push(changed);
    }

    private static void Mark(Node node, bool live, bool aboveActive, List<Node> changed)
    {
        bool active = aboveActive && node.ActiveSelf;
        node.IsLive = live;
        if (node.ActiveInTree != active)
        {
            node.ActiveInTree = active;
            changed.Add(node);
        }
        for (int i = 0; i < node.ChildCount; i++) Mark(node.Child(i), live, active, changed);
    }

    internal static void Activate(Component c)
    {
        if (c.IsDestroyed) return;
        if (!c.Woken)
        {
            c.Woken = true;
            c.Hooks = KindsOf(c.GetType());
            try { c.Wake(); } catch (Exception e) { Log.Exception(e); }
        }
        ApplyEnabled(c);
    }

    internal static void ApplyEnabled(Component c)
    {
        bool on = c.ActiveAndEnabled && !c.IsDestroyed;
        if (on == c.EnabledSeen || !c.Woken) return;
        c.EnabledSeen = on;
        if (on)
        {
            Register(c);
            try { c.WhenEnabled(); } catch (Exception e) { Log.Exception(e); }
        }
        else
        {
            Unregister(c);
            try { c.WhenDisabled(); } catch (Exception e) { Log.Exception(e); }
        }
    }

    private static void Deactivate(Component c)
    {
        ApplyEnabled(c);
        Routine.StopAllOf(c);
        DelayedCalls.CancelAll(c);
    }

    private static void Register(Component c)
    {
        if (!c.FirstFrameDone && (c.Hooks & HookKinds.FirstFrame) != 0) FirstFrames.Add(c);
        else c.FirstFrameDone = true;
        if ((c.Hooks & HookKinds.Update) != 0) Updates.Add(c);
        if ((c.Hooks & HookKinds.LateUpdate) != 0) LateUpdates.Add(c);
        if ((c.Hooks & HookKinds.FixedUpdate) != 0) FixedUpdates.Add(c);
        if ((c.Hooks & HookKinds.Focus) != 0) Focusers.Add(c);
        if ((c.Hooks & HookKinds.Quit) != 0) Quitters.Add(c);
    }

    private static void Unregister(Component c)
    {
        if ((c.Hooks & HookKinds.FirstFrame) != 0) FirstFrames.Remove(c);
        if ((c.Hooks & HookKinds.Update) != 0) Updates.Remove(c);
        if ((c.Hooks & HookKinds.LateUpdate) != 0) LateUpdates.Remove(c);
        if ((c.Hooks & HookKinds.FixedUpdate) != 0) FixedUpdates.Remove(c);
        if ((c.Hooks & HookKinds.Focus) != 0) Focusers.Remove(c);
        if ((c.Hooks & HookKinds.Quit) != 0) Quitters.Remove(c);
    }

    private static HookKinds KindsOf(Type type)
    {
        if (KindsOfType.TryGetValue(type, out var kinds)) return kinds;
        kinds = Has(nameof(Component.FirstFrame), HookKinds.FirstFrame) | Has(nameof(Component.Update), HookKinds.Update)
            | Has(nameof(Component.LateUpdate), HookKinds.LateUpdate) | Has(nameof(Component.FixedUpdate), HookKinds.FixedUpdate)
            | Has(nameof(Component.FocusChanged), HookKinds.Focus) | Has(nameof(Component.Quitting), HookKinds.Quit);
        return KindsOfType[type] = kinds;

        HookKinds Has(string name, HookKinds kind)
        {
            for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
                foreach (var m in t.GetMember(name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (((MethodInfo)m).GetBaseDefinition().DeclaringType == typeof(Component)) return kind;
            return HookKinds.None;
        }
    }

    // ---- destroying

    internal static void DestroyAtFrameEnd(EngineObject o)
    {
        if (!o.IsDestroyed) Doomed.Add(o);
    }

    private static void DestroyDoomed()
    {
        for (int i = 0; i < Doomed.Count; i++)
        {
            if (Doomed[i] is Node n) DestroyNow(n);
            else if (Doomed[i] is Component c) DestroyNow(c);
        }
        Doomed.Clear();
    }

    internal static void DestroyNow(Component c)
    {
        if (c.IsDestroyed) return;
        bool woken = c.Woken;
        c.IsDestroyed = true;
        Deactivate(c);
        if (woken) try { c.WhenDestroyed(); } catch (Exception e) { Log.Exception(e); }
        c.Node.Detach(c);
    }

    internal static void DestroyNow(Node node)
    {
        if (node.IsDestroyed) return;
        if (node.IsLive) ApplyTree(node, false);
        node.RemoveFromParent();
        Bury(node);
    }

    private static void Bury(Node node)
    {
        if (node.IsDestroyed) return;
        node.IsDestroyed = true;
        for (int i = 0; i < node.Components.Count; i++)
        {
            var c = node.Components[i];
            if (c.IsDestroyed) continue;
            c.IsDestroyed = true;
            Routine.StopAllOf(c);
            DelayedCalls.CancelAll(c);
            if (c.Woken) try { c.WhenDestroyed(); } catch (Exception e) { Log.Exception(e); }
        }
        for (int i = node.ChildCount - 1; i >= 0; i--) Bury(node.Child(i));
    }

    /// <summary>Components of one hook, in the order they came; may change while it runs. Newcomers wait for the next pass.</summary>
    private sealed class HookList
    {
        private readonly List<Component?> _items = new(64);
        private int _running;
        private bool _holes;

        public void Add(Component c) => _items.Add(c);

        public void Remove(Component c)
        {
            int i = _items.IndexOf(c);
            if (i < 0) return;
            if (_running == 0) _items.RemoveAt(i);
            else { _items[i] = null; _holes = true; }
        }

        public int Run(Action<Component> call)
        {
            int calls = 0;
            _running++;
            for (int i = 0, n = _items.Count; i < n; i++)
            {
                if (_items[i] is not { } c) continue;
                if (!c.FirstFrameDone && (c.Hooks & HookKinds.FirstFrame) != 0 && !ReferenceEquals(this, Focusers) && !ReferenceEquals(this, Quitters)) continue;
                calls++;
                try { call(c); } catch (Exception e) { Log.Exception(e); }
            }
            Done();
            return calls;
        }

        /// <summary>Runs each once and forgets it, also those that come while it runs.</summary>
        public void RunOnce(Action<Component> call)
        {
            if (_items.Count == 0) return;
            _running++;
            for (int i = 0; i < _items.Count; i++)
            {
                if (_items[i] is not { } c) continue;
                _items[i] = null;
                try { call(c); } catch (Exception e) { Log.Exception(e); }
            }
            _holes = true;
            Done();
        }

        private void Done()
        {
            if (--_running > 0 || !_holes) return;
            _holes = false;
            _items.RemoveAll(static c => c is null);
        }
    }
}
