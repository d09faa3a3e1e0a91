/*
 * Checks the rows of Modes against what hangs on them: menu scenes, statistics, controller
 * templates and settings. The rows are walked through Modes.All or Modes.Playable, so a new row is
 * tested without a change here, while Modes.Of leads from an id back to its row.
 */
using DuridaRuvir;

namespace Tests;

public class ModesTests
{
    [Fact]
    public void Each_mode_has_a_menu_statistics_and_if_it_can_be_played_a_controller() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        foreach (var mode in Modes.All)
        {
            Assert.Equal((mode, mode.Id), (Modes.Of(mode.Id), StatsService.Get()!.GetGMStats(mode.Id)!.GetGameMode()));
            // Single fails both when the scene has no such menu and when it has two.
            Assert.Equal(mode.Id, Scenes.LayOut(Modes.SceneOf(mode.Id))!.Roots.Select(static r =>
                r.GetBelow<GMMenu>(includeInactive: true)).Single(static m => m is not null)!.gameMode);
            var controller = Resources.LayOut(Modes.TemplateOf(mode.Id))?.Get<GameModeControllerBase>();
            // A mode without a Hud must have no controller, so both sides are null then.
            Assert.Equal(mode.Hud is null ? null : mode, controller?.mode);
        }
        Fresh.TakeErrors();
    });

    /// <summary>Title and pace are a mode's place in the menu: a column for each title, a button for each pace.</summary>
    [Fact]
    public void Each_mode_has_a_place_of_its_own_in_the_menu()
    {
        Assert.Equal([], Modes.Playable.GroupBy(static m => (m.Title, m.Pace)).Where(static g => g.Count() > 1).Select(static g => g.Key));
        Assert.InRange(Modes.Playable.Select(static m => m.Title).Distinct().Count(), 1, 3);
    }

    /// <summary>
    /// The search goes from the mode itself to its pace within the family, the family, then
    /// CommonData. Relax and PenShootout are no kin of PenaltySaveTurbo and are passed over;
    /// nothing found reads as 0.
    /// </summary>
    [Theory]
    [InlineData("""{"PenaltySaveTurbo":{"X":1},"CommonData":{"X":4,"PenStrSav":{"X":3,"Turbo":{"X":2}}}}""", 1)]
    [InlineData("""{"PenaltySaveRelax":{"X":1},"CommonData":{"X":4,"PenStrSav":{"X":3,"Turbo":{"X":2}}}}""", 2)]
    [InlineData("""{"PenaltySaveTurbo":{},"CommonData":{"X":4,"PenStrSav":{"X":3,"Relax":{"X":2}}}}""", 3)]
    [InlineData("""{"CommonData":{"X":4,"PenShootout":{"X":3,"Turbo":{"X":2}}}}""", 4)]
    [InlineData("""{}""", 0)]
    public void A_setting_comes_from_the_nearest_place_that_has_it(string modes, int value) =>
        Assert.Equal(value, Modes.Of(GameMode.PenaltySaveTurbo)!.Setting("X", Json.Parse($$"""{"GameMode":{{modes}}}""")).AsInt);

    [Fact]
    public void Asking_for_the_row_of_a_mode_allocates_nothing()
    {
        var modes = Enum.GetValues<GameMode>();
        // The first call may set up the table, so it is made before the count begins.
        Modes.Of(GameMode.None);
        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (var gm in modes) Modes.Of(gm);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
