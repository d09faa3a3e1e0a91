namespace DuridaRuvir;

/// <summary>
/// How a screen comes and goes: it fades in while it slides 24 units from the left (180 ms), or a pop-up grows from 0.92 (160 ms).
/// Played backwards it leaves in 120 ms.
/// </summary>
public sealed class ScreenMotion : Tween
{
    public bool Grow { get; set; }

    public ScreenMotion()
    {
        Duration = 0.18f;
        Ease = Ease.OutCubic;
    }

    protected override void Update()
    {
        Duration = !IsForwards ? 0.12f : Grow ? 0.16f : 0.18f;
        base.Update();
    }

    protected override void Apply(float f)
    {
        if (Node.Get<Panel>() is { } p) p.Alpha = f;
        if (Grow) Node.LocalScale = f >= 1 ? Vector3.One : new Vector3(0.92f + 0.08f * f, 0.92f + 0.08f * f, 1);
        else Node.LocalPosition = f >= 1 ? Vector3.Zero : new Vector3(-24 * (1 - f), 0, 0);
    }
}
