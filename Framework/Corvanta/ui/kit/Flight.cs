namespace DuridaRuvir;

/// <summary>
/// Something paid on its way to whoever gets it: it bursts out of where it was, then shoots into its goal. In real time, and to the end
/// also when whatever paid it has closed.
/// </summary>
public sealed class Flight : Component
{
    public const float BurstSecs = 0.18f, WaySecs = 0.32f, Secs = BurstSecs + WaySecs;
    /// <summary>Between two of the same kind.</summary>
    public const float Gap = 0.045f;
    public const int Most = 8;
    private const float Nearest = 34, Farthest = 70;

    private Vector3 from, burst;
    private Func<Vector3> goal = null!;
    private Action arrived = null!;
    private float time, pace;

    /// <param name="index">Each of a swarm bursts elsewhere.</param>
    /// <param name="to">Asked in every frame, as the goal may still slide.</param>
    public void Start(int index, Vector3 start, Func<Vector3> to, float delay, Action whenThere, float seconds = Secs)
    {
        pace = Secs / seconds;
        // Every next one a golden angle further: a swarm without chance, and without two at one place.
        var (sin, cos) = MathF.SinCos(-0.9f + index * 2.4f);
        (from, burst) = (start, new Vector3(cos, sin, 0) * (Nearest + (Farthest - Nearest) * (index * 0.618f % 1)));
        (goal, arrived, time) = (to, whenThere, -delay * pace);
        Enabled = true;
        Node.SetActive(true);
        Place();
    }

    /// <summary>The player has seen enough.</summary>
    public void Land()
    {
        if (!ActiveAndEnabled) return;
        Node.SetActive(false);
        arrived();
    }

    protected override void Update()
    {
        time += Time.UnscaledDeltaTime * pace;
        if (time >= Secs) Land();
        else Place();
    }

    private void Place()
    {
        float out1 = 1 - MathF.Pow(1 - Math.Clamp(time / BurstSecs, 0, 1), 3),
            way = MathF.Pow(Math.Clamp((time - BurstSecs) / WaySecs, 0, 1), 3);
        Node.Position = Vector3.Lerp(from + burst * out1, goal(), way);
        float size = time < 0 ? 0 : (0.7f + 0.3f * out1) * (1 - 0.35f * way);
        Node.LocalScale = new Vector3(size, size, 1);
    }
}
