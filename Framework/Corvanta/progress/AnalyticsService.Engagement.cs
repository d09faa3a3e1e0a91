/*
 * Sends three events at intervals: play time, progress and balances in the first, energy, spending
 * and settings in the second, the device in the third. The first two share the engagement level as
 * their label. Numbers that rest on progress are sent as 0 until it is known.
 */
namespace DuridaRuvir;

// How much the player plays, and how far he has come by it.
public sealed partial class AnalyticsService
{
    private void SendEngagementEvents()
    {
        if (Time.RealTime - timeLastEngagementEventSent < SecsBetweenEngagementEvents || !PlayerProgressService.m_Initialized) return;
        if (PlayerProgressService.Get().OrNull() is not { } p || TimerService.Get() is not { } timer) return;
        // Set only after all the checks, so a call that came too early for progress or timer does
        // not use up the interval; the next call tries again.
        timeLastEngagementEventSent = Time.RealTime;
        bool known = p.GetTotalProgressIndices() > 1;
        // An index beyond the end gives 0: with three indices, Progress(3) reads nothing.
        int Progress(int id) => known && id < p.GetTotalProgressIndices() ? p.GetProgress(id) : 0;
        // Chooses only what is sent; the argument has been worked out by then, so the getters
        // below run even while nothing is known.
        int Total(int total) => known ? total : 0;
        float spend = known ? p.GetTotalIAPSpend() : 0;
        var level = Util.Format("{0:0.00}", fEngagement);

        UtilExt.GA_LogEvent("Engagement", level, Util.Format(
            "nS24H:{0}, gptm24H:{1:0}, gptm:{2:0}, gptmAllT:{3:0}, ttsfl:{4:0}, xp:{5}, spBt:{6}, spBw:{7}, spFl:{8}, hc:{9}, sc:{10}, "
                + "buildV:{11}, cntS:{12}, cntLoc:{13}, tVads:{14}, tIads:{15}, tNads:{16}, tBads:{17}",
            nSessions24Hrs, playTime24Hrs, timer.m_TotalUpdateTimeAllSessions, timer.m_TotalSecsAllTime, timer.m_TotalTimeSinceFirstLaunch,
            Progress(0), Progress(1), Progress(2), Progress(3), Total(CommodityService.GetHCBalance()),
            Total(CommodityService.GetSC1Balance()), Util.GetVersion(), known ? p.GetCodeForCountrySet() : "",
            known ? AdsService.GetLocCountryCode() : "", Total(p.GetTotalVideoFinishes()), Total(p.GetTotalInterstitials()),
            Total(p.GetTotalNativeAdImpressions()), Total(p.GetTotalBannerAdImpressions())));
        UtilExt.GA_LogEvent("Engagement2", level,
            Util.Format("energy:{0}/{1}, awsid:{2}, metaTime:{3}, tIAPSp:{4:0.0}, apFPS: {5}, PT:{6}, lang:{7}",
                EnergyService.Get().OrNull()?.GetBalance() ?? 0, EnergyService.Get().OrNull()?.energyCapacity ?? 0,
                PlayerProgressService.GetCachedIdentityId(), AppSettingsService.GetCachedMetaTime(), spend,
                HUDFPS.inst.OrNull()?.GetActionPhaseFPSLogString() ?? "", p.GetPlayerType(), Localization.GetCurrLanguageISO2()));
        UtilExt.GA_LogEvent("Info", "System", strDeviceInfo);
    }
}
