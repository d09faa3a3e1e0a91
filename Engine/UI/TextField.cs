namespace DuridaRuvir;

public sealed partial class TextField
{
    public partial string Text { get => field; set => field = value; } = "";
    public partial bool IsEditing => false;
}
