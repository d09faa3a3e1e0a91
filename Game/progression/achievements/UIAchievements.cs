namespace DuridaRuvir;

/// <summary>What there is to achieve in a mode, how near it is, and the rewards that wait to be collected.</summary>
public sealed partial class UIAchievements : BaseScreen, AchievementsService.Observer, PlayerProgressService.Observer
{
    /// <summary>The texts of a card, made once: scrolling writes none.</summary>
    private sealed class Item
    {
        public required string Key, Title, Description, Icon, Progress, Reward;
        public required float Part;
        public required int Stars;
        public required bool Waits, Leads, Complete;
        /// <summary>Its star falls onto the crest when the card is shown next.</summary>
        public bool Lands;
    }

    private static GameMode s_GameMode;

    /// <summary>Diamonds on their way to the plate.</summary>
    private int flying;

    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm)
    {
        s_GameMode = gm;
        Open<UIAchievements>(scrBack);
    }

    public override void Show()
    {
        foreach (var icon in goFlying.Children) icon.SetActive(false);
        flying = 0;
        base.Show();
        ShowMode(s_GameMode);
    }

    private void OnChkGM(Button tab) => ShowMode(ModeTabs.Of(tab));

    private void ShowMode(GameMode gm)
    {
        // Nobody is led to an empty card.
        bool common = Splash2.GetActiveAchievements(GameMode.None).Count > 0;
        tabs[GameMode.None].Node.SetActive(common);
        if (gm == GameMode.None && !common) gm = Modes.All[0].Id;
        s_GameMode = gm;
        tabs.Open(gm);
        list.ToTop();
        PopulateUI();
        ScrollToNextReward();
    }

    /// <param name="collected">Its next star, if one waits too, lands now.</param>
    private void PopulateUI(Achievement? collected = null)
    {
        bool leads = true;
        list.Show([.. Splash2.GetActiveAchievements(s_GameMode).Select(a => Describe(a.Key, a.Value))]);
        ShowBalance();

        Item Describe(string key, Achievement a)
        {
            bool waits = a.IsRewardClaimPending(), complete = !waits && a.GetTotalTargetsAchieved() == a.Tiers;
            var item = new Item
            {
                Key = key, Title = a.GetTitleLoc(), Description = a.GetDescriptionLoc(), Icon = a.IconPath,
                Progress = waits ? a.GetPendingRewardProgressText() : a.TargetProgressText(), Part = waits ? 1 : a.GetTargetProgress(),
                Reward = LocNum(waits ? a.GetPendingReward() : a.GetTargetReward()),
                Stars = waits ? a.GetPendingRewardIndex() + 1 : a.GetTotalTargetsAchieved(), Waits = waits, Leads = waits && leads,
                Complete = complete, Lands = waits && a == collected,
            };
            leads &= !waits;
            return item;
        }
    }

    private void ScrollToNextReward()
    {
        foreach (var item in list.Items)
            if (item.Leads) { list.GoTo(item); return; }
    }

    // ---- collecting

    /// <summary>
    /// The diamonds are the player's at once, and then fly to the plate; so he may press again while they do, or leave.
    /// </summary>
    private void OnBtnCollectReward(Button b)
    {
        var item = (Item)b.UserData!;
        var service = AchievementsService.Get()!;
        var a = service.GetAchievements(s_GameMode)[item.Key];
        int reward = a.GetPendingReward();
        if (!a.IsRewardClaimPending()) return;
        if (!CommodityService.CanCreditHC(reward))
        {
            CommodityService.ShowCommodityFullHC();
            return;
        }
        flying += reward;
        SoundList.PlaySoundCollectAchievementReward();
        int icons = Math.Min(reward, Flight.Most);
        goFlying.Fly("diamond", reward, b.Node.FindDeep("diamond")!, plate.Node.GetBelow<Sprite>()!, arrived: k =>
        {
            int now = reward * k / icons - reward * (k - 1) / icons;
            flying -= now;
            SoundList.PlaySoundVariation(nameof(eCurrency.HC), 1, 0, true);
            ShowBalance();
        });
        service.OnRewardClaimed(s_GameMode, item.Key);
        RateMeService.Get()?.OnEngagementEvent("AchievementRewardClaim");
        ScrollToNextReward();
    }

    private void ShowBalance() => CurrencyBar.UpdateHCVal(plate, -flying);

    void AchievementsService.Observer.OnAchievementTargetReached(Achievement achv) => PopulateUI();
    void AchievementsService.Observer.OnAchievementRewardClaimed(Achievement achv) => PopulateUI(achv);
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => PopulateUI();

    private void OnBtnBack() => Hide(true);
}
