/*
 * Builds a small camera set by hand and checks where the camera stands after a reset and after
 * following a track, for windows of several shapes. The set must be in the scene and Init called
 * before Reset and Follow.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A camera set may name another place for very high windows.</summary>
public class CameraPlaceTests
{
    private static readonly Vector3 Usual = new(0, 4, -20), High = new(0, 6, -40);

    private static Node Build()
    {
        var set = new Node("striking");
        set.Add("CameraMain", static n => n.Add<Camera>()).LocalPosition = Usual;
        // Position is the place in the world: the node hangs beneath a camera at the usual place,
        // so its own offset is (0, 2, -20).
        set.Find("CameraMain")!.Add("ExtraWideScreenTransform").Position = High;
        set.Add("CamIntro", static n => n.Add<AnimHelperCamera>()).SetActive(false);
        set.Add("next").Add<CameraTrack>(static t => t.Keys =
            [new(0, new(9, 9, 9), default, 40, Ease.Linear), new(0.4f, Usual, Usual + Vector3.UnitZ, 40, Ease.Out)]);
        set.Add<GameModeHelpers>();
        return set;
    }

    [Fact]
    public void The_place_for_high_windows_counts_from_the_next_kick_on_and_ways_home_end_there() => Fresh.Run(() =>
    {
        Scenes.Load("Tutorial");
        var set = Build();
        Scenes.Find("Tutorial")!.Add(set);
        var (camera, rig) = (set.Find("CameraMain")!, set.Need<GameModeHelpers>());
        rig.Init();
        // Height over width decides: 2 and 2.4 take the high place, 16:9 upright does not.
        foreach (var (width, height, place) in new[] { (1280, 720, Usual), (600, 1200, High), (720, 1280, Usual), (500, 1200, High) })
        {
            Screen.SetSize(width, height);
            rig.Reset();
            Assert.Equal((width, place), (width, camera.Position));
            rig.Follow("next");
            // Forty steps are two thirds of a second, past the track's end at 0.4. The track names
            // the usual place there, so arriving at the high one shows that its end was replaced.
            for (int i = 0; i < 40; i++) World.Step(1 / 60.0);
            Assert.True(Vector3.Distance(place, camera.Position) < 0.01f, $"{width} x {height}: {camera.Position}");
        }
    });
}
