using DuridaRuvir;

namespace Tests;

/// <summary>Where cards may stand on screens. As the game ships, nobody meets one there.</summary>
public class AdvertPlaceTests
{
    private static int Shown(Node root) => root.GetAllBelow<NativeAdView>(includeInactive: true).Count(static v => v.IsShown());

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cards_stand_at_the_end_of_lists_and_in_two_questions_only_where_they_are_switched_on(bool on) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice();
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        if (on)
            Player.GetsSettings("""
                {"AdsService": {"NativeActivation": {"k1": 9999, "k3": 1},
                 "NativeAdPlacementIds_Android": {"Disabled": "Leaderboards", "FullyLoaded": ["Native_A:Affiliate,Board"]}}}
                """);
        Fresh.StepUntil(() => NativeAdManager.inst.GetFullyLoadedUnshownAd(on) is not null, 40);
        foreach (var (name, cards) in ((string, int)[])[("Achievements", 1), ("Leaderboards", 0), ("Upgrades", 1)])
        {
            var root = Scenes.Load(name)!.Roots.First(static r => r.GetBelow<BaseScreen>(includeInactive: true) is not null);
            var screen = root.GetBelow<BaseScreen>(includeInactive: true)!;
            screen.Show();
            Fresh.Steps(20);
            Assert.Equal((name, on ? cards : 0), (name, Shown(root)));
            screen.Hide(false);
            Fresh.Steps(30);
            Assert.Equal(0, Shown(root));
        }
        foreach (var (src, cards) in ((string, int)[])[("appQuit", 1), ("", 0), ("Leaderboards", 0), ("FBLogin", 1)])
        {
            DialogService.Get().ShowMessge("a", "b", MessageBoxType.OK, null, null, nativeAdSrc: src);
            var dialog = DialogService.Get().GetMessageDialogGame()!;
            Assert.Equal((src, on ? cards : 0), (src, Shown(dialog.Node)));
            Fresh.Steps(10);
            dialog.CloseImmediate();
            Assert.Equal(0, Shown(dialog.Node));
        }
    });
}
