/*
 * Carries nodes and components through waking, enabling, disabling and destruction. A change to a
 * tree runs in two passes: Mark first sets the flags on the nodes and collects the components
 * whose node changed state, and only then do hooks run, through Activate or Deactivate. Both lead
 * to ApplyEnabled, where components join and leave the hook lists that World.Step runs.
 * Destruction is either immediate or queued in Doomed, which Step empties twice a frame. An
 * exception from a hook is logged, so the remaining components still get their turn.
 */
namespace DuridaRuvir;

// Waking, sleeping and destroying.
public static partial class World
{
    private static readonly List<EngineObject> Doomed = [];
    /// <summary>
    /// A stack, not one list: a hook may change another tree while the outer call is still walking
    /// its own list.
    /// </summary>
    private static readonly Stack<List<Component>> SpareLists = new();

    /// <summary>Hears of each component that is about to wake. What it throws is taken for the component's own failure.</summary>
    public static Action<Component>? Waking { get; set; }

    /// <summary>
    /// Applies a change of switch or parent to a tree: wakes, enables, disables. An earlier hook may switch a later node off or on again.
    /// </summary>
    internal static void ApplyTree(Node top, bool live)
    {
        var changed = Borrow();
        // A root counts as standing below an active parent; with live false the whole tree is
        // marked inactive, whatever its switches say.
        Mark(top, live, live && top.Parent is null or { ActiveInTree: true }, changed);
        foreach (var c in changed)
        {
            if (c.Node.ActiveInTree) Activate(c);
            else Deactivate(c);
        }
        GiveBack(changed);
    }

    /// <summary>Wakes a scene that was just built. What was active in it wakes, even if an earlier wake switched it off.</summary>
    internal static void Enter(Scene scene)
    {
        var active = Borrow();
        foreach (var root in scene.Roots) Mark(root, true, true, active);
        foreach (var c in active) Activate(c);
        GiveBack(active);
    }

    private static List<Component> Borrow() => SpareLists.Count > 0 ? SpareLists.Pop() : new List<Component>(32);

    private static void GiveBack(List<Component> list)
    {
        list.Clear();
        SpareLists.Push(list);
    }

    private static void Mark(Node node, bool live, bool aboveActive, List<Component> changed)
    {
        bool active = aboveActive && node.ActiveSelf;
        node.IsLive = live;
        if (node.ActiveInTree != active)
        {
            node.ActiveInTree = active;
            foreach (var c in node.Components) changed.Add(c);
        }
        // Goes on below an unchanged node too, since IsLive must reach the whole tree.
        foreach (var child in node.Children) Mark(child, live, active, changed);
    }

    internal static void Activate(Component c)
    {
        if (c.IsDestroyed) return;
        if (!c.Woken)
        {
            // Set before the hooks run, so a nested call cannot wake it twice and a failed Wake is
            // not repeated.
            c.Woken = true;
            try
            {
                Waking?.Invoke(c);
                c.Wake();
            }
            catch (Exception e) { Log.Exception(e); }
        }
        ApplyEnabled(c);
    }

    internal static void ApplyEnabled(Component c)
    {
        bool on = c.ActiveAndEnabled && !c.IsDestroyed;
        // EnabledSeen holds the state last acted on, so repeated calls do nothing. A component
        // that switches itself off in Wake gets neither WhenEnabled nor WhenDisabled.
        if (on == c.EnabledSeen || !c.Woken) return;
        c.EnabledSeen = on;
        if (on)
        {
            if (!c.SeenFirstFrame) FirstFrames.Add(c);
            Updates.Add(c);
            LateUpdates.Add(c);
            FixedUpdates.Add(c);
            Focusers.Add(c);
            Quitters.Add(c);
            try { c.WhenEnabled(); } catch (Exception e) { Log.Exception(e); }
        }
        else
        {
            if (!c.SeenFirstFrame) FirstFrames.Remove(c);
            Updates.Remove(c);
            LateUpdates.Remove(c);
            FixedUpdates.Remove(c);
            Focusers.Remove(c);
            Quitters.Remove(c);
            try { c.WhenDisabled(); } catch (Exception e) { Log.Exception(e); }
        }
    }

    private static void Deactivate(Component c)
    {
        ApplyEnabled(c);
        // Runs even when ApplyEnabled returned early; ApplyEnabled alone leaves routines and
        // delayed calls going.
        Routine.StopAllOf(c);
        DelayedCalls.CancelAll(c);
    }

    // ---- destroying

    internal static void DestroyAtFrameEnd(EngineObject o)
    {
        if (!o.IsDestroyed) Doomed.Add(o);
    }

    private static void DestroyDoomed()
    {
        // Count is read anew each turn, so what a hook dooms meanwhile goes in this pass;
        // duplicates stop at IsDestroyed.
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
        // Comes first because ApplyEnabled then takes the component as off, even if its switch is
        // on.
        c.IsDestroyed = true;
        Deactivate(c);
        if (c.Woken) try { c.WhenDestroyed(); } catch (Exception e) { Log.Exception(e); }
        c.Node.Detach(c);
    }

    internal static void DestroyNow(Node node)
    {
        if (node.IsDestroyed) return;
        // WhenDisabled runs here while the nodes are not yet marked destroyed and still have their
        // parent.
        if (node.IsLive) ApplyTree(node, false);
        node.RemoveFromParent();
        var all = Borrow();
        Bury(node, all);
        foreach (var c in all)
        {
            Deactivate(c);
            if (c.Woken) try { c.WhenDestroyed(); } catch (Exception e) { Log.Exception(e); }
        }
        GiveBack(all);
    }

    /// <summary>The whole tree is gone before the first hook hears of it.</summary>
    private static void Bury(Node node, List<Component> all)
    {
        node.IsDestroyed = true;
        foreach (var c in node.Components)
            if (!c.IsDestroyed)
            {
                c.IsDestroyed = true;
                all.Add(c);
            }
        foreach (var child in node.Children) Bury(child, all);
    }
}
