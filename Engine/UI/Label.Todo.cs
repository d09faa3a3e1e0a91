/*
 * Answers every call to the members declared here with a NotImplementedException. The properties
 * throw on reading and, where they have a setter, on writing; the methods throw in place of a
 * body. No state is read or stored on the way, so a caller gets the exception whatever it passes.
 */
namespace DuridaRuvir;

public sealed partial class Label
{
    public partial string Text  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>
    /// Throws before the span is looked at, so an empty text ends the same way as a long one.
    /// </summary>
    public partial void SetText(ReadOnlySpan<char> text) => throw new NotImplementedException();
    public partial void SetNumber(long value) => throw new NotImplementedException();
    public partial float Size  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Face Face  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool Italic  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial TextAlign Align  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Overflow Overflow  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float Tracking  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float LineHeight  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial int MaxLines  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Color OutlineColor  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float OutlineWidth  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>
    /// Has no setter; reading it throws, and with it any expression that uses the size.
    /// </summary>
    public partial Vector2 PrintedSize  => throw new NotImplementedException();
    /// <summary>
    /// Throws before the painter is touched, so this body draws nothing.
    /// </summary>
    protected internal override void Draw(UIPainter painter) => throw new NotImplementedException();
}
