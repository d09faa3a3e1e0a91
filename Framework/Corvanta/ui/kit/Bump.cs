namespace DuridaRuvir;

/// <summary>Grows and shrinks back within 160 ms, around its middle. Hit again meanwhile it grows on from where it is.</summary>
public sealed class Bump : Component
{
    public const float Secs = 0.16f;
    private float time = 1, to;

    public void Start(float size, float delay)
    {
        var guise = Node.GetOrAdd<Guise>();
        (time, to) = (MathF.Asin(Math.Clamp((guise.Size - 1) / (size - 1), 0, 1)) / MathF.PI - delay / Secs, size);
        Enabled = true;
    }

    protected override void Update()
    {
        time = Math.Min(1, time + Time.UnscaledDeltaTime / Secs);
        Node.Need<Guise>().Size = time < 1 ? 1 + (to - 1) * MathF.Sin(MathF.PI * Math.Max(0, time)) : 1;
        if (time >= 1) Enabled = false;
    }
}
