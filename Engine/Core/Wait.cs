using System.Runtime.CompilerServices;

namespace DuridaRuvir;

public enum WaitKind : byte { NextFrame, Frames, EndOfFrame, GameSeconds, RealSeconds, Until, Tween, Routine, Custom }

/// <summary>
/// What a routine waits for. A plain value: the deadline lives in the routine that waits, so one Wait can be kept and shared.
/// </summary>
public readonly struct Wait
{
    internal readonly WaitKind Kind;
    internal readonly double Value;
    internal readonly object? Ref;

    internal Wait(WaitKind kind, double value = 0, object? reference = null) => (Kind, Value, Ref) = (kind, value, reference);

    public static Wait NextFrame => new(WaitKind.NextFrame);
    /// <summary>At least one frame.</summary>
    public static Wait Frames(int n) => new(WaitKind.Frames, Math.Max(1, n));
    /// <summary>Goes on after this frame was drawn.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);
    /// <summary>Game time: stands still at time scale 0.</summary>
    public static Wait Seconds(double seconds) => new(WaitKind.GameSeconds, seconds);
    public static Wait RealSeconds(double seconds) => new(WaitKind.RealSeconds, seconds);
    /// <summary>May cost no frame at all when the predicate is already true.</summary>
    public static Wait Until(Func<bool> predicate) => new(WaitKind.Until, 0, predicate);
    /// <summary>Ends with the tween, and also when the tween's node goes inactive.</summary>
    public static Wait For(Tween tween) => new(WaitKind.Tween, 0, tween);
    public static Wait For(CustomWait wait) => new(WaitKind.Custom, 0, wait);
    public static Wait For(Task task) => new(WaitKind.Until, 0, (Func<bool>)(() => task.IsCompleted));

    public WaitAwaiter GetAwaiter() => new(this);
}

/// <summary>A wait of one's own; always costs at least a frame. Hold no deadline in it: it may be shared.</summary>
public abstract class CustomWait
{
    public abstract bool KeepWaiting { get; }
    public WaitAwaiter GetAwaiter() => new(Wait.For(this));
}

public readonly struct WaitAwaiter : ICriticalNotifyCompletion
{
    internal readonly Wait Wait;
    internal WaitAwaiter(Wait wait) => Wait = wait;

    public bool IsCompleted => Wait.Kind switch
    {
        WaitKind.Until => ((Func<bool>)Wait.Ref!)(),
        WaitKind.Routine => Wait.Ref is not RoutineState { Stopped: false } child || child.Version != (int)Wait.Value,
        WaitKind.Tween => !RoutineState.TweenRuns(Wait.Ref),
        _ => false,
    };

    public void GetResult() => RoutineState.Throw(Wait);
    public void OnCompleted(Action continuation) =>
        throw new InvalidOperationException("A Wait can only be awaited inside an 'async Routine' method");
    public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);
}
