using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// A resumable routine, written as <c>async Routine corX()</c>. Calling it runs it to its first wait before the call returns.
/// Bind it with <see cref="Component.Run"/> so that it ends with its node; awaited inside another routine it is part of that one.
/// Starting allocates nothing once its kind has run before. Stopping drops it where it waits: no finally block runs.
/// What it throws is logged once and thrown again where it is awaited: who counts on it ends too, unless it catches that.
/// </summary>
[AsyncMethodBuilder(typeof(RoutineBuilder))]
public readonly struct Routine : IEquatable<Routine>
{
    private readonly RoutineState? _state;
    private readonly int _version;

    internal Routine(RoutineState? state)
    {
        _state = state;
        _version = state?.Version ?? 0;
    }

    /// <summary>False once it ended or was stopped; an old handle never speaks for a newer routine.</summary>
    public bool IsRunning => _state is not null && _state.Version == _version && !_state.Stopped;

    public void Stop()
    {
        if (IsRunning) _state!.Stop();
    }

    public WaitAwaiter GetAwaiter() =>
        new(new Wait(WaitKind.Routine, _version, IsRunning || _state?.FailureOf(_version) is not null ? _state : null));

    public bool Equals(Routine other) => ReferenceEquals(_state, other._state) && _version == other._version;
    public override bool Equals(object? obj) => obj is Routine r && Equals(r);
    public override int GetHashCode() => HashCode.Combine(_state, _version);

    internal static Routine Bind(Routine routine, Component owner)
    {
        if (!routine.IsRunning) return routine;
        if (owner.IsDestroyed || !owner.Node.ActiveInTree) routine.Stop();
        else routine._state!.Owner = owner;
        return routine;
    }

    internal static void StopAllOf(Component owner) => RoutineState.StopAllOf(owner);

    /// <summary>Number of routines alive, for the meters and tests.</summary>
    public static int Alive => RoutineState.CountAlive();

    internal static void Advance() => RoutineState.Advance(endOfFrame: false);
    internal static void AdvanceEndOfFrame() => RoutineState.Advance(endOfFrame: true);
}
