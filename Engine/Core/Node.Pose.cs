namespace DuridaRuvir;

public sealed partial class Node
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private bool _poseDirty = true;

    private int _poseVersion;

    /// <summary>Goes up whenever the node's place in the world changed: what is built from it can be kept until then.</summary>
    public int PoseVersion
    {
        get
        {
            _ = LocalToWorld; // the next change is then seen as one
            return _poseVersion;
        }
    }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set { if (_localPosition != value) { _localPosition = value; MarkPoseDirty(); } }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set { if (_localRotation != value) { _localRotation = value; MarkPoseDirty(); } }
    }

    /// <summary>Only ever a scale, never a size in pixels. Zero means hidden and not clickable.</summary>
    public Vector3 LocalScale
    {
        get => _localScale;
        set { if (_localScale != value) { _localScale = value; MarkPoseDirty(); } }
    }

    /// <summary>Degrees; turned about z, then x, then y.</summary>
    public Vector3 LocalEuler
    {
        get => Mathx.ToEuler(_localRotation);
        set => LocalRotation = Mathx.Euler(value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (_poseDirty)
            {
                var m = Matrix4x4.CreateFromQuaternion(_localRotation);
                m.M11 *= _localScale.X; m.M12 *= _localScale.X; m.M13 *= _localScale.X;
                m.M21 *= _localScale.Y; m.M22 *= _localScale.Y; m.M23 *= _localScale.Y;
                m.M31 *= _localScale.Z; m.M32 *= _localScale.Z; m.M33 *= _localScale.Z;
                m.M41 = _localPosition.X; m.M42 = _localPosition.Y; m.M43 = _localPosition.Z;
                _toWorld = _parent is null ? m : m * _parent.LocalToWorld;
                _poseDirty = false;
                _poseVersion++;
            }
            return _toWorld;
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = _parent is null ? value : _parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get => _parent is null ? _localRotation : Quaternion.Normalize(_parent.Rotation * _localRotation);
        set => LocalRotation = _parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(_parent.Rotation) * value);
    }

    /// <summary>Product of the scales up to the root.</summary>
    public Vector3 LossyScale => _parent is null ? _localScale : _localScale * _parent.LossyScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) =>
        Matrix4x4.Invert(LocalToWorld, out var inv) ? Vector3.Transform(world, inv) : Vector3.Zero;

    /// <summary>Turns +z towards a point.</summary>
    public void LookAt(Vector3 target) => LookAt(target, Vector3.UnitY);

    public void LookAt(Vector3 target, Vector3 up) => Rotation = Mathx.LookRotation(target - Position, up);

    private void MarkPoseDirty()
    {
        // Below a node whose place is not known, no place is known.
        if (_poseDirty) return;
        _poseDirty = true;
        foreach (var c in _children) c.MarkPoseDirty();
    }
}
