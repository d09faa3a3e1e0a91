namespace DuridaRuvir;

/// <summary>A box along the axes, set in the scene: it has no place or turn of its own to tell.</summary>
public sealed class geBVAABB : geBoundVol
{
    public Vector3 iHDim, iCtr;
    public geBVAABB() => iType = eBoundVolType.BOUNDVOL_AABB;
    public override void GetLocation(ref Vector3 location) { }
    public override void GetOrientation(ref Matrix4x4 orientation) { }
}
