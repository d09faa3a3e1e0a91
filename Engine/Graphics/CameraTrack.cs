namespace DuridaRuvir;

/// <summary>A way for a camera, from wherever that is when it sets out. Runs on game time and leaves the camera at its end.</summary>
public sealed class CameraTrack : Component
{
    /// <param name="Time">Seconds since the start; at 0 the camera jumps there.</param>
    /// <param name="Angle">The camera's field of view.</param>
    public readonly record struct Key(float Time, Vector3 From, Vector3 At, float Angle, Ease Ease);

    public Key[] Keys { get; set; } = [];
    /// <summary>The whole way lies so far from where its keys say.</summary>
    public Vector3 Aside { get; set; }

    private Camera _camera = null!;
    private Key _start;
    private float _time;
    private bool _mirrored;

    public CameraTrack() => Enabled = false;

    /// <param name="mirrored">Left and right are swapped.</param>
    public void Start(Camera camera, bool mirrored = false)
    {
        (_camera, _mirrored, _time, Enabled) = (camera, mirrored, 0, true);
        var n = camera.Node;
        // It looks at something as far away as what it will look at.
        _start = new Key(0, n.Position, n.Position + n.Forward * Vector3.Distance(Keys[0].From, Keys[0].At), camera.FieldOfView,
            Ease.Linear);
        Move();
    }

    public void Halt() => Enabled = false;

    protected internal override void LateUpdate()
    {
        _time += Time.DeltaTime;
        Move();
    }

    private void Move()
    {
        var before = _start;
        var side = new Vector3(_mirrored ? -1 : 1, 1, 1);
        foreach (var written in Keys)
        {
            var key = written with { From = (written.From + Aside) * side, At = (written.At + Aside) * side };
            if (_time < key.Time)
            {
                float t = Tween.Curve(key.Ease, (_time - before.Time) / (key.Time - before.Time));
                Show(Vector3.Lerp(before.From, key.From, t), Vector3.Lerp(before.At, key.At, t),
                    before.Angle + (key.Angle - before.Angle) * t);
                return;
            }
            before = key;
        }
        Show(before.From, before.At, before.Angle);
        Enabled = false;
    }

    private void Show(Vector3 from, Vector3 at, float angle)
    {
        _camera.Node.Position = from;
        _camera.Node.LookAt(at);
        _camera.FieldOfView = angle;
    }
}
