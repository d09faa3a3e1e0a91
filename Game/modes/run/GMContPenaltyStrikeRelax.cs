/*
 * Plays the striking run without turbo, so the HUD shows its relax tag; the rest comes from
 * GMContPenaltyStrike and its bases. Create finds or builds the node under the parent and keeps it
 * in inst.
 */
namespace DuridaRuvir;

public sealed class GMContPenaltyStrikeRelax : GMContPenaltyStrike
{
    public static GMContPenaltyStrikeRelax? inst;

    public override GameMode GetGameMode() => GameMode.PenaltyStrikeRelax;
    public override bool IsTurobo() => false;
    public override string GetAppSettingsKey() => "PenaltyStrikeRelax";
    protected override void ShowMenu() => MenuPenaltyStrikeRelaxScreen.LoadAndShow(null);
    public static GMContPenaltyStrikeRelax Create(Node parent) => inst = GMHUDPenaltyStrSavBase.FindOrCreate<GMContPenaltyStrikeRelax>(parent, "GMCont_PenaltyStrikeRelax");

    [Template("Prefabs/GameModes/GMCont_PenaltyStrikeRelax")]
    private static Node Layout() => GMHUDPenaltyStrike.Layout<GMContPenaltyStrikeRelax>("GMCont_PenaltyStrikeRelax");
}
