/*
 * Passes app settings on to those cricket objects that exist at the moment, and has two of them
 * save when the game loses focus or quits. OrNull skips whoever is absent, so both work without a
 * delivery in play.
 */
namespace DuridaRuvir;

// The men and controls of a delivery do not listen to services themselves.
public sealed partial class ServicesMediator
{
    private static void TellCricket(Json jn)
    {
        Globals.batsman.OrNull()?.UpdateAppSettings(jn);
        Globals.battingController.OrNull()?.UpdateAppSettings(jn);
        TimingHint.inst.OrNull()?.UpdateAppSettings(jn);
        Globals.bowler.OrNull()?.UpdateAppSettings(jn);
        Globals.bowlingController.OrNull()?.UpdateAppSettings(jn);
        Globals.fielding.OrNull()?.UpdateAppSettings(jn);
    }

    private static void SaveCricket()
    {
        Globals.batsman.OrNull()?.SaveDynamicPerfectTimingMaxDelay();
        Globals.bowlingController.OrNull()?.SaveAllAIPreDeliveries();
    }

    protected override void FocusChanged(bool focus)
    {
        // An app in the background can be ended without Quitting being reached.
        if (!focus) SaveCricket();
    }

    protected override void Quitting() => SaveCricket();
}
