using System.Reflection;

namespace DuridaRuvir;

[Flags]
internal enum HookKinds
{
    None = 0, FirstFrame = 1, Update = 2, LateUpdate = 4, FixedUpdate = 8, Focus = 16, Quit = 32,
    /// <summary>Those that wait until the first-frame pass has seen the component.</summary>
    Frames = FirstFrame | Update | LateUpdate | FixedUpdate,
}

/// <summary>Components that get one hook, in the order they came. May change while it runs: newcomers wait for the next pass.</summary>
internal sealed class HookList(HookKinds kind)
{
    private static readonly Dictionary<Type, HookKinds> KindsOfType = [];

    private readonly List<Component?> _items = new(256);
    private int _running;
    private bool _holes;

    public void Add(Component c)
    {
        if ((c.Hooks & kind) != 0) _items.Add(c);
    }

    public void Remove(Component c)
    {
        if ((c.Hooks & kind) == 0) return;
        int i = _items.IndexOf(c);
        if (i < 0) return;
        if (_running == 0) _items.RemoveAt(i);
        else { _items[i] = null; _holes = true; }
    }

    /// <summary>Calls the hook of each; what one throws ends that call only. Returns the number of calls.</summary>
    public int Run(Action<Component> call)
    {
        int calls = 0;
        _running++;
        for (int i = 0, n = _items.Count; i < n; i++)
        {
            if (_items[i] is not { } c || !c.SeenFirstFrame && (kind & HookKinds.Frames) != 0) continue;
            calls++;
            try { call(c); } catch (Exception e) { Log.Exception(e); }
        }
        Done();
        return calls;
    }

    /// <summary>Calls each once and forgets it, also those that come while it runs.</summary>
    public void RunOnce(Action<Component> call)
    {
        if (_items.Count == 0) return;
        _running++;
        for (int i = 0; i < _items.Count; i++)
        {
            if (_items[i] is not { } c) continue;
            _items[i] = null;
            _holes = true;
            try { call(c); } catch (Exception e) { Log.Exception(e); }
        }
        Done();
    }

    private void Done()
    {
        if (--_running > 0 || !_holes) return;
        _holes = false;
        _items.RemoveAll(static c => c is null);
    }

    /// <summary>The hooks that a type has overridden; the others are never called.</summary>
    public static HookKinds KindsOf(Type type)
    {
        if (KindsOfType.TryGetValue(type, out var kinds)) return kinds;
        kinds = Has(nameof(Component.FirstFrame), HookKinds.FirstFrame) | Has(nameof(Component.Update), HookKinds.Update)
            | Has(nameof(Component.LateUpdate), HookKinds.LateUpdate) | Has(nameof(Component.FixedUpdate), HookKinds.FixedUpdate)
            | Has(nameof(Component.FocusChanged), HookKinds.Focus, typeof(bool)) | Has(nameof(Component.Quitting), HookKinds.Quit);
        return KindsOfType[type] = kinds;

        HookKinds Has(string name, HookKinds hook, params Type[] parameters) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, parameters)!.DeclaringType
                == typeof(Component) ? HookKinds.None : hook;
    }
}
