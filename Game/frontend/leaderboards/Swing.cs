namespace DuridaRuvir;

/// <summary>Something that hangs comes down from above and swings out.</summary>
public sealed class Swing : Tween
{
    private const float Height = 300, Degrees = 9, DropPart = 0.2f / 0.7f, Swings = 1.5f;

    protected override void Apply(float f)
    {
        float high = 1 - Math.Min(1, f / DropPart);
        Node.LocalPosition = Node.LocalPosition with { Y = Height * high * high };
        Node.LocalRotation = Mathx.Euler(new Vector3(0, 0, Degrees * (1 - f) * (1 - f) * MathF.Sin(2 * MathF.PI * Swings * f)));
    }
}
