/*
 * Throws NotImplementedException from both accessors of each property and from Draw, before any
 * value is stored or painted.
 */
namespace DuridaRuvir;

public sealed partial class Picture
{
    public partial Texture? Texture  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Rect Part  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    protected internal override void Draw(UIPainter painter) => throw new NotImplementedException();
}
