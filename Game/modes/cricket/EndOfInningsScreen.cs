namespace DuridaRuvir;

/// <summary>The score after an innings.</summary>
public sealed partial class EndOfInningsScreen : BaseScreen
{
    /// <summary>Lowest level of experience at which it may show an advert.</summary>
    public static int AdMinLevel;
}
