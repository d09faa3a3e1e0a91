namespace DuridaRuvir;

/// <summary>
/// Observers of something, each once, told in the order they came. Observers may come and go while they are told, and what one of
/// them throws is reported and keeps nobody else from hearing.
/// </summary>
public sealed class ObserverList<T> where T : class
{
    /// <summary>Replaced by each change, so that whoever goes through it sees it as it was; telling takes no memory.</summary>
    private T[] items = [];

    public int Count => items.Length;
    private bool Contains(T o) => Array.IndexOf(items, o) >= 0;

    public void Add(T o)
    {
        if (!Contains(o)) items = [.. items, o];
    }

    public void Remove(T o)
    {
        if (Contains(o)) items = Array.FindAll(items, i => i != o);
    }

    /// <summary>As they are now.</summary>
    public ReadOnlySpan<T> All => items;

    public void Tell(Action<T> news) => Tell(static (o, tell) => tell(o), news);

    /// <summary>With what the news is about beside it, they take no memory.</summary>
    public void Tell<TAbout>(Action<T, TAbout> news, TAbout about)
    {
        foreach (var o in items)
        {
            if (!Contains(o)) continue;
            try { news(o, about); } catch (Exception e) { Log.Exception(e); }
        }
    }
}
