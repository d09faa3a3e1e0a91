namespace DuridaRuvir;

/// <summary>
/// Who wants to hear of something, each once, told in the order they came. Observers may come and go while they are told, and what one of
/// them throws is reported and keeps nobody else from hearing.
/// </summary>
public sealed class ObserverList<T> where T : class
{
    private readonly List<T> items = [];

    public int Count => items.Count;

    public void Add(T o)
    {
        if (!items.Contains(o)) items.Add(o);
    }

    public void Remove(T o) => items.Remove(o);
    public T[] ToArray() => items.ToArray();

    public void Tell(Action<T> news)
    {
        foreach (var o in items.ToArray())
        {
            if (!items.Contains(o)) continue;
            try { news(o); } catch (Exception e) { Log.Exception(e); }
        }
    }
}
