/*
 * Gives bounding shapes a common base: a tag for their kind, and a location and orientation handed
 * out through ref arguments.
 */
namespace DuridaRuvir;

public enum eBoundVolType
{
    BOUNDVOL_SPHERE = 0, BOUNDVOL_AABB = 1, BOUNDVOL_OBB = 2, BOUNDVOL_ELLIPSOID = 3, BOUNDVOL_CYLINDER = 4,
    BOUNDVOL_CAPSULE = 5
}

/// <summary>A simple shape around something in the scene.</summary>
public abstract class geBoundVol : Component
{
    public eBoundVolType iType;
    /// <summary>
    /// An override may leave the argument as it was, as geBVAABB does, so pass a usable value in.
    /// </summary>
    public abstract void GetLocation(ref Vector3 location);
    public abstract void GetOrientation(ref Matrix4x4 orientation);
}
