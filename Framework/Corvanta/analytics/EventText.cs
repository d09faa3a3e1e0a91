using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// What an event says, as <c>$"kicks:{kicks}"</c>: put together in the invariant culture, in letters that are there already. A match may
/// report in any frame. What does not fit is left out.
/// </summary>
[InterpolatedStringHandler]
public ref struct EventText
{
    private const int Longest = 512, AtOnce = 4;

    [ThreadStatic]
    private static char[]? room;
    [ThreadStatic]
    private static int next;

    private readonly Span<char> letters;
    private int length;

    /// <summary>An event has two texts, and no more than these are written at a time.</summary>
    public EventText(int literalLength, int formattedCount)
    {
        next = (next + 1) % AtOnce;
        letters = (room ??= new char[Longest * AtOnce]).AsSpan(next * Longest, Longest);
    }

    public readonly ReadOnlySpan<char> Letters => letters[..length];

    public void AppendLiteral(string value) => AppendFormatted(value);

    public void AppendFormatted(ReadOnlySpan<char> value)
    {
        value = value[..Math.Min(value.Length, letters.Length - length)];
        value.CopyTo(letters[length..]);
        length += value.Length;
    }

    // Each kind by itself: young code would put them into boxes.
    public void AppendFormatted(long value)
    {
        value.TryFormat(letters[length..], out int more, default, CultureInfo.InvariantCulture);
        length += more;
    }

    public void AppendFormatted(double value, string format)
    {
        value.TryFormat(letters[length..], out int more, format, CultureInfo.InvariantCulture);
        length += more;
    }

    public void AppendFormatted<T>(T value) where T : struct, Enum => AppendFormatted(Names<T>.Of.GetValueOrDefault(value));

    private static class Names<T> where T : struct, Enum
    {
        public static readonly Dictionary<T, string> Of =
            Enum.GetValues<T>().Distinct().ToDictionary(static v => v, static v => v.ToString());
    }
}
