namespace DuridaRuvir;

// What a full box pays.
public sealed partial class APMysteryBoxManager
{
    /// <summary>The offer that the last box brought; -1 for none.</summary>
    public static int pmoCollected { get; private set; } = -1;

    /// <summary>An offer is for players who have not bought anything lately, where something is sold.</summary>
    public static bool IAPOfferAvailable() => IAPPackService.HasStore && (PlayerProgressService.Get()?.GetLastIAPTime() is not { } last
        || (Time.UtcNow - last).TotalDays > AppSettingsService.GetFloatVal("APMysteryBox.IAPOfferMinDays", 7, false));

    /// <summary>Says so, if the chest has no room for the coins or the diamonds.</summary>
    public static bool CannotCollectDueToStorageLimit(IReadOnlyList<MysteryBoxReward> rewards)
    {
        if (!CommodityService.CanCreditSC1(Sum(eCurrency.SC1))) CommodityService.ShowCommodityFullSC1();
        else if (!CommodityService.CanCreditHC(Sum(eCurrency.HC))) CommodityService.ShowCommodityFullHC();
        else return false;
        SoundList.PlaySoundVariation("Error");
        return true;

        int Sum(eCurrency currency) => rewards.Where(r => r.Currency == currency).Sum(static r => r.Amount);
    }

    /// <summary>Lets the rewards fly from their cards, then pays them. The box is as it was when there is no room.</summary>
    /// <param name="box">The one on show.</param>
    /// <param name="from">What the screen shows of a reward: where it flies from, and its count.</param>
    /// <param name="paid">Told in the frame in which everything is the player's.</param>
    public async Routine corCollectRewards(MysteryBox box, Func<eMysteryBoxRewardType, (Node Icon, Label Count)?> from, Action paid)
    {
        pmoCollected = -1;
        if (!box.IsRewardReady() || CannotCollectDueToStorageLimit(box.GetCurrMilestoneReward())) return;
        var pieces = new List<PayOut.Piece>();
        foreach (var r in box.GetCurrMilestoneReward())
            if (r.Currency is { } currency && from(r.type) is { } shown) pieces.Add(new(currency, r.Amount, shown.Icon, shown.Count));
        await PayOut.corPay(() =>
        {
            Pay(box);
            paid();
        }, [.. pieces]);
    }

    /// <summary>Everything in it, and the next milestone, in one frame and one save.</summary>
    public static void Pay(MysteryBox box)
    {
        if (!box.IsRewardReady()) return;
        var rewards = box.GetCurrMilestoneReward();
        UtilExt.GA_LogEvent("MysteryBox", "Collected", Util.Format("type:{0}, iMile:{1}", "AP", box.GetCurrMilestoneIndx()), 0,
            fullName: "MysteryBoxCollected", evCode: "MBxC");
        box.OnRewardCollected();
        foreach (var r in rewards)
            try { Credit(r, box.Name); } catch (Exception e) { UtilExt.GA_LogException(e); }
        PlayerProgressService.SaveNow();
    }

    private static void Credit(MysteryBoxReward r, string source)
    {
        switch (r.Currency)
        {
            case eCurrency.HC: CommodityService.CreditHC(r.Amount, source); break;
            case eCurrency.SC1: CommodityService.CreditSC1(r.Amount, source, bOverFill: true); break;
            case eCurrency.Energy: EnergyService.Get()?.AddEnergy(r.Amount, source, bOverFill: true); break;
            case null when r.Powerup is { } powerup: UpgradesService.Get()?.GetUpradable(powerup)?.CreditBalance(r.Amount, source); break;
            case null when IAPOfferAvailable():
                pmoCollected = IAPPackService.Get()?.ActivatePercentExtraOffer(r.Amount, (int)(r.val2 * 60 * 60)) ?? -1;
                SoundList.PlaySoundVariation("svTimeSkip");
                break;
        }
    }
}
