namespace DuridaRuvir;

public sealed partial class Slider
{
    public partial float Value { get; set { value = Math.Clamp(value, 0, 1); if (field != value) { field = value; Changed?.Invoke(value); } } }
}
