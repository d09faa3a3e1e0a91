namespace DuridaRuvir;

/// <summary>Diamonds that menus hand out: for adverts that were watched, and for friends who came.</summary>
public static class MenuRewards
{
    /// <summary>What the button promises is what is given.</summary>
    public static int VideoDiamonds => AppSettingsService.GetIntVal("RewardVideo.Diamonds", 5, false);

    public static void GiveRewardVideoGift()
    {
        if (Platform.Adverts.RewardsAreAdverts)
            Give(VideoDiamonds, "RewardVideo", Loc("Reward Received"), Util.GetGiftReceivedMsg(0, VideoDiamonds));
        else Credit(VideoDiamonds, "RewardVideo"); // the coach's card has said it all
    }

    private static void Credit(int diamonds, string src)
    {
        CommodityService.CreditHC(diamonds, src);
        PlayerProgressService.SaveNow();
        SoundList.PlaySoundReceiveDiamonds();
    }

    /// <summary>Credited and on its way to the disk before the player reads of it.</summary>
    public static void Give(int diamonds, string src, string title, string body)
    {
        Credit(diamonds, src);
        DialogService.Get().ShowMessge(title, body, MessageBoxType.OK);
    }

    /// <summary>
    /// Diamonds for adverts that were only seen beside something else: less for each the more were paid for, and never in tiny sums.
    /// </summary>
    public static bool ProcessNativeAdImpressionsReward()
    {
        if (DialogService.Get().IsDialogActive() || PlayerProgressService.Get() is not { } progress) return false;
        int least = Int("MinReward", 5), paid = progress.GetTotalNativeAdImpressionsRewarded(),
            open = progress.GetTotalNativeAdImpressions() - paid;
        if (least < 1) return false;
        float most = Float("MaxRate", 0.5f), fewest = Float("MinRate", 0.125f),
            rate = Math.Max(fewest, Math.Min(most, most + (fewest - most) / Int("MinRateAtImpression", 100) * paid));
        if (open < (int)MathF.Ceiling(least / rate)) return false;
        int diamonds = (int)MathF.Floor(rate * open);
        progress.OnNativeAdImpressionsRewarded((int)MathF.Floor(diamonds / rate));
        Give(diamonds, "NativeAdImpressionsReward", Loc("Reward Received"),
            Loc("msgNativeAdsGiftBody") + Util.GetGiftReceivedMsg(0, diamonds));
        return true;

        static int Int(string key, int fallback) => AppSettingsService.GetIntVal("AdsService.NativeImpressions." + key, fallback, false);
        static float Float(string key, float fallback) =>
            AppSettingsService.GetFloatVal("AdsService.NativeImpressions." + key, fallback, false);
    }

    /// <summary>For each friend whom the player invited and who came.</summary>
    public static int InviteDiamonds => AppSettingsService.GetIntVal("FacebookService.InviteReward", 10, false);

    /// <summary>It is due as soon as the progress has been compared with that online.</summary>
    public static bool IsForFriendsComing =>
        FacebookService.Get()?.GetNewInvitesConnectedCount() > 0 && !PlayerProgressService.IsSettled;

    /// <summary>For friends whom the player invited and who came. True when there was something to tell.</summary>
    public static bool TryCollectInvitesConnectedReward()
    {
        if (FacebookService.Get() is not { } network || network.GetNewInvitesConnectedCount() is not (> 0 and var friends)) return false;
        int diamonds = InviteDiamonds * friends;
        network.ClearNewInvitesConnected();
        AchievementsService.Get()?.IncrementProgress(GameMode.None, GlobalsBase.kStrAchConnected, friends);
        Give(diamonds, "InviteConnectedReward", Loc("Reward Received"),
            Util.FormatUI(Loc(friends > 1 ? "msgFriendsJoined" : "msgFriendJoined"), LocNum(friends))
                + Util.GetGiftReceivedMsg(0, diamonds));
        return true;
    }
}
