/*
 * Runs an async Routine method on the caller's stack to its first wait, where the state machine is
 * copied into a rented box that RoutineState steps from then on.
 */
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>The compiler's hand in <see cref="Routine"/> methods.</summary>
public struct RoutineBuilder
{
    private RoutineState? _state;

    public static RoutineBuilder Create() => default;
    /// <summary>
    /// A method that ended without waiting has no state, so its handle is not running; a failed one
    /// keeps its state so that awaiting it throws.
    /// </summary>
    public readonly Routine Task => new(_state is { Ended: false } or { Failure: not null } ? _state : null);

    public void Start<TMachine>(ref TMachine machine) where TMachine : IAsyncStateMachine => machine.MoveNext();
    public readonly void SetStateMachine(IAsyncStateMachine machine) { }

    public readonly void SetResult() => _state?.End();

    public void SetException(Exception exception)
    {
        if (_state is null) _state = new RoutineState.Stillborn(exception);
        else _state.Fail(exception);
    }

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion where TMachine : IAsyncStateMachine => AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion where TMachine : IAsyncStateMachine
    {
        // Unsafe.As below checks nothing; this test is what makes it valid.
        if (typeof(TAwaiter) != typeof(WaitAwaiter))
            throw new NotSupportedException($"A routine cannot await a {typeof(TAwaiter).Name}; use Wait.For(task)");
        // Null only at the first wait: later ones run on the boxed copy, whose builder holds the
        // box.
        if (_state is null)
        {
            var box = RoutineState.Box<TMachine>.Rent();
            _state = box;         // first, so that the copy below knows its own box
            box.Machine = machine;
        }
        _state.Arm(Unsafe.As<TAwaiter, WaitAwaiter>(ref awaiter).Wait);
    }
}
