namespace DuridaRuvir;

/// <summary>Calls of a component after some game time. They end when the node is deactivated or destroyed.</summary>
internal static class DelayedCalls
{
    private struct Call { public Component Owner; public Action? Action; public double Due; public int Frame; }

    private static readonly List<Call> Calls = new(32);

    public static void Add(Component owner, float seconds, Action action)
    {
        if (owner.Node is { ActiveInTree: true })
            Calls.Add(new Call { Owner = owner, Action = action, Due = Time.GameTime + Math.Max(0, seconds), Frame = Time.FrameCount });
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
        var c = Calls[i];
        c.Action = null;
        Calls[i] = c;
    }

    public static void Advance()
    {
        int n = Calls.Count;
        if (n == 0) return;
        for (int i = 0; i < n; i++)
        {
            var c = Calls[i];
            if (c.Action is null || c.Frame == Time.FrameCount || Time.GameTime < c.Due) continue;
            Drop(i);
            try { c.Action(); } catch (Exception e) { Log.Exception(e); }
        }
        Calls.RemoveAll(static c => c.Action is null);
    }
}
