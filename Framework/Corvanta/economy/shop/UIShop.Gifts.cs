namespace DuridaRuvir;

// A few diamonds and coins for an advert, each once in a while: white buttons beside the balances. They alone are no reason to come here.
public sealed partial class UIShop
{
    private const int MostGifts = 2;

    private readonly List<Button> gifts = [];
    private FreeCurrencyAd? wanted;

    private void LayOutGifts(Node row)
    {
        for (int i = 0; i < MostGifts; i++)
        {
            var b = row.Button(ButtonKind.Chalk, "", "video", nameof(OnBtnGift), h: 44, iconSize: 24, gap: 8, padLeft: 8, padRight: 12)
                .Named("Gift " + i);
            // Nothing here is paid for.
            b.Node.Need<ButtonFace>().OnlyNamesPrice = true;
            b.UserData = i;
            b.Content().Heading("", 18).Named("Amount of gift");
            b.Content().Icon("diamond", 22).Named("Currency");
            gifts.Add(DressAdButton(b));
        }
    }

    private void ShowGifts()
    {
        // While one is on its way nobody knows yet, and nothing jumps.
        if (AdsService.bAdMobVideoIsOpened || AdsService.bAdmobVideoLoading) return;
        bool any = IsRewardAdAvailable();
        for (int i = 0; i < gifts.Count; i++)
        {
            var offer = i < AdsService.freeCurrAds.Count ? AdsService.freeCurrAds[i] : null;
            gifts[i].Node.SetActive(any && offer?.IsRewardAvilable() == true);
            if (offer is null) continue;
            gifts[i].Node.FindDeep("Amount of gift")!.Need<Label>().textLoc = "+" + LocNum(offer.nReward);
            gifts[i].Node.FindDeep("Currency")!.Need<Sprite>().Name = "icon/" + CurrencyBar.IconName(offer.currency);
        }
    }

    protected override void OnAdReady() => ShowGifts();

    private void OnBtnGift(Button pressed)
    {
        if (pressed.UserData is not int i || i >= AdsService.freeCurrAds.Count) return;
        wanted = AdsService.freeCurrAds[i];
        viewSource = wanted.strKey;
        hcCostForAd = AppSettingsService.GetIntVal("RewardVideo.AdDiamondsCost", 20, false);
        OnBtnVideo();
    }

    public override AdPromise Promise =>
        wanted is null ? base.Promise : new("+" + LocNum(wanted.nReward), CurrencyBar.IconName(wanted.currency));

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        // Not on to what is sold here.
        LeadOut();
        // Settings that came meanwhile have replaced it.
        if (AdsService.GetFreeCurrencyAd(viewSource) is not { } gift) return;
        int balance = CurrencyBar.Balance(gift.currency), capacity = CurrencyBar.Capacity(gift.currency);
        gift.Collect();
        PlayerProgressService.SaveNow();
        var from = gifts[Math.Max(0, AdsService.freeCurrAds.IndexOf(gift))].Center;
        if (CurrencyBar.Inst is { } purse)
            TimerService.Get()?.Run(purse.corBringHome(gift.currency, gift.nReward, balance, capacity, new Vector3(from, 0), new()));
        ShowGifts();
    }
}
