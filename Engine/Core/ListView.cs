using System.Collections;

namespace DuridaRuvir;

/// <summary>A list to look at. Walking it allocates nothing, and the list may change meanwhile.</summary>
public readonly struct ListView<T>(List<T> list) : IReadOnlyList<T>
{
    private readonly List<T> _list = list;

    public int Count => _list.Count;
    public T this[int index] => _list[index];

    public Enumerator GetEnumerator() => new(_list);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(List<T> list) : IEnumerator<T>
    {
        private int _at = -1;
        public bool MoveNext() => ++_at < list.Count;
        public readonly T Current => list[_at];
        readonly object? IEnumerator.Current => Current;
        public void Reset() => _at = -1;
        public readonly void Dispose() { }
    }
}
