/*
 * Declares Text and IsEditing as partial properties whose accessors all throw
 * NotImplementedException.
 */
namespace DuridaRuvir;

public sealed partial class TextField
{
    public partial string Text  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial bool IsEditing  => throw new NotImplementedException();
}
