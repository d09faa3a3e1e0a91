/*
 * Tests the players' bodies: how far meshes stretch in the clips, the triangles and normals that
 * FigureMesh builds, the shirts and numbers of the nations, and the face that belongs to a moment
 * of a clip. Some tests build meshes directly, others instantiate a man or play through a match or
 * the menu and read the Look and the materials he ends up with. Widest does the measuring for the
 * stretch test, one mesh and pose at a time.
 */
using DuridaRuvir;

namespace Tests;

public class FigureTests
{
    private const float Metre = 5;

    [Fact]
    public void No_joint_tears_in_any_clip() => Fresh.Run(() =>
    {
        var players = new[] { "keeper", "striker" }
            .ToDictionary(static who => who, static who => Resources.Instantiate("Characters/" + who, Scenes.Persistent.Add("Players"))!);
        // Shorts grow longest, over the thigh of who squats deep; a corner on a wrong joint would be farther off.
        var worst = (Stretch: 0f, Where: "");
        foreach (var path in ClipArt.Paths.Where(static p => !p.EndsWith("_m", StringComparison.Ordinal)))
        {
            // "Animations/keeper@idle_a" splits into three pieces, and the middle one, "keeper",
            // picks the man. A clip of somebody not in the dictionary would throw here.
            var who = players[path.Split('/', '@')[1]];
            var clip = Resources.Load<Clip>(path)!;
            for (float t = 0; t <= clip.Length; t += 0.2f)
            {
                who.Need<Animation>().Sample(clip, t);
                // Sample has to come first, since Widest reads the joints as they stand at that
                // moment. The worst value of all clips is kept with its place for the message.
                foreach (var part in (string[])["Upper", "Lower"])
                    if (Widest(who.Find(part)!.Need<MeshRenderer>(), $"{path} at {t:0.0}, {part}") is var w && w.Stretch > worst.Stretch)
                        worst = w;
            }
        }
        // The lower limit matters too: if nothing were measured, the worst stretch would stay 0
        // and the test would fail.
        Assert.True(worst.Stretch is > 0.05f and < 0.2f, $"{worst.Where}: {worst.Stretch:0.000} m longer");
    });

