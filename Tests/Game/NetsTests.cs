/*
 * Checks that the nets scene brings its players, controllers and settings along, and that a
 * penalty scene contains none of them. Open is the shared way into the nets for the other test
 * classes too.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The second sport: it lives in the nets, and nowhere else.</summary>
public class NetsTests
{
    [Fact]
    public void Everybody_is_in_the_nets_with_their_settings_and_words() => Fresh.Run(() =>
    {
        Open();
        var (batsman, bowler) = (Globals.batsman!, Globals.bowler!);
        Assert.True(batsman.Node.ActiveInTree && bowler.Node.ActiveInTree && Globals.fielding!.Node.ActiveInTree);
        // The observers must be linked to the controllers, or bowler and HUD would report to
        // nobody.
        Assert.Same(bowler.observer, Globals.bowlingController);
        Assert.Same(Globals.battingController!.GetHUD().observer, Globals.battingController);
        Assert.Equal("Strike while the mark is in the green.", BaseScreen.Loc("TimingHintToolTip"));
        Assert.Equal(0.3f, AppSettingsService.GetFloatVal("BattingSettings.User.EarlyTimingSecs"));
        // Read beside a value from the same section, to show that loading the nets settings keeps
        // entries already there.
        Assert.True(AppSettingsService.GetBoolVal("BattingSettings.User.NoStrikeWithBallInHand"), "the game's own settings are lost");
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void A_penalty_has_none_of_it() => Fresh.Run(() =>
    {
        Scenes.Load("Trial");
        Fresh.StepUntil(static () => Globals.gameMode != GameMode.None);
        Fresh.Steps(60);
        // The chain yields the first one that is not null, so a single assert covers all four.
        Assert.Null(Globals.batsman ?? Globals.bowler ?? Globals.fielding ?? Globals.practice as Component);
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                Assert.DoesNotContain(root.GetAllBelow<Component>(includeInactive: true), static c => c is Batsman or Bowler
                    or BattingController or BowlingController or Fielding or Practice or BattingHUD or BowlingHUD or TimingHint);
        // The settings of the nets must be absent as well: the section has no entries here.
        Assert.Null(AppSettingsService.Get()!.GetJson()!["FieldingSettings"].Items.FirstOrDefault());
    });

    internal static void Open()
    {
        Scenes.Load("Nets");
        // Returns only once the pitch is set, so that callers can use the nets at once.
        Fresh.StepUntil(static () => Nets.Pitch is not null);
    }
}
