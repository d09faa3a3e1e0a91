namespace DuridaRuvir;

/// <summary>Paper that flies up when the player taps the ball in the menu, for no reason but joy.</summary>
public sealed class Confetti : Widget
{
    private const int PerBurst = 30, Most = 150;
    private const float Gravity = 900, Drag = 1.4f;
    private static readonly Color[] Colors = [Palette.Sun, Palette.Chalk, Palette.Blue, Palette.Flame];

    private struct Strip
    {
        public Vector2 At, Speed, Size;
        public float Turn, Spin, Life;
        public Color Color;
    }

    private readonly Strip[] strips = new Strip[Most];
    private int count;

    /// <param name="side">-1 or 1 sends it out to one side, from behind an edge as high as the widget.</param>
    public void Burst(int side = 0)
    {
        float high = side == 0 ? 0 : Height / 2;
        for (int i = 0; i < PerBurst && count < Most; i++)
            strips[count++] = new Strip
            {
                At = side == 0 ? new(Rng.Range(-30f, 30f), Rng.Range(0f, 30f)) : new(0, Rng.Range(-high, high)),
                Speed = side == 0 ? new(Rng.Range(-330f, 330f), Rng.Range(350f, 950f))
                    : new(side * Rng.Range(90f, 460f), Rng.Range(60f, 560f)),
                Size = new(Rng.Range(4f, 6f), Rng.Range(9f, 15f)), Turn = Rng.Range(0f, 6f), Spin = Rng.Range(-12f, 12f),
                Life = Rng.Range(1.2f, 2f),
                Color = Colors[i % Colors.Length],
            };
    }

    protected override void Update()
    {
        if (count == 0) return;
        Changed();
        float dt = Time.UnscaledDeltaTime;
        for (int i = count - 1; i >= 0; i--)
        {
            ref var s = ref strips[i];
            s.Speed += (new Vector2(0, -Gravity) - s.Speed * Drag) * dt;
            s.At += s.Speed * dt;
            s.Turn += s.Spin * dt;
            s.Life -= dt;
            if (s.Life <= 0) s = strips[--count];
        }
    }

    protected override void Draw(UIPainter painter)
    {
        foreach (ref readonly var s in strips.AsSpan(0, count))
        {
            // It tumbles: seen from the edge it is thin.
            var (sin, cos) = MathF.SinCos(s.Turn);
            Vector2 along = new Vector2(sin, cos) * s.Size.Y, across = new Vector2(cos, -sin) * s.Size.X * MathF.Cos(s.Turn * 1.7f);
            var color = s.Color.WithAlpha(Math.Min(1, s.Life * 3));
            painter.Quad(s.At - along - across, s.At - along + across, s.At + along + across, s.At + along - across, color, color,
                color, color);
        }
    }
}
