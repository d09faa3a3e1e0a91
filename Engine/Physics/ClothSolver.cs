namespace DuridaRuvir;

/// <summary>
/// Moves the particles of the cloths below it. The arrays may be read and written by particle number between steps; every particle
/// has four floats, the last is 0. Same steps, same result.
/// </summary>
public sealed partial class ClothSolver : Component
{
    /// <summary>In the world. Null when nothing was ever put in.</summary>
    public Vector4[] Positions { get; private set; } = [];
    public Vector4[] PrevPositions { get; private set; } = [];
    public Vector4[] RenderablePositions { get; private set; } = [];
    public Vector4[] Velocities { get; private set; } = [];
    /// <summary>Points do not turn; kept for those who clear it with the rest.</summary>
    public Vector4[] AngularVelocities { get; private set; } = [];
    public int ParticleCount => Positions.Length;

    /// <summary>A particle whose half squared speed is not above this counts as at rest.</summary>
    public float SleepThreshold { get; set; } = 0.01f;
    /// <summary>Steps ended so far.</summary>
    public int StepCount { get; private set; }

    /// <summary>
    /// After a step in which the cloth came near a <see cref="ClothCollider"/>; the list is used again in the next step.
    /// </summary>
    public event Action<ClothSolver, IReadOnlyList<ClothContact>>? Collided;
}
