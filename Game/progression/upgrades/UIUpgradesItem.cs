namespace DuridaRuvir;

/// <summary>
/// The tile of a track in one of its three moments: what the player saves for,
/// the coach at work, and the reward. Buttons answer to the list.
/// </summary>
public sealed partial class UIUpgradesItem : Component
{
    private const float JumpSecs = 0.28f, SinkSecs = 0.15f;

    public string uKey { get; private set; } = "";

    /// <param name="first">The first track that can start is the one to press.</param>
    /// <param name="timeSkip">Adverts may shorten the work.</param>
    public void PopulateUI(string key, bool first, bool timeSkip)
    {
        if (UpgradesService.Get()?.GetUpradable(key) is not { } u) return;
        // Another track has taken the tile: the coach who still sinks down did not work on that one.
        if (uKey != key) goJoy.SetActive(false);
        Node.Name = uKey = key;
        var coach = u.IsUpgrading() ? CoachesManager.Get()?.CoachOf(u) : null;
        icon.Name = "icon/" + IconOf(u);
        lblName.textLoc = Loc(u.name);
        bool waits = u.HasNews();
        ShowLevel(waits ? u.levelSeen : u.GetLevel());
        lblValue.textLoc = CurrencyBar.Written(waits ? u.BeforeNews().Value : u.GetValue());
        lblValueDesc.textLoc = Loc(u.GetValueDescription());
        if (lblDetails is not null) lblDetails.textLoc = waits ? "" : Loc(u.GetValueDetails());
        gain.SetActive(!waits && !u.IsAtMaxLevel());
        lblGain.textLoc = "+" + CurrencyBar.Written(u.GetUpgradeValueGain());

        goUpgrade.SetActive(!u.IsUpgrading());
        goFinishNow.SetActive(u.IsUpgrading());
        btnUpgrade.Node.SetActive(!u.IsUpgrading() && !waits);
        if (u.IsUpgrading()) ShowWork(u, coach, timeSkip);
        else if (!waits) ShowPrice(u, first);
    }

    private void ShowLevel(int level) => lblLevel.textLoc = Util.FormatUI(Loc("LevelN"), LocNum(level));

    private void ShowWork(Upgradable u, Coach? coach, bool timeSkip)
    {
        int left = u.GetUpgadeTimeSecsLeft();
        face.Node.SetActive(coach is not null);
        if (coach is not null) face.Show(CoachesManager.Get()!.IndexOf(coach));
        lblUpgrading.textLoc = UtilExt.ConvertSecondsToReadableTime(Math.Max(0, left), bShortStrings: true);
        btnFinishNow.Show(u.GetUpgradeFinishCost(), u);
        btnRewAd.Node.SetActive(timeSkip && UIUpgrades.IsLongEnoughForTimeSkip(u));
        bool wide = width > WideTile;
        lblUpgrading.Width = width - 112 - 18 - (wide ? TipWidth + 12 : 0);
        lblLeft.Node.SetActive(wide || !btnRewAd.Node.ActiveSelf);
        lblAdViewTimeSkip.textLoc = "-" + UtilExt.ConvertSecondsToReadableTime(UIUpgrades.TimeSkipSecs, bShortStrings: true);
    }

    /// <summary>The price, how much of it is there, or why it cannot start.</summary>
    private void ShowPrice(Upgradable u, bool first)
    {
        int price = u.GetUpgradeCoinsReq(), coins = CommodityService.GetSC1Balance();
        bool open = u.IsUpgradeAvailable(), enough = coins >= price;
        var chest = open ? PriceButton.TooSmallChest(eCurrency.SC1, price) : null;
        if (chest == u) chest = null;
        bool saving = open && !enough && chest is null;

        btnUpgrade.Interactable = open;
        btnUpgrade.Node.Need<ButtonFace>().Become(first ? ButtonKind.Sun : open && enough ? ButtonKind.Blue : ButtonKind.Mist);
        btnUpgrade.FirstFocus = first;

        saved.SetActive(saving);
        if (saving) savedClip.Clip = new Rect(0, -ButtonHeight, ButtonWidth * Math.Clamp(coins / (float)price, 0, 1), ButtonHeight);
        icoReason.Node.SetActive(chest is not null || !open && !u.IsAtMaxLevel());
        icoReason.Name = chest is not null ? "icon/upgrade" : "icon/lock";
        lblReason.textLoc = u.IsAtMaxLevel() ? Loc("At Max Level")
            : !open ? Util.FormatUI(Loc("UnlocksAtXPLvl"),
                LocNum(Math.Max(u.GetUnlockedAtXPLevel(), u.GetUpgradeUnlockedAtXP())))
            : chest is not null ? Util.FormatUI(Loc("upgChestFirst"), Loc(chest.name))
            : Loc("Upgrade");
        lblReason.Node.SetActive(!saving);
        icoCoin.Node.SetActive(open && chest is null);
        lblCost.Node.SetActive(open && chest is null);
        lblCost.textLoc = CurrencyBar.Written(saving ? coins : price);
        lblOf.Node.SetActive(saving);
        lblOf.textLoc = Util.FormatUI(Loc("ofN"), CurrencyBar.Written(price));
    }

    // ---- the reward

    /// <summary>The coach jumps up with the new level, and the number counts up to it.</summary>
    public async Routine corCelebrate(float from, float to, int level, int who)
    {
        if (CoachPictures.Joy(who) is { } picture) joy.Texture = picture;
        goJoy.SetActive(true);
        ring.Enabled = true;
        gain.SetActive(false);
        lblValue.Color = Palette.Blue;
        (twJoy.Duration, twJoy.Ease) = (JumpSecs, Ease.OutBack);
        twJoy.Restart();
        await Wait.RealSeconds(0.12f);
        for (float f = 0; f < 1;)
        {
            f = Math.Min(1, f + Time.UnscaledDeltaTime / 0.35f);
            lblValue.textLoc = CurrencyBar.Written(f < 1 ? Step(from + (to - from) * f, to) : to);
            await Wait.NextFrame;
        }
        ShowLevel(level);
        lblValue.Bump();
    }

    /// <summary>The coach sinks out of sight again.</summary>
    public void EndCelebration()
    {
        ring.Enabled = false;
        lblValue.Color = Palette.Ink;
        (twJoy.Duration, twJoy.Ease) = (SinkSecs, Ease.OutCubic);
        if (goJoy.ActiveSelf) twJoy.Play(forwards: false);
    }

    protected override void WhenDisabled() => goJoy.SetActive(false);

    /// <summary>Whole numbers stay whole on the way.</summary>
    private static float Step(float v, float to) => to == MathF.Floor(to) ? MathF.Floor(v) : MathF.Round(v, 2);

    // ---- words

    public static string IconOf(Upgradable u) => u.GetUpgradableType() switch
    {
        eUpgradableType.Energy => "stamina",
        eUpgradableType.GemMine or eUpgradableType.GemVault => "diamond",
        _ => "coin",
    };
}
