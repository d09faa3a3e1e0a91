/*
 * Checks the manager of in-play adverts through a small network made for the test, whose places
 * count as loaded once a test calls OnAdLoadSuccess. Start lays out a stadium with places at Left
 * and Right and a bare Camera node, then lets ten steps pass, in which the network's FirstFrame
 * gathers the places and sets them up. The tests call FadedOut, Show and End by hand, let time
 * pass with Fresh.Steps at sixty steps a second, and read status and position.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A network's own objects in the stadium stand where they belong, and make way for the next when nothing comes.</summary>
public class InPlayAdvertTests
{
    private sealed class Place : InPlayWrapperBase
    {
        /// <summary>
        /// Asked answers ActivationAttempted. Loaded answers both IsInactive and IsStatus_Loaded,
        /// so a place here is either inactive or loaded, with nothing between.
        /// </summary>
        public bool Asked, Loaded;
        private Node? unit;
        public override string GetNetworkName() => "Test";
        public override bool IsManagerInitialized() => true;
        public override bool IsInactive() => !Loaded;
        public override Node GetSDKUnit() => unit ??= Node.Find("Unit")!;
        public override bool IsStatus_Loaded() => Loaded;
        public override bool IsWrapperClassActive() => true;
        public override void SetStatus_Activating() => Asked = true;
        public override bool ActivationAttempted() => Asked;

        public override void OnAdLoadSuccess()
        {
            // Set before the base runs, so that whatever it asks about the state already gets the
            // loaded answer.
            Loaded = true;
            base.OnAdLoadSuccess();
        }
    }

    private sealed class Network : InPlayManagerBase
    {
        public readonly List<Place> Places = [];
        public int GaveUp;
        public Node Root => goRoot!;
        protected override void OnNoFill() => GaveUp++;

        protected override void FirstFrame()
        {
            // The tests count on this order: Left is Places[0] and Right is Places[1].
            Places.AddRange(Node.GetAllBelow<Place>(includeInactive: true));
            Init();
            InitAllWrappers(Places);
        }

        protected override void Update() => Update(Places);
        public void FadedOut() => OnFadeOutCompleted(Places);
        public void Show(bool show) => ShowBanners(Places, show);
        public void End() => DeInitialize(Places);
    }

    /// <summary>
    /// The placements are the inside of a JSON object, without its braces. The other argument sets
    /// up the two Place components before the network's first frame.
    /// </summary>
    private static Network Start(string placements = "", Action<Place>? places = null)
    {
        Platform.Device = new TestDevice();
        Player.ArrivesAndIsReady();
        Player.GetsSettings($$$"""{"BrandAdService": {"Placements": { {{{placements}}} } } }""");
        var stadium = Scenes.Persistent.Add("Stadium", n => n.Add("Network", network =>
        {
            foreach (var name in (string[])["Left", "Camera", "Right"])
                network.Add(name, at =>
                {
                    at.Add("Unit", static u =>
                    {
                        u.LocalPosition = new(0, 1, 0);
                        // Half a second is 30 steps, so the 40 steps the tests wait outlast the
                        // slide.
                        u.Add(new TweenPosition { From = new(0, -1, 0), To = new(0, 1, 0), Duration = 0.5f });
                    });
                    if (name != "Camera") at.Add(places);
                });
            network.Add<Network>();
        }));
        Fresh.Steps(10);
        return stadium.GetBelow<Network>(includeInactive: true)!;
    }

    [Fact]
    public void It_stands_where_the_settings_and_the_play_say() => Fresh.Run(static () =>
    {
        var network = Start("\"Left\": {\"pos\": [1, 2, 3], \"rot\": [0, 90], \"enabled\": true}, \"Right\": {\"enabled\": false}");
        // The two nodes with a Place have moved below the root; Camera, which has none, stays
        // where it was.
        Assert.Equal("Left Right", string.Join(' ', Enumerable.Range(0, network.Root.ChildCount).Select(i => network.Root.Child(i).Name)));
        Assert.NotNull(network.Node.Find("Camera"));
        var (left, right) = (network.Places[0], network.Places[1]);
        network.FadedOut();
        Assert.Equal((true, false, new Vector3(1, 2, 3)), (left.Node.ActiveInTree, right.Node.ActiveInTree, left.Node.LocalPosition));

        network.Show(true);
        // With nothing loaded, Show leaves the place hidden, and loading alone is not relied on to
        // reveal it: the test asks again.
        Assert.Equal(InPlayWrapperBase.Status.Hidden, left.status);
        left.OnAdLoadSuccess();
        network.Show(true);
        Assert.Equal(InPlayWrapperBase.Status.Showing, left.status);
        Fresh.Steps(40);
        // The place at (1, 2, 3) plus the end of the slide at (0, 1, 0) gives (1, 3, 3).
        Assert.Equal((InPlayWrapperBase.Status.Shown, new Vector3(1, 3, 3)), (left.status, left.GetSDKUnit().Position));
        network.Show(false);
        Fresh.Steps(40);
        Assert.Equal(InPlayWrapperBase.Status.Hidden, left.status);
        // A hidden unit is put far away, so its position tells that the slide out has ended.
        Assert.True(left.GetSDKUnit().Position.X > 90000);
        UserSettings.Ads = false;
        network.FadedOut();
        Assert.False(network.Node.ActiveInTree);
    });

    [Fact]
    public void A_kind_of_play_without_a_place_has_none() => Fresh.Run(static () =>
    {
        var there = new Node("There") { LocalPosition = new(7, 0, 0) };
        var place = Start(places: p => p.lstGameModeTrans.Add(("striking", there))).Places[0];
        place.OnAdLoadSuccess();
        // No transform is listed for "keeping", so the place stays hidden and x is null;
        // "striking" is listed and puts the place at 7, where that node stands.
        foreach (var (key, x) in ((string, float?)[])[("keeping", null), ("striking", 7), ("", 7)])
        {
            InPlayWrapperBase.funcGetPlacementTransformKey = () => key;
            place.Show();
            Assert.Equal((key, x), (key, place.status == InPlayWrapperBase.Status.Hidden ? null : place.Node.LocalPosition.X));
            place.Hide();
            Fresh.Steps(40);
        }
    });

    [Fact]
    public void When_nothing_comes_for_long_the_next_network_may_try() => Fresh.Run(static () =>
    {
        var network = Start();
        network.FadedOut();
        foreach (var place in network.Places) place.OnAdLoadSuccess();
        network.Show(true);
        // Four seconds of showing are too few to count as seen, six are enough.
        Fresh.Steps(4 * 60);
        Assert.False(network.Places[0].AdSeen());
        Fresh.Steps(2 * 60);
        Assert.True(network.Places[0].AdSeen());
        // A minute after both were seen.
        Fresh.Steps(58 * 60);
        Assert.Equal((0, InPlayWrapperBase.Status.Shown), (network.GaveUp, network.Places[1].status));
        // This makes 67 seconds since Show. At 64 the network still held on; a minute after the
        // advert was seen, with nothing new loaded, it gives up and hides its places.
        Fresh.Steps(3 * 60);
        Assert.True(network.GaveUp > 0);
        Assert.Equal(InPlayWrapperBase.Status.Hidden, network.Places[1].status);
        network.End();
        Fresh.Steps(2);
        Assert.Empty(Scenes.Persistent.Roots.Where(static r => r.Name == "Stadium").SelectMany(static r => r.GetAllBelow<Place>(true)));
    });
}
