namespace DuridaRuvir;

/// <summary>Keeps a piece of changing width in the middle of the box it sits on.</summary>
public sealed class CenterOn : Component
{
    public Box Across { get; set; } = null!;

    protected override void LateUpdate()
    {
        float x = MathF.Round((Across.Width - Node.Need<Box>().Width) / 2);
        if (Node.LocalPosition.X != x) Node.LocalPosition = Node.LocalPosition with { X = x };
    }
}
