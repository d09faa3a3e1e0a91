namespace DuridaRuvir;

/// <summary>A ring before the batsman: it follows the ball, and stops where that arrived.</summary>
public sealed class BallHomePlaneProjection : Component
{
    public Node transRing = null!;
    /// <summary>The ring is small and faint so far away, large and clear when the ball is there.</summary>
    public float distMax = 10, scaleStart = 1, scaleEnd = 2, alphaStart = 0.1f, alphaEnd = 1;
    /// <summary>Share of the ball's height over the middle of the field, as long as it is far away.</summary>
    public float posYScale = 0.3f;
    public Material mat = null!;
    /// <summary>The ball is past: this picture is its last.</summary>
    public bool bDeactivate;

    protected override void Wake() => Reset();

    public void Reset()
    {
        bDeactivate = false;
        Show(false);
    }

    public void OnBallReleased()
    {
        Follow();
        Show(true);
    }

    public void OnBallCollision() => Show(false);

    private void Show(bool show) => (Enabled, transRing.LocalScale) = (show, show ? transRing.LocalScale : Vector3.Zero);

    protected override void LateUpdate()
    {
        if (bDeactivate) Reset();
        else Follow();
    }

    private void Follow()
    {
        var at = InPlay.Ball.Node.Position;
        float z = transRing.Position.Z, far = at.Z - z;
        if (far < 0) (bDeactivate, far, at) = (true, 0, InPlay.Bowling.GetPitchPoint());
        float u = far / distMax, middle = Globals.homePlaneRect?.Position.Y ?? 0;
        transRing.LocalScale = new Vector3(scaleEnd + u * (scaleStart - scaleEnd));
        mat.Alpha = Math.Max(0, alphaEnd + u * (alphaStart - alphaEnd));
        transRing.Position = new Vector3(at.X, middle + (at.Y - middle) * (u * (posYScale - 1) + 1), z);
    }
}
