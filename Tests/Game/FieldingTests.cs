/*
 * Drives the fielding side through settings and checks its layouts, the marks on its map and the
 * text for boosts. The first test works on one running object, so each step starts from the layout
 * the last one left. The settings are replaced twice, first by partly unreadable rows, then by
 * none at all.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>How the fielding side stands, and its map.</summary>
public class FieldingTests
{
    [Fact]
    public void A_field_is_read_turned_over_and_survives_what_cannot_be_read() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var f = InPlay.Fielding;
        Assert.Equal((3, 0), (f.layouts.Count, f.GetLayout()));
        // Stepping back from layout 0 of 3 wraps round to 2.
        f.IncrementLayout(-1);
        Assert.Equal(2, f.GetLayout());
        Assert.Equal(new Vector2(-140, 85) * Fielding.SCALE_WLD_TO_MAP, Flat(f.tpUIFielders[2].Node.LocalPosition));

        // Three rows that are none, one with too many places, and one with too few.
        f.UpdateAppSettings(Json.Parse("""
            {"FieldingSettings": ["x", [0, [["a", 1]]], [0], [3, [[-1, 1], [-1, 2], [-1, 3], [-1, 4], [-1, 5], [-1, 6], [1, 200], [9, 9]]],
                [1, [[1, 1], [1, 2], [1, 3], [-1, 4], [1, 150]]]]}
            """)!);
        // Two rows of the five remain, and the chosen index 2, now past the end, becomes 1.
        Assert.Equal((2, 1), (f.layouts.Count, f.GetLayout()));
        Assert.Equal(new Vector2(1, 1) * Fielding.SCALE_WLD_TO_MAP, Flat(f.tpUIFielders[2].Node.LocalPosition));
        Assert.Equal(default, f.layouts[1].positions[8]);
        Assert.True(f.IsMoreOnLegSide() && !f.IsMoreOnOffSide());
        f.IncrementLayout(1);
        Assert.True(f.GetLayout() == 0 && f.IsMoreOnOffSide() && !f.IsMoreOnLegSide());
        // Places given start at index 2, so the seventh lands at 8, the last index, and the
        // eighth, (9, 9), is dropped.
        Assert.Equal(new Vector2(1, 200), f.layouts[0].positions[8]);
        // The leading number of a row works as bits: 3 enters row 0 in both lists, 1 enters row 1
        // here only.
        Assert.Equal([0, 1], f.layoutsStopSingle);
        Assert.Equal([0], f.layoutsStopBoundary);

        // Without any field the map is empty, and whoever asks gets an answer.
        f.UpdateAppSettings(Json.NewObject());
        f.IncrementLayout(1);
        f.OnNewDeliveryStart();
        Assert.Equal((-1, 0), (f.GetLayout(), f.GetLayoutStopSingle()));
        Assert.Equal(1, f.GetInOutFieldRatio(Vector2.UnitY, 360, out _, out _));
        Assert.All(f.tpUIFielders.Skip(2), static mark => Assert.False(mark.Node.ActiveSelf));
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void What_power_ups_add_is_told_in_the_players_units() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var f = InPlay.Fielding;
        Assert.Equal(Vector3.Zero, f.lblBgBoost.Node.LocalScale);
        UserSettings.SetInitSpeedUnits(eSpeedUnits.MPH);
        f.SetBoosts(2.5f, 10);
        // The speed boost goes in as km/h: 10 is shown as 6.2 mph.
        Assert.Equal("[ffff00] +2.5cm[-], [0000ff] +6.2mph[-]", f.lblBgBoost.text);
        f.SetBoosts(2.5f, 0);
        Assert.Equal("[ffff00] +2.5cm[-]", f.lblBgBoost.text);
        Assert.Equal(0, f.GetAIReflexBoost());
    });

    private static Vector2 Flat(Vector3 p) => new(p.X, p.Y);
}
