/*
 * Loads each scene in one language, measures its buttons at the usual size, then at two high
 * sizes, then at the usual size again. Faults are gathered over all scenes and reported together
 * at the end. Places gives the buttons' centres, and the same Button objects serve as keys before
 * and after, so the scene must stay loaded throughout.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Half of a desktop is a high window.</summary>
public class HighWindowTests
{
    [Theory]
    [MemberData(nameof(LongWordsTests.All), MemberType = typeof(LongWordsTests))]
    public void Every_screen_stands_well_in_a_high_window_and_as_before_in_the_usual_one(string language) => Fresh.Run(() =>
    {
        LongWordsTests.Speak(language);
        Player.ArrivesAndIsReady();
        // Stays loaded through the whole loop, and the unloading at the end of each round spares
        // it.
        Scenes.Load("SoundList");
        var faults = new List<string>();
        int reached = 0;
        foreach (var name in LayoutTests.SceneNames)
        {
            if (Scenes.Load(name) is not { } scene) continue;
            var screen = scene.Roots.SelectMany(static r => r.GetAllBelow<BaseScreen>(includeInactive: true)).FirstOrDefault();
            screen?.Show();
            // Until what costs something has risen onto its base.
            Fresh.Steps(150);
            // Taken at the usual size before any change, as the measure for the return.
            var before = Places(scene);
            foreach (var (w, h) in (ReadOnlySpan<(int, int)>)[(960, 1040), (900, 1200)])
            {
                Screen.SetSize(w, h);
                Fresh.Steps(30);
                faults.AddRange(WordsInView.Faults().Select(f => $"{name} at {w} x {h}: {f}"));
                // Heights count from the middle of the canvas, so its upper edge is half its
                // height. A way out must lie 54 below it, give or take 1.
                float edge = Screen.CanvasHeight / 2;
                foreach (var (button, place) in Places(scene))
                    if (button.Node.Name is "Back" or "Close" && button.Get<ButtonFace>() is not null && button.LastToFocus)
                    {
                        reached++;
                        if (MathF.Abs(edge - place.Y - 54) > 1)
                            faults.Add($"{name} at {w} x {h}: {button.Node.Path} is {edge - place.Y} down");
                    }
            }
            Screen.SetSize(1280, 720);
            Fresh.Steps(30);
            // Buttons that were not there before are passed over; the others may be off by 0.6 at
            // most.
            foreach (var (button, place) in Places(scene))
                if (before.TryGetValue(button, out var was) && Vector2.Distance(was, place) > 0.6f)
                    faults.Add($"{name}: {button.Node.Path} stood at {was} and stands at {place}");
            screen?.Hide(false);
            Fresh.Steps(20);
            foreach (var loaded in Scenes.Loaded.Where(static l => l.Name != "SoundList").ToArray()) Scenes.Unload(loaded);
            BaseScreen.HideAllActiveScreens();
        }
        Fresh.TakeErrors();
        // Without this the test would pass if no Back or Close button were found. Each is counted
        // once per high size.
        Assert.True(reached > 20, $"only {reached} ways out were seen");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    /// <summary>Without the cells of lists: those that nobody sees stand anywhere.</summary>
    private static Dictionary<Button, Vector2> Places(Scene scene) =>
        scene.Roots.SelectMany(static r => r.GetAllBelow<Button>()).Where(static b => b.ActiveAndEnabled && b.Node.Name != "Cell")
            .ToDictionary(static b => b, static b => b.Center);
}
