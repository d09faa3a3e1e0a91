namespace DuridaRuvir;

/// <summary>A node that makes half the turn of a joint, number <see cref="Of"/> of its figure, at the same place.</summary>
/// <param name="Widens">Grows along its z while the joint bends, so that an elbow keeps its width.</param>
public readonly record struct HalfJoint(Node Node, int Of, bool Widens)
{
    private const float Narrowest = 0.7f;

    internal void Follow(Quaternion whole)
    {
        // The short way round.
        if (whole.W < 0) whole = -whole;
        Node.LocalRotation = Quaternion.Normalize(whole + Quaternion.Identity);
        if (Widens) Node.LocalScale = new Vector3(1, 1, 1 / MathF.Max(Narrowest, whole.W));
    }
}
