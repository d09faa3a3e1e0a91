namespace DuridaRuvir;

/// <summary>Rolls the ball the way it goes, and remembers how fast it turns for the moment the net takes it.</summary>
public sealed class Rotate : Component
{
    /// <summary>In the air it turns slower than on the grass: faster, the eye would see it turn backwards.</summary>
    public float rotationFactor = 0.35f;
    private Vector3 lastPos, angularVel;

    public void OnBallReleased() => lastPos = Node.Position;
    public Vector3 GetAngularVel() => angularVel;

    protected override void LateUpdate()
    {
        if (InPlay.Ball.IsInHand()) return;
        var pos = Node.Position;
        var way = (pos - lastPos) with { Y = 0 };
        lastPos = pos;
        float d = way.Length(), radius = Globals.inst.ballRad;
        if (d < 1e-6f) { angularVel = Vector3.Zero; return; }
        float angle = d / radius * (pos.Y > 1.5f * radius ? rotationFactor : 1);
        var axis = Vector3.Cross(Vector3.UnitY, way / d);
        Node.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(axis, angle) * Node.LocalRotation);
        angularVel = Time.DeltaTime <= 0 ? Vector3.Zero : axis * (angle / Time.DeltaTime);
    }
}
