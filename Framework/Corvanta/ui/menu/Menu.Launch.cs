/*
 * Once no dialog is open, the menu's animation is done and the progress is initialised, the start
 * is checked for a new version, and OnUpdated then logs, syncs and perhaps shows a message.
 */
namespace DuridaRuvir;

// The first start ever, and the first one with a new version.
public partial class Menu
{
    private async Routine corLaunchProcessing()
    {
        while (DialogService.Get().IsDialogActive() || !bInitAnimDone || !PlayerProgressService.IsInitialized())
            await Wait.RealSeconds(0.1f);
        // Read before UpdateUsage below, as the answer rests on the usage still being zero.
        // Without the service the comparison is false.
        bool updated = !AnalyticsService.IsFirstLaunch() && RateMeService.Get()?.GetCurrVersionUsageSecs() == 0;
        // From now on this version is known, however the start ends.
        RateMeService.Get()?.UpdateUsage();
        Prefs.FlushLater();
        if (updated) OnUpdated();
    }

    private static void OnUpdated()
    {
        UtilExt.GA_LogEvent("AppUpdated", Util.GetVersion(), evCode: "ApUp");
        PlayerProgressService.Get()?.CloudSync("Update" + Util.GetVersion(), true);
        var body = AppSettingsService.GetStringVal("AppUpdatedMsg.Body", "", false);
        if (!AppSettingsService.GetBoolVal("AppUpdatedMsg.Show", false, false) || body.Length == 0) return;
        var goTo = AppSettingsService.GetStringVal("AppUpdatedMsg.OnYesGoTo", "", false);
        DialogService.Get().ShowMessge(Loc("App Updated"), body, goTo.Length > 0 ? MessageBoxType.YesNo : MessageBoxType.OK,
            answer =>
            {
                // Any non-empty goTo brings the Yes and No buttons, but only "AppStore" leads
                // somewhere.
                if (answer == MessageResponse.Yes && goTo == "AppStore") UtilExt.GoToAppStoreListing("AppUpdated");
            });
    }
}
