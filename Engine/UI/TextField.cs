namespace DuridaRuvir;

public sealed partial class TextField
{
    public partial string Text { get; set; } = "";
    public partial bool IsEditing => false;
}
