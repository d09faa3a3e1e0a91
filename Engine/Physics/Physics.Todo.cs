/*
 * Gives the sphere cast, the cast for all hits, the ray cast and the overlap query bodies that
 * throw NotImplementedException at once, whatever the arguments, so no hit is set and no buffer is
 * filled.
 */
namespace DuridaRuvir;

public static partial class Physics
{
    public static partial bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, out CastHit hit) => throw new NotImplementedException();
    public static partial int SphereCastAll(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, Span<CastHit> hits) => throw new NotImplementedException();
    public static partial bool RayCast(Vector3 origin, Vector3 direction, float length, int layerMask, out CastHit hit) => throw new NotImplementedException();
    public static partial int Overlap(Vector3 center, float radius, int layerMask, Span<Collider> found) => throw new NotImplementedException();
}
