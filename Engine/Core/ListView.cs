using System.Collections;

namespace DuridaRuvir;

/// <summary>
/// A list to look at. Walking it allocates nothing. Whoever walks it may take out what they stand on, or add to the end, and still meets
/// each of the others once.
/// </summary>
public readonly struct ListView<T>(List<T> list) : IReadOnlyList<T> where T : class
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
        private T? _current;

        public bool MoveNext()
        {
            // Where the last one went away, the next has come to its place.
            if (_at < 0 || _at < list.Count && ReferenceEquals(list[_at], _current)) _at++;
            if (_at >= list.Count) return false;
            _current = list[_at];
            return true;
        }

        public readonly T Current => _current!;
        readonly object IEnumerator.Current => Current;
        public void Reset() => (_at, _current) = (-1, null);
        public readonly void Dispose() { }
    }
}
