namespace DuridaRuvir;

internal static partial class Backdrop
{
    /// <summary>What stands there beside players and balls, in metres and degrees.</summary>
    private static void AddProps(Node root, string name)
    {
        switch (name)
        {
            case "toss":
                Put("Coin", Props.Coin(0.78f), new(1.28f, 1.78f, 41), new(64, 0, -17), 0.25f);
                Beam(new(1.2f, 6, 39), new(1.25f, 0, 41.2f), 0.5f, 1.6f, 0.3f);
                break;
            case "landed":
                Put("Coin", Props.Coin(0.52f), new(0.98f, 0.34f, 40.9f), new(32, 0, 167), 0.25f);
                Beam(new(1, 6, 39.5f), new(0.98f, 0, 40.9f), 0.4f, 1.3f, 0.3f);
                break;
            case "cup":
                Put("Cup", Props.Trophy(1.62f), new(1.02f, 0.42f, 13.2f), new(0, 17, 0), 0.22f);
                var foot = new Solid();
                foot.At().Loft(8, 2, new(0, 0.40f, 0.40f), new(0.40f, 0.36f, 0.36f), new(0.42f, 0.38f, 0.38f));
                Put("Foot", foot, new(1.02f, 0, 13.2f), new(0, 17, 0), 0);
                Beam(new(0.7f, 6.5f, 12.2f), new(1.02f, 0, 13.2f), 0.3f, 1.3f, 0.34f);
                break;
            case "champion":
                Put("Cup", Props.Trophy(1), new(0, 2.02f, 13.02f), default, 0.22f);
                break;
            case "box":
                Put("Gift", Props.Gift(false), new(0, 0, 11), new(0, 28.6f, 0), 0);
                Beam(new(0, 7, 9.8f), new(0, 0, 11), 0.4f, 1.6f, 0.36f);
                break;
            case "boxOpen":
                Put("Gift", Props.Gift(true), new(0, 0, 11), new(0, 28.6f, 0), 0);
                Beam(new(0, 7, 9.8f), new(0, 0, 11), 0.4f, 1.6f, 0.36f);
                Beam(new(0, 2.6f, 11), new(0, 0.28f, 11), 1.5f, 0.34f, 0.55f);
                Mesh gem = Props.Gem(0.10f).Build("gem"), coin = Props.Coin(0.105f).Build("coin");
                // Scattered, and alike every time.
                var dice = new Random(3);
                for (int i = 0; i < 15; i++)
                {
                    var place = new Vector3(0.12f + (i / 14f - 0.5f) * 1.95f, 0.86f + 0.62f * dice.NextSingle(),
                        10.75f + 0.5f * dice.NextSingle());
                    var turn = new Vector3(dice.NextSingle(), dice.NextSingle(), dice.NextSingle()) * 57;
                    bool isGem = i % 2 > 0;
                    Show("Reward", isGem ? gem : coin, place, turn - new Vector3(isGem ? 28 : -69, 28, 28), isGem ? 0.35f : 0.25f);
                }
                break;
            case "undo":
                // The kick as a row of balls that fade towards the goal.
                for (int i = 0; i < 10; i++)
                {
                    float t = MathF.Pow(i / 9f, 1.5f);
                    var ball = BallArt.Put(root, new(1.5f * t, 0.11f + 4.1f * t - 1.15f * t * t, 11 - 12 * t));
                    ball.LocalRotation = Metres.Turn(new Vector3(i * 40, i * 23, 0));
                    if (i > 0) ball.Need<MeshRenderer>().Material.Alpha = 0.80f - 0.045f * i;
                }
                break;
            case "net":
                root.Add<BallHeap>();
                break;
        }

        void Put(string node, Solid solid, Vector3 place, Vector3 turn, float emission) =>
            Show(node, solid.Build(node), place, turn, emission);

        void Show(string node, Mesh mesh, Vector3 place, Vector3 turn, float emission) => root.Add(node, n =>
        {
            (n.LocalPosition, n.LocalRotation) = (Metres.ToWorld(place.X, place.Y, place.Z), Metres.Turn(turn));
            n.Add<MeshRenderer>(r => (r.Mesh, r.CastsShadow, r.Material) = (mesh, true,
                new Material { Name = node, Emission = emission }));
        });

        void Beam(Vector3 from, Vector3 to, float top, float bottom, float strength) => root.Add("Beam", n =>
        {
            n.LocalPosition = new Vector3(0, 0, Metres.GoalLine);
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (Lamps.Beam(from, to, top, bottom, strength), StadiumArt.ShaftMaterial()));
        });
    }
}
