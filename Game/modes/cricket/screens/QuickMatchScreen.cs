namespace DuridaRuvir;

/// <summary>Before a quick match: against whom, and how strong the player is.</summary>
public sealed partial class QuickMatchScreen : BaseScreen
{
    public void OnBtnBack() { }
    public void OnBtnClose() { }
    public void OnBtnToolTipSkillBat() { }
    public void OnBtnToolTipSkillBall() { }
    public void OnBtnToolTipSkillField() { }
    public void SpringPanelCountry() { }
    public void ClearUI() { }
}
