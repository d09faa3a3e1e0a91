namespace DuridaRuvir;

public sealed partial class Table
{
    public partial void Reposition() => Dirty = false;
    public partial void RepositionIfChanged() { }
}
