namespace DuridaRuvir;

/// <summary>
/// What the framework needs of the game's statistics: the advert views that pay for actions priced in diamonds, and one pricing hook.
/// </summary>
public class StatsServiceBase : Service<StatsServiceBase, Service.Nobody>
{
    /// <summary>Rewarded videos counted towards the next reward, and interstitials counted towards the next whole video.</summary>
    public int miscVideosViewed, miscInterstitialsViewed;

    public virtual float GetXPLvlBasedCoinsScale() => 1;

    // ---- rewarded videos in place of diamonds

    private static float Scale => AppSettingsService.GetFloatVal("MiscAdViews.DiamondsToVideoViews.Scale", 0.25f, false);
    private static float Power => AppSettingsService.GetFloatVal("MiscAdViews.DiamondsToVideoViews.Power", 0.65f, false);

    /// <summary>Only real adverts may cost more than one: the coach says everything once.</summary>
    public int GetMiscVideoViewsCost(int diamondCost) =>
        Math.Min((int)MathF.Ceiling(Scale * MathF.Pow(diamondCost, Power)), Platform.Adverts.RewardsAreAdverts ? int.MaxValue : 1);
    /// <summary>Diamonds that so many views are worth.</summary>
    public int GetMiscVideoViewsCost_Inv(int videoViews) => (int)MathF.Floor(MathF.Pow(videoViews / Scale, 1 / Power));

    /// <summary>"3", or "2.4" when the next view is under way with four interstitials still to come.</summary>
    public string GetMiscVideoViewsNeededString(int diamondCost)
    {
        int views = Math.Max(1, GetMiscVideoViewsCost(diamondCost) - miscVideosViewed);
        if (miscInterstitialsViewed < 1) return Util.ToString(views);
        int left = AdsService.VideoToInterstitials() - miscInterstitialsViewed;
        return Util.Format("{0}.{1}", views - 1, left < 1 && views == 1 ? 1 : left);
    }

    /// <summary>True when the reward is earned; views left over count towards the next.</summary>
    public bool OnMiscVideoViewed(int diamondCost)
    {
        int cost = GetMiscVideoViewsCost(diamondCost);
        if (++miscVideosViewed < cost) return false;
        miscVideosViewed -= cost;
        return true;
    }

    public bool OnMiscInterstitialViewed(int diamondCost)
    {
        int perVideo = AdsService.VideoToInterstitials();
        if (++miscInterstitialsViewed < perVideo) return false;
        miscInterstitialsViewed -= perVideo;
        return OnMiscVideoViewed(diamondCost);
    }
}
