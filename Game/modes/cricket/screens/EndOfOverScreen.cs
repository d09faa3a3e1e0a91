namespace DuridaRuvir;

/// <summary>The score after an over.</summary>
public sealed partial class EndOfOverScreen : BaseScreen
{
    /// <summary>Lowest level of experience at which it may show an advert.</summary>
    public static int AdMinLevel;
    protected override bool SavesOnShow => true;

    public void OnBtnClose() { }
}
