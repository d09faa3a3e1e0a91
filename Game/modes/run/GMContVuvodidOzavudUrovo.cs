/*
 * Plays the striking run with turbo on, so the HUD shows its turbo tag; the rest comes from
 * GMContPenaltyStrike and its bases. Create finds or builds the node under the parent and keeps it
 * in inst.
 */
namespace DuridaRuvir;

public sealed class GMContVuvodidOzavudUrovo : GMContPenaltyStrike
{
    public static GMContVuvodidOzavudUrovo? inst;

    public override GameMode GetGameMode() => GameMode.VuvodidOzavudUrovo;
    public override bool IsTurobo() => true;
    public override string GetAppSettingsKey() => "VuvodidOzavudUrovo";
    protected override void ShowMenu() => MenuVuvodidOzavudUrovoScreen.LoadAndShow(null);
    public static GMContVuvodidOzavudUrovo Create(Node parent) => inst = GMHUDPenaltyStrSavBase.FindOrCreate<GMContVuvodidOzavudUrovo>(parent, "GMCont_VuvodidOzavudUrovo");

    [Template("Prefabs/GameModes/GMCont_VuvodidOzavudUrovo")]
    private static Node Layout() => GMHUDPenaltyStrike.Layout<GMContVuvodidOzavudUrovo>("GMCont_VuvodidOzavudUrovo");
}
