using DuridaRuvir;

namespace Tests.Game;

/// <summary>The man with the bat in the nets.</summary>
public class BatsmanTests
{
    [Fact]
    public void His_table_has_a_stroke_for_every_direction_and_height_and_a_bad_row_costs_only_itself() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var b = InPlay.Batsman;
        for (int dir = 0; dir < 9; dir++)
            for (int aerial = 0; aerial < 2; aerial++)
            {
                bool some = dir < 4 || dir == 7 && aerial == 0;
                Assert.Equal(some ? 3 : 0, b.shots[dir, aerial]?.Count ?? 0);
                if (!some) continue;
                var (center, extents) = b.shotBounds[dir, aerial];
                foreach (var s in b.shots[dir, aerial]!)
                {
                    Assert.Equal(7 / 30f, s.strikeTime, 1e-5f);
                    Assert.True(s.strikeBallSegP1.Y > s.strikeBallSegP2.Y + 0.3f && s.strikeBallSegP1.Z != s.strikeBallSegP2.Z, s.name);
                    Assert.Equal(0.984f, Vector3.Distance(s.strikeBallSegP1, s.strikeBallSegP2), 0.001f);
                    Assert.True(s.camSlowMo!.Node.Name == (aerial == 1 ? "CamAerial" : "CamGrounded"));
                    foreach (var p in (Vector3[])[s.strikeBallSegP1, s.strikeBallSegP2])
                        Assert.True(Vector3.Abs(p - center) is var off && off.X <= extents.X + 1e-4f && off.Y <= extents.Y + 1e-4f);
                }
            }
        Assert.Equal("Idle_TapLiftBat", b.Node.Find("Man")!.Need<Animation>().Current!.Name);
        Assert.Empty(Fresh.TakeErrors());
    });
}
