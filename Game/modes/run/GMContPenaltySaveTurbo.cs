/*
 * Gives the goalkeeping mode its turbo form: IsTurobo answers true, and the settings key, menu and
 * template are its own.
 */
namespace DuridaRuvir;

public sealed class GMContPenaltySaveTurbo : GMContPenaltySave
{
    public static GMContPenaltySaveTurbo? inst;

    public override GameMode GetGameMode() => GameMode.PenaltySaveTurbo;
    public override bool IsTurobo() => true;
    /// <summary>
    /// Changing it would also lose the time of the last coin head start, kept under
    /// PenaltySaveTurbo.5.
    /// </summary>
    public override string GetAppSettingsKey() => "PenaltySaveTurbo";
    protected override void ShowMenu() => MenuPenaltySaveTurboScreen.LoadAndShow(null);
    public static GMContPenaltySaveTurbo Create(Node parent) => inst = GMHUDPenaltyStrSavBase.FindOrCreate<GMContPenaltySaveTurbo>(parent, "GMCont_PenaltySaveTurbo");

    [Template("Prefabs/GameModes/GMCont_PenaltySaveTurbo")]
    private static Node Layout() => GMHUDPenaltySave.Layout<GMContPenaltySaveTurbo>("GMCont_PenaltySaveTurbo");
}
