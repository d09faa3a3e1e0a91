using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>All that a picture is made of, written down one after the other, to tell whether the next one would be the same.</summary>
internal sealed class Imprint
{
    private byte[] _now = new byte[1 << 14], _before = [];
    private int _length, _lengthBefore = -1;

    public void Add<T>(in T value) where T : unmanaged => Add(new ReadOnlySpan<T>(in value));

    public void Add<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values);
        if (_length + bytes.Length > _now.Length) Array.Resize(ref _now, Math.Max(_length + bytes.Length, _now.Length * 2));
        bytes.CopyTo(_now.AsSpan(_length));
        _length += bytes.Length;
    }

    /// <summary>Ends the list; true when it is the same as the last one.</summary>
    public bool IsUnchanged()
    {
        bool same = _now.AsSpan(0, _length).SequenceEqual(_before.AsSpan(0, Math.Max(0, _lengthBefore))) && _lengthBefore == _length;
        (_now, _before, _lengthBefore, _length) = (_before.Length == 0 ? new byte[_now.Length] : _before, _now, _length, 0);
        return same;
    }
}
