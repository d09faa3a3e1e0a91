namespace DuridaRuvir;

/// <summary>Paper in the air: a handful for no reason but joy, or a rain over the whole window, which stays where it falls.</summary>
public sealed class Confetti : Widget
{
    private const int PerBurst = 30, Most = 150;
    private const float Gravity = 900, Drag = 1.4f, RainDrag = 3.6f, RainPerSecond = 28;
    private static readonly Color[] Colors = [Palette.Sun, Palette.Chalk, Palette.Blue, Palette.Flame];
    /// <summary>A white strip over white letters looks like a part of them.</summary>
    private static readonly Color[] RainColors = [Palette.Sun, Palette.Blue, Palette.Flame];

    private struct Strip
    {
        public Vector2 At, Speed, Size;
        public float Turn, Spin, Life;
        public bool Lies;
        public Color Color;
    }

    private readonly Strip[] strips = new Strip[Most];
    private int count, window;
    private float rainFor, sinceStrip;
    private bool rains;
    /// <summary>What the rain also comes to rest on, by its upper edge.</summary>
    private Rect ledge;

    public void Burst()
    {
        for (int i = 0; i < PerBurst && count < Most; i++)
            strips[count++] = new Strip
            {
                At = new(Rng.Range(-30f, 30f), Rng.Range(0f, 30f)), Speed = new(Rng.Range(-330f, 330f), Rng.Range(350f, 950f)),
                Size = new(Rng.Range(4f, 6f), Rng.Range(9f, 15f)), Turn = Rng.Range(0f, 6f), Spin = Rng.Range(-12f, 12f),
                Life = Rng.Range(1.2f, 2f),
                Color = Colors[i % Colors.Length],
            };
    }

    /// <summary>For so many seconds. The widget stands in the middle of the window.</summary>
    public void Rain(float seconds, Box on)
    {
        (count, rains, rainFor, sinceStrip, window) = (0, true, seconds, 0, Screen.Version);
        var r = on.LocalRect;
        var corner = Node.InverseTransformPoint(on.Node.TransformPoint(new Vector3(r.X, r.Y, 0)));
        ledge = new Rect(corner.X, corner.Y, r.Width, r.Height);
    }

    /// <summary>A player who comes back finds it swept.</summary>
    protected override void WhenDisabled() => Sweep();

    private void Sweep()
    {
        (count, rains, rainFor) = (0, false, 0);
        Changed();
    }

    protected override void Update()
    {
        if (rains && window != Screen.Version) Sweep();
        float dt = Time.UnscaledDeltaTime;
        if (rainFor > 0) Drop(dt);
        bool moves = false;
        for (int i = count - 1; i >= 0; i--)
        {
            ref var s = ref strips[i];
            if (s.Lies) continue;
            moves = true;
            float before = s.At.Y;
            // A high window is crossed in the same time.
            var fall = new Vector2(0, rains ? -Gravity * Screen.CanvasHeight / 720 : -Gravity);
            s.Speed += (fall - s.Speed * (rains ? RainDrag : Drag)) * dt;
            s.At += s.Speed * dt;
            s.Turn += s.Spin * dt;
            if (rains) Settle(ref s, before);
            else if ((s.Life -= dt) <= 0) s = strips[--count];
        }
        // What lies costs no picture.
        if (moves) Changed();
    }

    private void Drop(float dt)
    {
        rainFor -= dt;
        for (sinceStrip += dt * RainPerSecond; sinceStrip >= 1 && count < Most; sinceStrip--)
        {
            float w = Screen.CanvasWidth / 2, size = Rng.Range(0.8f, 1.4f);
            strips[count++] = new Strip
            {
                At = new(Rng.Range(-w, w), Screen.CanvasHeight / 2 + 20), Speed = new(Rng.Range(-200f, 200f), Rng.Range(-1000f, -200f)),
                Size = new Vector2(Rng.Range(4f, 6f), Rng.Range(9f, 15f)) * size, Turn = Rng.Range(0f, 6f), Spin = Rng.Range(-9f, 9f),
                Life = float.MaxValue, Color = RainColors[count % RainColors.Length],
            };
        }
    }

    private void Settle(ref Strip s, float before)
    {
        float foot = -Screen.CanvasHeight / 2;
        bool onLedge = before >= ledge.Top && s.At.Y < ledge.Top && s.At.X > ledge.X + s.Size.Y && s.At.X < ledge.Right - s.Size.Y;
        if (!onLedge && s.At.Y > foot) return;
        // A little over the edge, as there are others below it.
        s.At = s.At with { Y = (onLedge ? ledge.Top : foot) + Rng.Range(2f, 6f) };
        (s.Lies, s.Turn) = (true, MathF.PI / 2 + Rng.Range(-0.12f, 0.12f));
    }

    protected override void Draw(UIPainter painter)
    {
        foreach (ref readonly var s in strips.AsSpan(0, count))
        {
            // It tumbles: seen from the edge it is thin.
            var (sin, cos) = MathF.SinCos(s.Turn);
            float seen = s.Lies ? 0.5f : MathF.Cos(s.Turn * 1.7f);
            Vector2 along = new Vector2(sin, cos) * s.Size.Y, across = new Vector2(cos, -sin) * s.Size.X * seen;
            var color = s.Color.WithAlpha(Math.Min(1, s.Life * 3));
            painter.Quad(s.At - along - across, s.At - along + across, s.At + along + across, s.At + along - across, color, color,
                color, color);
        }
    }
}
