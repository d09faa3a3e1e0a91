/*
 * Asks the player whether reminders are wanted and keeps the answer in UserSettings.Notifications.
 * TryRequestPermission shows the game's own question if every condition holds, and Answer stores
 * what was chosen. RegisterForNotifications puts the request to the system instead, and a refusal
 * there switches the setting off and is told to the observers.
 */
namespace DuridaRuvir;

// Reminders are off until the player says yes.
public sealed partial class NotificationsService
{
    /// <summary>
    /// For PrefNoMore only its presence counts, not the text stored under it.
    /// </summary>
    private const string PrefAskedAt = "NotificationsPermMsgShownDate", PrefNoMore = "NotificationsPermMsgDontShow";
    private const int MinsBetweenQuestions = 24 * 60;

    /// <summary>Some systems have a question of their own, and a "no" there counts too.</summary>
    public void RegisterForNotifications()
    {
        if (!bEnabled) return;
        Platform.Notices.RequestPermission(granted =>
        {
            if (granted) return;
            UserSettings.Notifications = false;
            observers.Tell(static o => o.OnNotificationsRefused());
        });
    }

    /// <summary>True when the player was asked.</summary>
    public bool TryRequestPermission()
    {
        // A stored yes or no ends the asking for good, as does PrefNoMore. The other conditions
        // can change, so a later call may still get through.
        if (UserSettings.IsSet_Notifications() || Util.GetAndroidSDKInt() < 33 || Prefs.Has(PrefNoMore)
            || Util.GetTotalStat1() < AppSettingsService.GetIntVal("NotificationsService.OnlyAfterStat1Total", 0, false)
            || AppSettingsService.GetStringVal("NotificationsService.OnlyAfterCompletingTutorialKey", "", false) is { Length: > 0 } lesson
                && !Util.IsTutorialCompleted(lesson)
            || !Util.PlayerPrefsIsPast(PrefAskedAt, MinsBetweenQuestions) || !CanBeHad) return false;
        DialogService.Get().ShowMessge(Loc("Notifications"), Loc("msgNotificationPermBody"), MessageBoxType.YesNoCancel, null, null,
            bDontShowAgainEnabled: true, callback: Answer, bExpectsYes: true, bYesWaits: true, above: ShowExample);
        // Written when the question is shown, not when it is answered, so a cancelled one also
        // waits the 1440 minutes.
        Util.PlayerPrefsSetDateTime(PrefAskedAt, Time.UtcNow);
        return true;
    }

    private static void Answer(MessageResponse answer)
    {
        // The tick counts with any answer, even Cancel.
        if (DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(PrefNoMore, "true");
        // Cancel leaves the setting unset, which lets the question come again.
        if (answer != MessageResponse.Cancel) UserSettings.Notifications = answer == MessageResponse.Yes;
    }

    /// <summary>What is asked for, as it would look.</summary>
    private static void ShowExample(Node at)
    {
        var card = at.Card(432, 100).At(-216, -50);
        card.Fill(64, 64, Palette.Blue, 12).At(20, 18).Icon("ball", 44).At(10, 10);
        card.Text("notificationTitle_01", 20, Face.ExtraBold).At(102, 20);
        card.Text("notification_EnergyFull", 18, color: Palette.Slate).At(102, 52);
    }
}
