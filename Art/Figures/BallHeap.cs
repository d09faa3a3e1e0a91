namespace DuridaRuvir;

/// <summary>
/// One ball for every goal of a run, in the third of the net it went to: <c>Send("ShowGoals", new[] { 18, 9, 25 })</c>, from the
/// striker's left. Saves ("ShowSaves") lie before the line. More than 40 in a third look like 40.
/// </summary>
internal sealed class BallHeap : Component
{
    private const int Most = 40;
    private const float Radius = 0.135f, InNet = -0.98f, BeforeLine = 1.3f;

    public void ShowGoals(int[] thirds) => Heap(thirds, InNet);
    public void ShowSaves(int[] thirds) => Heap(thirds, BeforeLine);

    private void Heap(int[] thirds, float middle)
    {
        while (Node.Find("Heap") is { } old) old.DestroyNow();
        var heap = Node.Add("Heap");
        var balls = new List<Vector3>();
        var dice = new Random(5);
        for (int third = 0; third < thirds.Length; third++)
            for (int i = Math.Min(thirds[third], Most); i > 0; i--)
            {
                // Of some places the lowest: so they pile up as if they had rolled there.
                var best = new Vector3(0, float.MaxValue, 0);
                for (int k = 0; k < 14; k++)
                {
                    float x = 2.44f * (third - 1) + Spread() * 0.52f, z = middle + Spread() * 0.36f, y = Radius;
                    foreach (var b in balls)
                    {
                        float d2 = (b.X - x) * (b.X - x) + (b.Z - z) * (b.Z - z);
                        if (d2 < 4 * Radius * Radius) y = MathF.Max(y, b.Y + MathF.Sqrt(4 * Radius * Radius - d2));
                    }
                    if (y < best.Y - 0.001f) best = new Vector3(x, y, z);
                }
                balls.Add(best);
                var ball = BallArt.Put(heap, best);
                ball.LocalScale = new Vector3(Radius / BallArt.Radius);
                ball.LocalRotation = Metres.Turn(new Vector3(dice.Next(360), dice.Next(360), dice.Next(360)));
            }

        float Spread() => (float)(dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 1.5);
    }
}
