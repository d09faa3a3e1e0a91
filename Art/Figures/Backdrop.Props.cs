/*
 * Furnishes the picture behind a screen with what its table row does not list: coins, cups, light
 * beams, a gift box, a mine cart, a trail of balls. AddProps picks by the stage's name, and Build
 * has to call it after the figures are on the root, because some cases look up "Player" there.
 * Metal and Cup go through Show, which turns metres and degrees into a node with a mesh, while
 * Beam makes its node by itself. A name without a case gets nothing.
 */
namespace DuridaRuvir;

internal static partial class Backdrop
{
    /// <summary>What stands there beside players and balls, in metres and degrees.</summary>
    private static void AddProps(Node root, string name)
    {
        // The name counts here and not the shot: "shareCup" has the shot and the figures of
        // "champion", but its cup stays where it is put.
        switch (name)
        {
            case "toss":
                Metal("Coin", Props.Coin(0.78f), new(1.28f, 1.78f, 41), new(64, 0, -17));
                Beam(root, new(1.2f, 6, 39), new(1.25f, 0, 41.2f), 0.5f, 1.6f, 0.3f);
                break;
            case "landed":
                Metal("Coin", Props.Coin(0.52f), new(0.98f, 0.34f, 40.9f), new(32, 0, 167));
                Beam(root, new(1, 6, 39.5f), new(0.98f, 0, 40.9f), 0.4f, 1.3f, 0.3f);
                break;
            case "cup":
                // Cup, foot and the lower end of the beam share x 1.02 and z 13.2, so they have to
                // move together.
                Cup(1.62f, new(1.02f, 0.42f, 13.2f), new(0, -17, 0));
                var foot = new Solid();
                foot.At().Loft(40, 2, new(0, 0.40f, 0.40f), new(0.40f, 0.36f, 0.36f), new(0.42f, 0.38f, 0.38f));
                Show(root, "Foot", foot.Build("Foot", Props.Soft), new(1.02f, 0, 13.2f), default, 0);
                Beam(root, new(0.7f, 6.5f, 12.2f), new(1.02f, 0, 13.2f), 0.3f, 1.3f, 0.34f);
                break;
            case "champion":
                // Cup must be set before the component is enabled, because its WhenEnabled already
                // moves the cup between the palms. The place given here holds only until then.
                root.Find("Player")!.Add<CupLift>(c => c.Cup = Cup(1, new(0, 2.02f, 13.02f), default));
                break;
            case "shareCup":
                Cup(1, new(0, 2.02f, 13.02f), default);
                break;
            case "shareSave":
                root.Find("Player")!.LocalRotation = Metres.Turn(new Vector3(0, 0, -62));
                break;
            case "box" or "boxOpen":
                GiftBox.Build(root, open: name == "boxOpen");
                break;
            case "undo":
                // The kick as a row of balls that fade towards the goal.
                for (int i = 0; i < 10; i++)
                {
                    // The power keeps the first balls close and spreads the last ones: t is 0.04
                    // at i = 1, 0.84 at i = 8 and 1 at i = 9, where the ball is at (1.5, 3.06,
                    // -1).
                    float t = MathF.Pow(i / 9f, 1.5f);
                    var ball = BallArt.Put(root, new(1.5f * t, 0.11f + 4.1f * t - 1.15f * t * t, 11 - 12 * t));
                    ball.LocalRotation = Metres.Turn(new Vector3(i * 40, i * 23, 0));
                    if (i > 0) ball.Need<MeshRenderer>().Material.Alpha = 0.80f - 0.045f * i;
                }
                break;
            case "mineCoin" or "mineDiamond":
                MineCart.AddTo(root, gems: name == "mineDiamond");
                break;
            case "net":
                root.Add<BallHeap>();
                break;
        }

        Node Metal(string node, Solid solid, Vector3 place, Vector3 turn) =>
            Show(root, node, solid.Build(node, Props.Soft), place, turn, Props.Shine, metal: true);

        Node Cup(float size, Vector3 place, Vector3 turn)
        {
            var cup = Metal("Cup", Props.Trophy(size), place, turn);
            // Show has switched the shadow on, so it is taken off again here; the hidden child
            // casts the one from the TrophyShadow mesh instead.
            cup.Need<MeshRenderer>().CastsShadow = false;
            cup.Add("Shadow").Add<MeshRenderer>(r =>
                (r.Mesh, r.Hidden, r.CastsShadow) = (Props.TrophyShadow(size).Build("cup shadow"), true, true));
            return cup;
        }
    }

    /// <summary>A thing of its own colours, in metres and degrees. It throws a shadow.</summary>
    public static Node Show(Node parent, string name, Mesh mesh, Vector3 place, Vector3 turn, float emission, bool metal = false) =>
        parent.Add(name, n =>
        {
            (n.LocalPosition, n.LocalRotation) = (Metres.ToWorld(place.X, place.Y, place.Z), Metres.Turn(turn));
            n.Add<MeshRenderer>(r =>
                (r.Mesh, r.CastsShadow, r.Material) = (mesh, true, new Material { Name = name, Emission = emission, Metal = metal }));
        });

    public static Node Beam(Node parent, Vector3 from, Vector3 to, float top, float bottom, float strength) => parent.Add("Beam", n =>
    {
        n.LocalPosition = new Vector3(0, 0, Metres.GoalLine);
        n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (Lamps.Beam(from, to, top, bottom, strength), StadiumArt.ShaftMaterial()));
    });
}
