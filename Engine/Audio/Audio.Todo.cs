/*
 * Mix throws NotImplementedException at once and leaves the span untouched.
 */
namespace DuridaRuvir;

public static partial class Audio
{
    public static partial void Mix(Span<float> stereo) => throw new NotImplementedException();
}
