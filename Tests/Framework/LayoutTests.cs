/*
 * Opens the game's scenes one after another and looks for faults that show without playing: empty
 * fields, buttons that nobody answers, letters too small, screens that do not close, and time left
 * stopped. Both tests keep SoundList loaded, unload what else a scene brought, and close leftover
 * screens, so that one scene cannot spoil the next. Faults are gathered as text and reported
 * together at the end. EmptyFields and IsAnswered do the searching by reflection and through the
 * node tree.
 */
using System.Reflection;
using DuridaRuvir;

namespace Tests;

/// <summary>Every scene of the game, found by itself.</summary>
public class LayoutTests
{
    /// <summary>Scenes that start the game or a match by themselves, and bring others with them.</summary>
    private static readonly string[] NotAlone = ["Empty", "Splash", "Game", "Trial", "WholeTrial", "Loading", "Nets"];

    /// <summary>Less cannot be read from a chair, on a canvas of 1280 x 720.</summary>
    private const float SmallestLetters = 17;

    /// <summary>
    /// Taken from the game's own list, so a new scene is tested without a change here unless its
    /// name contains Gallery or Test or stands in NotAlone.
    /// </summary>
    internal static IEnumerable<string> SceneNames =>
        Scenes.Names.Where(static n => !n.Contains("Gallery") && !n.Contains("Test") && !NotAlone.Contains(n)).ToArray();

    [Fact]
    public void Every_screen_opens_closes_and_goes_and_lacks_nothing() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        // Throws away what the arrival has logged, or the first scene would be blamed for it.
        Fresh.TakeErrors();
        var faults = new List<string>();
        foreach (var name in SceneNames)
        {
            if (Scenes.Load(name) is { } scene)
            {
                // Screens may wait switched off in their scene. One without a screen is still
                // searched for the other faults.
                var screen = scene.Roots.Select(static r => r.GetBelow<BaseScreen>(includeInactive: true))
                    .FirstOrDefault(static s => s is not null);
                // Remembered before Show, since a screen may stop time while it is open and must
                // give back the pace it found.
                float pace = Time.TimeScale;
                screen?.Show();
                Fresh.Steps(30);
                foreach (var root in scene.Roots)
                {
                    // Fields are checked on active nodes, after 30 steps in which components can
                    // fill them. Buttons and labels are checked on inactive nodes too, as they may
                    // appear later.
                    faults.AddRange(root.GetAllBelow<Component>().SelectMany(EmptyFields).Select(f => $"{name}: {f} is empty"));
                    faults.AddRange(root.GetAllBelow<Button>(includeInactive: true)
                        .Where(static b => b.Message.Length > 0 && !IsAnswered(b))
                        .Select(b => $"{name}: nobody answers {b.Message} of {b.Node.Path}"));
                    faults.AddRange(root.GetAllBelow<Label>(includeInactive: true)
                        .Where(static l => l.Size < SmallestLetters)
                        .Select(l => $"{name}: {l.Node.Path} has letters of {l.Size}"));
                }
                screen?.Hide(false);
                Fresh.Steps(20);
                if (screen is { Node.ActiveInTree: true }) faults.Add($"{name}: does not close");
                if (screen is not null && Time.TimeScale != pace) faults.Add($"{name}: leaves time at {Time.TimeScale}");
                // A menu loads ahead what it leads to.
                foreach (var loaded in Scenes.Loaded.Where(static l => l.Name != "SoundList").ToArray()) Scenes.Unload(loaded);
                // Asked after the unloading, so a screen counted here has outlived its scene.
                if (BaseScreen.GetTotalActiveScreens() > 0) faults.Add($"{name}: leaves a screen open");
                BaseScreen.HideAllActiveScreens();
            }
            // Also catches errors logged while closing and unloading.
            faults.AddRange(Fresh.TakeErrors().Select(e => $"{name}: {e}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    /// <summary>Time runs where no match is on, and the back key leads out of whatever shows a way out.</summary>
    [Fact]
    public void Escape_leaves_every_screen_with_a_way_out_and_time_runs_in_each() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        var (faults, left) = (new List<string>(), new List<string>());
        foreach (var name in SceneNames)
        {
            // A scene may hold several screens, and each is shown by itself. A scene that does not
            // load gives an empty list.
            var screens = Scenes.Load(name)?.Roots.SelectMany(static r => r.GetAllBelow<BaseScreen>(includeInactive: true))
                .ToArray() ?? [];
            foreach (var screen in screens)
            {
                screen.Show();
                // Read right after Show, before a step could change it. The loading screen is the
                // one that must hold time still.
                if (Time.TimeScale != (screen is LoadingAPScreen ? 0 : 1))
                    faults.Add($"{screen.screenName}: time runs at {Time.TimeScale}");
                Fresh.Steps(30);
                // Active buttons with one of these names are taken as the way out; a screen
                // without them is not expected to obey the key.
                if (screen.Node.GetAllBelow<Button>().Exists(static b => b.Node.Name is "Back" or "Close"))
                {
                    left.Add(screen.screenName);
                    UIFixture.Press(Key.Escape);
                    Fresh.Steps(30);
                    if (screen.Node.ActiveInTree) faults.Add($"{screen.screenName}: Escape does not leave it");
                }
                BaseScreen.HideAllActiveScreens();
                Fresh.Steps(30);
            }
            foreach (var loaded in Scenes.Loaded.Where(static l => l.Name != "SoundList").ToArray()) Scenes.Unload(loaded);
        }
        Fresh.TakeErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        // Keeps the test from passing because the search for buttons found nothing: these screens
        // must have been tried.
        foreach (var name in (string[])["Settings", "RefillStamina", "DialogNeedMoreCoins", "DialogNeedMoreDiamonds", "CSHScreen"])
            Assert.Contains(name, left);
    });

    /// <summary>
    /// Kept between calls, because it remembers what it has read of a type.
    /// </summary>
    private static readonly NullabilityInfoContext Nullability = new();

    /// <summary>Fields that a component counts on, and nobody has set.</summary>
    private static IEnumerable<string> EmptyFields(Component c)
    {
        // Goes up class by class, because reflection does not give the private fields of a base
        // class. A field is reported if its type derives from EngineObject, it is null, and it is
        // declared without a question mark: "Node root" counts, "Node? unit" does not.
        for (var type = c.GetType(); type != typeof(Component); type = type.BaseType!)
            foreach (var f in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (f.FieldType.IsSubclassOf(typeof(EngineObject)) && f.GetValue(c) is null
                    && Nullability.Create(f).ReadState == NullabilityState.NotNull)
                    yield return $"{c.GetType().Name}.{f.Name}";
    }

    private static bool IsAnswered(Button b)
    {
        if (b.Target is Component c) return Messages.Answers(c.GetType(), b.Message);
        // A target node is asked alone. Without a target the search starts at the button's own
        // node and climbs through its parents until one answers or the tree ends. The button
        // itself does not count as an answer.
        for (var n = b.Target as Node ?? b.Node; n is not null; n = b.Target is null ? n.Parent : null)
            if (n.Components.Any(x => x != b && Messages.Answers(x.GetType(), b.Message))) return true;
        return false;
    }
}
