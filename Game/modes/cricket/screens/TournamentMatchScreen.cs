namespace DuridaRuvir;

/// <summary>Before a match of a tournament: against whom, and how strong the player is.</summary>
public sealed partial class TournamentMatchScreen : BaseScreen
{
    public void OnBtnBack() { }
    public void OnBtnClose() { }
    public void OnBtnToolTipSkillBat() { }
    public void OnBtnToolTipSkillBall() { }
    public void OnBtnToolTipSkillField() { }
    public void SpringPanelCountry() { }
    public void ClearUI() { }
}
