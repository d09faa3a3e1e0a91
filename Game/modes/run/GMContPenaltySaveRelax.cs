/*
 * Sets up the goalkeeping mode without turbo: it supplies the settings key, the menu and the
 * template, and GMContPenaltySave brings the play.
 */
namespace DuridaRuvir;

public sealed class GMContPenaltySaveRelax : GMContPenaltySave
{
    public static GMContPenaltySaveRelax? inst;

    public override GameMode GetGameMode() => GameMode.PenaltySaveRelax;
    public override bool IsTurobo() => false;
    /// <summary>
    /// Also begins the key PenaltySaveRelax.5, under which the time of the last coin head start is
    /// kept.
    /// </summary>
    public override string GetAppSettingsKey() => "PenaltySaveRelax";
    protected override void ShowMenu() => MenuPenaltySaveRelaxScreen.LoadAndShow(null);
    public static GMContPenaltySaveRelax Create(Node parent) => inst = GMHUDPenaltyStrSavBase.FindOrCreate<GMContPenaltySaveRelax>(parent, "GMCont_PenaltySaveRelax");

    [Template("Prefabs/GameModes/GMCont_PenaltySaveRelax")]
    private static Node Layout() => GMHUDPenaltySave.Layout<GMContPenaltySaveRelax>("GMCont_PenaltySaveRelax");
}
