namespace DuridaRuvir;

/// <summary>"Try this": while it is enabled it breathes three times whenever its screen comes, then rests.</summary>
public sealed class Breath : Component
{
    private const float Secs = 1.4f, AllSecs = 3 * Secs;

    public float To { get; set; } = 1.05f;
    private float time;

    public Breath() => Enabled = false;

    protected override void WhenEnabled() => time = 0;
    protected override void WhenDisabled() => Node.GetOrAdd<Guise>().Size = 1;

    protected override void Update()
    {
        if (time >= AllSecs) return;
        time += Time.UnscaledDeltaTime;
        Node.GetOrAdd<Guise>().Size = time < AllSecs ? 1 + (To - 1) * (0.5f - 0.5f * MathF.Cos(MathF.Tau * time / Secs)) : 1;
    }
}
