using static DuridaRuvir.BaseScreen;

namespace DuridaRuvir;

// What awaits a player who comes back after some days, and what calls one back.
public sealed partial class ServicesMediator
{
    /// <summary>When a present was given last: a start that was cut short does not bring it again.</summary>
    private string comeBackGiftTime = "";

    void PlayerProgressService.Observer.Keep(Ledger l) => l.Keep("ComeBackGiftTime", ref comeBackGiftTime);

    void NotificationsService.Observer.OnReturnAfterComebackDelay(Notification n)
    {
        if (n.ReturnAction == "gift")
        {
            onPlayerProgressLoadedActions.Add(() => GiveGift(n.delaySecsUsed));
            if (onPlayerProgressLoadedActions.Count == 1) Run(corOnceSettled());
        }
        else if (n.ReturnAction == "feedback" && UtilExt.HasSupportAddress) Run(corAskForFeedback());
    }

    private async Routine corOnceSettled()
    {
        do await Wait.NextFrame;
        while (!PlayerProgressService.IsSettled);
        var waiting = onPlayerProgressLoadedActions.ToArray();
        onPlayerProgressLoadedActions.Clear();
        foreach (var a in waiting) a();
    }

    /// <summary>It is in the purse and on its way to the disk at once; the words follow when a menu stands.</summary>
    private void GiveGift(int delaySecs)
    {
        if (Util.GetDateTimeFromString(comeBackGiftTime) is { } last && (Time.UtcNow - last).TotalSeconds is var since and >= 0
            && since < delaySecs) return;
        comeBackGiftTime = Util.GetStringFromDateTime(Time.UtcNow);
        int diamonds = AppSettingsService.GetIntVal("NotificationsService.ComeBackGift.Diamonds", 20, false);
        CommodityService.CreditHC(diamonds, "ComebackGift");
        PlayerProgressService.SaveNow();
        Run(corTellOfGift(diamonds));
    }

    private static async Routine corTellOfGift(int diamonds)
    {
        await corMenuStands();
        DialogService.Get().ShowMessge(Loc("You received a gift"), GetGiftReceivedMsg(0, diamonds), MessageBoxType.OK, null, null,
            above: static at => at.Icon("diamond", 112).At(-56, -56));
        SoundList.PlaySoundReceiveDiamonds();
    }

    private static async Routine corAskForFeedback()
    {
        await corMenuStands();
        DialogService.Get().ShowMessge(Loc("Provide Feedback"), Util.FormatUI(Loc("msgFeedbackBody"), Loc(Util.GetAppName())),
            MessageBoxType.YesNoCancel, static answer =>
            {
                if (answer != MessageResponse.Yes) return;
                UtilExt.GA_LogEvent("ComebackNotifi", "Feedback", Util.GetStoreName(), fullName: "ComebackNotifiFeedback", evCode: "cnFd");
                UtilExt.LaunchFeedbackEmail();
            });
    }

    /// <summary>Nothing lies over it, and no match is under way.</summary>
    private static async Routine corMenuStands()
    {
        // In its first frame, so that what else the menu has to tell comes after it.
        while (OnTop is not { Stands: true } || !IsOnlyMenuActive() || GlobalsBase.IsTutorialActiveAndStarted()) await Wait.NextFrame;
    }

    /// <summary>A line for each currency that the present holds.</summary>
    public static string GetGiftReceivedMsg(int coins, int diamonds)
    {
        return Util.FormatUI(Loc("ReceivedGiftEnjoy"), Line(diamonds, "Diamonds"), Line(coins, "Coins"));

        static string Line(int amount, string currency) => amount < 1 ? "" : Util.FormatUI("\n{1}: {0}", LocNum(amount), Loc(currency));
    }

    /// <summary>Tells who has nearly played enough for an offer.</summary>
    void NotificationsService.Observer.OnScheduleNotifications()
    {
        if (SpecialOfferService.Get() is not { } offers || offers.GetPlayMoreSecsForOffer() is not (>= 1 and <= 86400 and var secs))
            return;
        NotificationsService.Get()?.ScheduleNotification("SpecialOffer", Loc("notificationTitle_01"),
            Util.FormatUI(Loc("notification_SpecialOffer"),
                UtilExt.ConvertSecondsToReadableTime((int)secs, bShortStrings: true, depth: 2)),
            offers.GetNotificationDelayHrs() * 3600, null);
    }

    // ---- ways into the game from outside its menus

    /// <summary>Opens the shop for "app:IAPShop", the link of a recommendation.</summary>
    private static void OpenInternalAppUrl(string url, AffiliateAdUnit u)
    {
        if (url.Replace("app:", "") != "IAPShop" || !UIShop.IsThere()) return;
        Util.ExecuteOnNextUpdate(() =>
        {
            if (GameScreen.IsActive())
            {
                Time.TimeScale = 1;
                GameScreen.instance!.Hide(false);
                Globals.SetGameMode(GameMode.None, SubGameMode.None);
            }
            HideAllActiveScreens();
            UIShop.instantPercentMore = u.TryGetCTAParamVal("ExtraPercent", 0, out var extra)
                && int.TryParse(extra, CultureInfo.InvariantCulture, out int percent) ? percent : 0;
            UIShop.LoadAndShow(MenuScreen.instance, "AffAd_" + u.id);
        });
    }
}
