namespace DuridaRuvir;

/// <summary>Makes a row smaller when a long translation needs more room than its button or line has.</summary>
public sealed class Squeeze : Component
{
    public Func<float> Room { get; set; } = static () => float.MaxValue;

    protected override void LateUpdate()
    {
        var row = Node.Need<Table>();
        row.RepositionIfChanged();
        float room = Room(), wide = row.ContentSize.X, share = wide > room && wide > 0 ? room / wide : 1;
        if (Node.LocalScale.X != share) Node.LocalScale = new Vector3(share, share, 1);
    }
}
