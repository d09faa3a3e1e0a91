namespace DuridaRuvir;

/// <summary>Calls of a component after some game time. They end when the node is deactivated or destroyed.</summary>
internal static class DelayedCalls
{
    private struct Call { public Component Owner; public Action? Action; public double Due; public int Round; }

    private static readonly List<Call> Calls = new(32);
    private static int _round;
    private static bool _holes;

    public static void Add(Component owner, float seconds, Action action)
    {
        if (owner.Node is { ActiveInTree: true })
            Calls.Add(new Call { Owner = owner, Action = action, Due = Time.GameTime + Math.Max(0, seconds) - Time.Rest, Round = _round });
    }

    public static void Cancel(Component owner, Action action)
    {
        for (int i = 0; i < Calls.Count; i++)
            if (ReferenceEquals(Calls[i].Owner, owner) && Calls[i].Action == action) Drop(i);
    }

    public static void CancelAll(Component owner)
    {
        for (int i = 0; i < Calls.Count; i++)
            if (ReferenceEquals(Calls[i].Owner, owner)) Drop(i);
    }

    private static void Drop(int i)
    {
        Calls[i] = default;
        _holes = true;
    }

    /// <summary>The updates of a frame begin: what is asked for from now on waits for the next ones.</summary>
    public static void Open() => _round++;

    public static void Advance()
    {
        while (Next() is >= 0 and var i)
        {
            var action = Calls[i].Action!;
            Drop(i);
            try { action(); } catch (Exception e) { Log.Exception(e); }
        }
        if (!_holes) return;
        _holes = false;
        Calls.RemoveAll(static c => c.Action is null);
    }

    /// <summary>Of those whose time has come, the one that was due first: a long frame may hold several.</summary>
    private static int Next()
    {
        int first = -1;
        for (int i = 0; i < Calls.Count; i++)
        {
            var c = Calls[i];
            if (c.Action is not null && c.Round != _round && Time.GameTime >= c.Due && (first < 0 || c.Due < Calls[first].Due)) first = i;
        }
        return first;
    }
}
