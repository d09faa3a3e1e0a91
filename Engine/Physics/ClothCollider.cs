namespace DuridaRuvir;

/// <summary>Lets cloth feel the sphere collider of its node.</summary>
public sealed class ClothCollider : Component
{
    internal static readonly List<ClothCollider> ActiveList = new(32);
    private static readonly Dictionary<int, ClothCollider> Known = [];
    private static int _handles;

    /// <summary>Names this collider in a <see cref="ClothContact"/>.</summary>
    public int Handle { get; private set; } = -1;
    internal SphereCollider? Sphere;
    internal RigidBody? Body;
    internal ClothRigidBody? Weight;
    /// <summary>1 inside the cloth's triangles, -1 outside, 0 not known yet.</summary>
    internal int Side;
    /// <summary>The cloth moves the ball; without a weight it only goes round it.</summary>
    internal bool Moves => Body is { Simulated: true } && Body.Exists() && Weight.Exists() && Weight.ActiveAndEnabled;

    /// <summary>The node behind a handle; null when it is gone.</summary>
    public static Node? Owner(int handle) => Known.GetValueOrDefault(handle)?.Node;

    protected internal override void Wake()
    {
        Handle = _handles++;
        Known.Add(Handle, this);
    }

    protected internal override void WhenEnabled()
    {
        (Sphere, Body, Weight) = (Get<SphereCollider>(), Get<RigidBody>(), Get<ClothRigidBody>());
        Side = 0;
        ActiveList.Add(this);
    }

    protected internal override void WhenDisabled() => ActiveList.Remove(this);
    protected internal override void WhenDestroyed() => Known.Remove(Handle);
}
