/*
 * Checks three jobs of ServicesMediator: handing settings to classes that keep them in static
 * fields, timing the coin price of fast-forwarding, and raising a level that is too low. Each test
 * brings up the mediator through Arrives inside its own Fresh.Run, then changes settings, clock or
 * progress and reads the effect.
 */
using DuridaRuvir;

namespace Tests;

public class ServicesMediatorTests
{
    private static ServicesMediator Arrives()
    {
        Player.Arrives(ServicesMediator.Initialize);
        Player.IsReady();
        return ServicesMediator.Get()!;
    }

    [Fact]
    public void Settings_reach_the_classes_that_do_not_listen_and_fall_back_when_they_are_gone() => Fresh.Run(() =>
    {
        var hub = Arrives();
        Assert.Equal((7200, 0, 0.2f, true),
            (CRMService.CommandsFetchPeriodSecs, MatchResultScreen.AdMinLevelWin, HUDFPS.NFPSChangeMinDelta,
            hub.bUpgradesNotifiOffIfLowSC));
        // Minutes become seconds, 5 to 300, and a number written as text, "3", is read as a
        // number.
        Player.GetsSettings("""
            {"CRMService":{"CommandsFetchPeriodMins":5},"AdsService":{"MatchResultScreenAdMinLevelWin":"3","NativeAdsMax":{"ImgKBytes":64}},
             "Vitals":{"ActionPhaseNFPS":{"ChangeMinDelta":0.5}},"UpgradesNotifiOffIfLowSC":false,"BowlingSettings":{"AI":{"EqMaxSwingSpeedF":[1,0.5]}}}
            """);
        Assert.Equal((300, 3, 64, 0.5f, false),
            (CRMService.CommandsFetchPeriodSecs, MatchResultScreen.AdMinLevelWin, NativeAdView.IMAGE_MAX_KBYTES,
            HUDFPS.NFPSChangeMinDelta, hub.bUpgradesNotifiOffIfLowSC));
        Assert.Equal([1, 0.5f], Bowler.eqAIMaxSwingSpeedF);
        // Empty settings bring the defaults back; a value that is no longer sent must not linger
        // from the settings before.
        Player.GetsSettings("{}");
        Assert.Equal((7200, 0, 512, 0.2f, true),
            (CRMService.CommandsFetchPeriodSecs, MatchResultScreen.AdMinLevelWin, NativeAdView.IMAGE_MAX_KBYTES,
            HUDFPS.NFPSChangeMinDelta, hub.bUpgradesNotifiOffIfLowSC));
    });

    [Fact]
    public void The_coin_price_of_fast_forwarding_rests_an_hour_whatever_the_clock_says() => Fresh.Run(() =>
    {
        var hub = Arrives();
        void At(double seconds) => TimerService.m_Instance.m_TotalTimeSinceFirstLaunch = seconds;
        At(0);
        // Nothing has been saved yet, and the time left is already negative, so the first use does
        // not have to wait.
        Assert.Equal(-2400, hub.GetCoinFastForwardCooldownTimeLeft());
        At(100);
        hub.SaveLastCoinsFastForwardTime();
        At(160.9);
        // 60.9 seconds have passed but only 60 are taken off 3600: a second counts once it is
        // complete.
        Assert.Equal(3540, hub.GetCoinFastForwardCooldownTimeLeft());
        // Progress of another machine, or a clock that was set back.
        At(50);
        // The clock now stands before the saved time of 100. The wait is capped at the full hour,
        // and asking also moves the start to 50, which is why ten seconds later 3590 are left.
        Assert.Equal(3600, hub.GetCoinFastForwardCooldownTimeLeft());
        At(60);
        Assert.Equal(3590, hub.GetCoinFastForwardCooldownTimeLeft());
        Fresh.TakeErrors();
    });

    [Fact]
    public void A_level_that_fell_behind_is_raised_once() => Fresh.Run(() =>
    {
        var hub = Arrives();
        var progress = PlayerProgressService.Get()!;
        int before = progress.GetProgress(0);
        hub.CheckAndFixProgressError(before + 8, 0);
        Assert.Equal(before + 8, progress.GetProgress(0));
        // Neither call may change level 0: the first asks for less than is already there, the
        // second names index 50, which must not throw either.
        hub.CheckAndFixProgressError(before + 3, 0);
        hub.CheckAndFixProgressError(99, 50);
        Assert.Equal(before + 8, progress.GetProgress(0));
    });
}