    /// <summary>Against Egypt, Belgium's keeper changes; Brazil's has no need to.</summary>
    [Theory]
    [InlineData("BE,Belgium,Belgium", true)]
    [InlineData("BR,Brazil,Brazil", false)]
    public void A_beaten_keeper_mourns_in_the_shirt_that_he_played_in(string country, bool changes) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.PenaltyShootoutRelax, SubGameMode.PenaltyShootout03);
        PlayerProgressService.Get()!.SetCountrySelection(country);
        // Country and toss are both set before StartNewMatch. The figure that mourns at the end
        // must then be of the chosen country.
        StatsService.Get()!.GetCurrMatchStats()!.SetToss(TossState.won_bowling);
        InPlay.Match.StartNewMatch();
        Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).Hud.CellShown >= 0, 10);
        // The shirt is read before the kick, and again on the cutscene's figure, which is a
        // separate node and has to show the same look.
        Assert.Equal(changes, Globals.keeper.Node.Need<Figure>().Look.SecondShirt);
        Trial.Kick(good: false);
        Fresh.StepUntil(static () => Globals.cutsceneManager.IsActive(), 10);
        // Single also fails when the cutscene shows no figure or more than one.
        var seen = Globals.cutsceneManager.Node.GetAllBelow<Figure>().Single();
        Assert.Equal((country[..2], changes), (seen.Look.Nation, seen.Look.SecondShirt));
    });

    /// <summary>How much longer than on the standing figure the longest edge between two joints is, in metres.</summary>
    private static (float Stretch, string Where) Widest(MeshRenderer r, string where)
    {
        // The joints' matrices are taken once per call, indexed like the mesh's bone numbers.
        var (mesh, at) = (r.Mesh!, r.Bones!.Select(static b => b.LocalToWorld).ToArray());
        var (most, bones) = (0f, "");
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            // Three corners in a row make a triangle, and k is the next one round it: for i = 4 it
            // is 5, for i = 5 it goes back to 3.
            int k = i % 3 == 2 ? i - 2 : i + 1, a = mesh.Bones![i], b = mesh.Bones[k];
            // An edge on a single joint moves rigidly with it and can't stretch.
            if (a == b) continue;
            float now = (Vector3.Transform(mesh.Positions[i], at[a]) - Vector3.Transform(mesh.Positions[k], at[b])).Length();
            // Corners are stored relative to their joints, so the distance between the two
            // standing joints is added, converted from metres to units as the positions are.
            float standing = (mesh.Positions[i] - mesh.Positions[k] + Metres.ToUnits(Joint.Standing(a) - Joint.Standing(b))).Length();
            // Only growth counts. An edge that gets shorter gives a negative difference and is
            // passed over.
            if (now - standing > most) (most, bones) = (now - standing, $"{r.Bones![a].Name} to {r.Bones[b].Name}");
        }
        return (most / Metre, $"{where}, {bones}");
    }

    [Fact]
    public void Every_nation_has_a_shirt_and_two_heads() => Fresh.Run(() =>
    {
        var nations = WorldCupModeConfig.Get().cpn.map;
        Assert.True(nations.Count > 60);
        foreach (var code in nations.Keys)
            foreach (var role in Enum.GetValues<Role>())
            {
                var look = new FigureLook { Role = role, Nation = code };
                var (upper, lower) = FigureMesh.Build(look);
                // Both limits are exclusive. A coach is excused from the lower mesh's minimum, but
                // his upper mesh must still keep within its range.
                Assert.True(upper.TriangleCount is > 1800 and < 3400 && (role == Role.Coach || lower.TriangleCount > 50),
                    $"{code}, {role}: {upper.TriangleCount} and {lower.TriangleCount}");
            }
    });

    [Fact]
    public void Light_runs_round_bodies_and_never_falls_on_their_inside() => Fresh.Run(static () =>
    {
        // Bodies of each role in Brazil's shirt, one gloved face mesh per mood, and a calm one
        // with gripping hands.
        var meshes = Enum.GetValues<Role>().Select(static r => FigureMesh.Build(new FigureLook { Role = r, Nation = "BR" }))
            .SelectMany(static m => (Mesh[])[m.Upper, m.Lower])
            .Concat(Enum.GetValues<Mood>().Select(static m => FigureMesh.BuildFace(m, Hands.Gloves)))
            .Append(FigureMesh.BuildFace(Mood.Calm, Hands.Grip));
        int round = 0, inside = 0;
        foreach (var m in meshes)
            for (int i = 0; i < m.Positions.Length; i++)
            {
                // First corner of the triangle that i belongs to: 7 / 3 * 3 = 6.
                int a = i / 3 * 3;
                // Where it hangs on two joints its corners lie in two spaces.
                if (m.Bones![a] != m.Bones[a + 1] || m.Bones[a] != m.Bones[a + 2]) continue;
                Assert.Equal(1, m.Normals[i].Length(), 0.001f);
                var face = Vector3.Cross(m.Positions[a + 1] - m.Positions[a], m.Positions[a + 2] - m.Positions[a]);
                // The cross product is twice the triangle's area. Near 0 it has no reliable
                // direction to compare a normal with.
                if (face.Length() < 1e-5f) continue;
                float cos = Vector3.Dot(Vector3.Normalize(face), m.Normals[i]);
                // Below 0 the normal points to the back of the triangle, as its corner order
                // defines it.
                if (cos < 0) inside++;
                // 0.99 is about 8 degrees: such a normal is bent away from the flat face, which
                // makes the light run round. More than 5000 are required, and with 10000 of them
                // fewer than 20 may point inside.
                if (cos < 0.99f) round++;
            }
        // Slivers at the ends of folds may be seen from behind.
        Assert.True(round > 5000 && inside < round / 500, $"{round}, {inside}");
    });

    [Fact]
    public void Every_number_can_be_read_on_its_shirt() => Fresh.Run(static () =>
    {
        var man = Resources.Instantiate("Characters/striker", null)!;
        foreach (var nation in WorldCupModeConfig.Get().cpn.map.Values)
        {
            // Dress has to come before Look is read, as the same man is used for each nation in
            // turn.
            CharacterBase.Dress(man, nation);
            var look = man.Need<Figure>().Look;
            // "trim" stands for the nation's second colour; other values are parsed as colours
            // themselves.
            var number = look.NumberColour == "trim" ? nation.Color2 : Color.Parse(look.NumberColour);
            Assert.True(Color.Contrast(nation.Color1, number) > 2, $"{nation.CountryCode}: {number.Hex} on {nation.Color1.Hex}");
        }
    });

    [Fact]
    public void Who_changes_his_country_sees_it_on_his_man_at_once() => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        Assert.Equal("US", Worn());
        // The waits between presses give each screen time to settle before the next button is
        // looked for.
        Fresh.Play("press Settings\nuntil Country\nwait 0.5\npress Country\nuntil CountrySelect\nwait 0.5\npress Brazil\nwait "
            + "0.5\npress Yes\nwait 0.5");
        Assert.Equal("BR", Worn());

        // Code of the nation whose shirt, in colour and in pattern, the man behind the menu wears.
        static string Worn()
        {
            var man = Splash.Figures!.Find("Player")!;
            var nation = WorldCupModeConfig.Get().cpn.GetNationData(man.Need<Figure>().Look.Nation);
            Assert.Equal(nation.Color1, man.Find("Upper")!.Need<MeshRenderer>().Material.GetColor("_Clr1"));
            Assert.Equal(nation.Color4, man.Find("Lower")!.Need<MeshRenderer>().Material.GetColor("_Clr1"));
            return nation.CountryCode;
        }
    });

    /// <summary>
    /// The two rows of kickRight_a hold the change of face between 0.6 and 0.7; the rows at time 0
    /// check the mood with which a clip begins.
    /// </summary>
    [Theory]
    [InlineData("idle_a", 1, Mood.Focus)]
    [InlineData("kickRight_a", 0.6f, Mood.Focus)]
    [InlineData("kickRight_a", 0.7f, Mood.Effort)]
    [InlineData("joy_fists", 0, Mood.Roar)]
    [InlineData("joy_run", 0, Mood.Joy)]
    [InlineData("woe_head", 0, Mood.Woe)]
    internal void Faces_follow_the_clips(string clip, float time, Mood mood) => Assert.Equal(mood, FigureTables.MoodAt(clip, time));
}
