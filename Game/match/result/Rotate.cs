namespace DuridaRuvir;

/// <summary>Rolls the ball by the way it went, and remembers how fast it turns for the moment the net takes it.</summary>
public sealed class Rotate : Component
{
    /// <summary>Degrees about each own axis for a unit of way.</summary>
    public Vector3 rotationFactor = Vector3.One;
    private Vector3 lastPos, angularVel;

    public void OnBallReleased() => lastPos = Node.Position;
    public Vector3 GetAngularVel() => angularVel;

    protected override void LateUpdate()
    {
        if (Globals.ball.IsInHand()) return;
        var pos = Node.Position;
        float d = Vector3.Distance(pos, lastPos);
        lastPos = pos;
        if (d == 0) { angularVel = Vector3.Zero; return; }
        var turn = Mathx.Euler(rotationFactor * d);
        var before = Node.LocalRotation;
        Node.LocalRotation = Quaternion.Normalize(before * turn);
        var q = Quaternion.Normalize(Node.LocalRotation * Quaternion.Inverse(before));
        if (q.W < 0) q = -q;
        var axis = new Vector3(q.X, q.Y, q.Z);
        float sin = axis.Length();
        angularVel = sin < 1e-6f || Time.DeltaTime <= 0 ? Vector3.Zero : axis / sin * (2 * MathF.Atan2(sin, q.W) / Time.DeltaTime);
    }
}
