/*
 * Simulates the cloths as particles joined by links, correcting positions first and reading
 * velocities off them afterwards. AddCloth appends a shape's particles, links and triangles to the
 * shared arrays. Step then runs the small steps: Fall predicts, MoveBall and HoldBall deal with a
 * ball on either side of Pull, and Settle turns the distance gone into speed. Only after the last
 * small step are the positions copied for drawing and contacts told.
 */
namespace DuridaRuvir;

public sealed partial class ClothSolver
{
    /// <summary>Small steps instead of many rounds: a fast ball moves less than its radius in each.</summary>
    private const int Substeps = 8;
    /// <summary>Thickness of the cords.</summary>
    private const float Thick = 0.05f;
    /// <summary>A ball is told of when it is this near.</summary>
    private const float Near = 0.02f;

    /// <summary>
    /// Inverse masses: _weight is what counts now, 0 for a held particle, and _ownWeight is what
    /// Release and HoldBall put back. A PointMass of 0.01 gives 100.
    /// </summary>
    private float[] _weight = [], _ownWeight = [];
    private Vector4[] _held = [];
    private int[] _linkA = [], _linkB = [];
    private float[] _linkLength = [];
    private float _give, _gravity;
    private int[] _triangles = [];
    /// <summary>
    /// Offsets of first corners in _triangles, gathered by FindClose once for the whole step.
    /// </summary>
    private readonly List<int> _close = new(512);
    /// <summary>
    /// Report stops adding at the capacity, so this list does not grow.
    /// </summary>
    private readonly List<ClothContact> _contacts = new(64);

    /// <summary>1 / mass of the particle; 0 holds it where it is.</summary>
    internal int[] AddCloth(ClothShape shape, Matrix4x4 toWorld)
    {
        // New particles go behind the old ones, so numbers given out earlier stay valid; the
        // arrays themselves are replaced.
        int from = ParticleCount, n = from + shape.Points.Length;
        (Positions, PrevPositions, RenderablePositions) = (Grow(Positions, n), Grow(PrevPositions, n), Grow(RenderablePositions, n));
        (Velocities, AngularVelocities, _held) = (Grow(Velocities, n), Grow(AngularVelocities, n), Grow(_held, n));
        (_weight, _ownWeight) = (Grow(_weight, n), Grow(_ownWeight, n));
        var indices = new int[shape.Points.Length];
        for (int i = 0; i < indices.Length; i++)
        {
            int k = indices[i] = from + i;
            Positions[k] = PrevPositions[k] = RenderablePositions[k] = _held[k] =
                new Vector4(Vector3.Transform(shape.Points[i], toWorld), 0);
            _weight[k] = _ownWeight[k] = 1 / shape.PointMass;
        }
        int links = _linkA.Length;
        (_linkA, _linkB, _linkLength) = (Grow(_linkA, links + shape.Links.Length), Grow(_linkB, links + shape.Links.Length),
            Grow(_linkLength, links + shape.Links.Length));
        foreach (var (a, b) in shape.Links)
        {
            (_linkA[links], _linkB[links]) = (from + a, from + b);
            // Measured in the world, so the node's scale counts. A link 1 long with Tension 0.1
            // rests at 0.9.
            _linkLength[links++] = (Positions[from + a] - Positions[from + b]).Length() * (1 - shape.Tension);
        }
        (_give, _gravity) = (shape.Give, shape.Weight * Physics.Gravity);
        int triangles = _triangles.Length;
        _triangles = Grow(_triangles, triangles + shape.Triangles.Length);
        foreach (int i in shape.Triangles) _triangles[triangles++] = from + i;
        return indices;

        static T[] Grow<T>(T[] old, int size)
        {
            Array.Resize(ref old, size);
            return old;
        }
    }

    internal void Hold(int particle, Vector3 place)
    {
        _weight[particle] = 0;
        // Takes effect in the next Fall, which puts the particle here.
        _held[particle] = new Vector4(place, 0);
    }

    internal void Release(int particle) => _weight[particle] = _ownWeight[particle];

    internal void Step(float dt)
    {
        foreach (var a in ClothAttachment.ActiveList) a.Follow(this);
        _contacts.Clear();
        var ball = FindBall(dt);
        float h = dt / Substeps;
        for (int s = 0; s < Substeps; s++)
        {
            Fall(h);
            if (ball is not null) MoveBall(ball, h);
            // Must run between the two ball calls: MoveBall makes loaded points heavier so that
            // the links feel the ball, and HoldBall undoes it.
            Pull(h);
            if (ball is not null) HoldBall(ball, h);
            Settle(h);
        }
        if (ball is not null) Report(ball);
        Positions.AsSpan().CopyTo(RenderablePositions);
        StepCount++;
        if (_contacts.Count > 0) Collided?.Invoke(this, _contacts);
    }

    private void Fall(float h)
    {
        var fall = new Vector4(0, -_gravity * h * h, 0, 0);
        for (int i = 0; i < Positions.Length; i++)
        {
            // Settle measures the speed from here, so whatever moves a particle later in the small
            // step ends up in its velocity.
            PrevPositions[i] = Positions[i];
            Positions[i] = _weight[i] == 0 ? _held[i] : Positions[i] + Velocities[i] * h + fall;
        }
    }

    private void Pull(float h)
    {
        // Dividing by h squared keeps the softness of a link from hanging on the length of the
        // small step.
        float give = _give / (h * h);
        for (int i = 0; i < _linkA.Length; i++)
        {
            int a = _linkA[i], b = _linkB[i];
            float wa = _weight[a], wb = _weight[b], w = wa + wb;
            if (w == 0) continue;
            var d = Positions[a] - Positions[b];
            float l = d.Length();
            // Cords only pull.
            if (l <= _linkLength[i]) continue;
            // With no give, equal weights of 100, rest 1 and length 1.2, each end moves 0.1.
            d *= (l - _linkLength[i]) / (l * (w + give));
            Positions[a] -= d * wa;
            Positions[b] += d * wb;
        }
    }

    private void Settle(float h)
    {
        // Air and knots: a slow net is held back more, so that it comes to hang still.
        for (int i = 0; i < Positions.Length; i++)
        {
            var v = (Positions[i] - PrevPositions[i]) / h;
            float speed2 = v.LengthSquared();
            // The drag is 11.2 per second at rest, but 2.2 at speed 3.
            float keep = 1 - h * (1.2f + 10 / (1 + speed2));
            Velocities[i] = v * keep;
        }
    }
}
