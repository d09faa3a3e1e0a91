namespace DuridaRuvir;

public sealed partial class Button
{
    public partial bool Interactable  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial ButtonState State  => throw new NotImplementedException();
    public partial bool HasFocus  => throw new NotImplementedException();
    public partial void Click() => throw new NotImplementedException();
    public partial void TakeFocus() => throw new NotImplementedException();
}
