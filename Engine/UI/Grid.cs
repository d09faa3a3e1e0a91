namespace DuridaRuvir;

public sealed partial class Grid
{
    public partial void Reposition() => Dirty = false;
}
