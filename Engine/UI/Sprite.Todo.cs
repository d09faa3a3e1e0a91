/*
 * Throws NotImplementedException from each property's getter and setter and from Draw. Nothing is
 * stored, limited or painted first, so the outcome does not depend on the value or painter that is
 * passed.
 */
namespace DuridaRuvir;

public sealed partial class Sprite
{
    public partial string Name  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool Mirror  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float Fill  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool FillVertical  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    protected internal override void Draw(UIPainter painter) => throw new NotImplementedException();
}
