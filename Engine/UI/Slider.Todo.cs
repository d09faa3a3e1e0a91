/*
 * Throws NotImplementedException whenever Value is read or set.
 */
namespace DuridaRuvir;

public sealed partial class Slider
{
    public partial float Value  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
}
