namespace DuridaRuvir;

public sealed partial class Box
{
    public partial float Radius  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool RoundBottom  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float Border  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Color BorderColor  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial float Base  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Color BaseColor  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial Color? GradientTo  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool GradientDown  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    protected internal override void Draw(UIPainter painter) => throw new NotImplementedException();
}
