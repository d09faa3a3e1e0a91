namespace DuridaRuvir;

/// <summary>Grows and shrinks back within 160 ms, around the middle of the widget.</summary>
public sealed class Bump : Component
{
    private float _time = 1, _to = 1.12f;
    private Vector3 _home;

    public void Start(float to)
    {
        if (_time >= 1) _home = Node.LocalPosition;
        (_time, _to) = (0, to);
        Enabled = true;
    }

    protected override void Update()
    {
        _time = Math.Min(1, _time + Time.UnscaledDeltaTime / 0.16f);
        float s = 1 + (_to - 1) * MathF.Sin(MathF.PI * _time);
        if (_time >= 1) s = 1;
        var middle = Node.Get<Widget>()?.LocalRect.Center ?? Vector2.Zero;
        Node.LocalScale = new Vector3(s, s, 1);
        Node.LocalPosition = _home + new Vector3(middle * (1 - s), 0);
        if (_time >= 1) Enabled = false;
    }
}
