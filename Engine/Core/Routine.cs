using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// A resumable routine, written as <c>async Routine corX()</c>. Calling it runs it to its first wait before the call returns.
/// Bind it with <see cref="Component.Run"/> so that it ends with its node; awaited inside another routine it is part of that one.
/// Starting allocates nothing once its kind has run before. Stopping drops it where it waits: no finally block runs.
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

    public WaitAwaiter GetAwaiter() => new(new Wait(WaitKind.Routine, _version, IsRunning ? _state : null));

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

    internal static void StopAllOf(Component owner)
    {
        var all = RoutineState.All;
        for (int i = 0, n = all.Count; i < n && i < all.Count; i++)
            if (all[i] is { } s && ReferenceEquals(s.Owner, owner)) s.Stop();
    }

    /// <summary>Number of routines alive, for the meters and tests.</summary>
    public static int Alive => RoutineState.CountAlive();

    internal static void Advance() => RoutineState.Advance(endOfFrame: false);
    internal static void AdvanceEndOfFrame() => RoutineState.Advance(endOfFrame: true);
}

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
        WaitKind.Routine => Wait.Ref is null || ((RoutineState)Wait.Ref).Version != (int)Wait.Value,
        WaitKind.Tween => !RoutineState.TweenRuns(Wait.Ref),
        _ => false,
    };

    public void GetResult() { }
    public void OnCompleted(Action continuation) => throw new InvalidOperationException("A Wait can only be awaited inside an 'async Routine' method");
    public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);
}

/// <summary>The compiler's hand in <see cref="Routine"/> methods.</summary>
public struct RoutineBuilder
{
    private RoutineState? _state;

    public static RoutineBuilder Create() => default;
    public readonly Routine Task => new(_state is { Ended: false } ? _state : null);

    public void Start<TMachine>(ref TMachine machine) where TMachine : IAsyncStateMachine => machine.MoveNext();
    public readonly void SetStateMachine(IAsyncStateMachine machine) { }

    public readonly void SetResult() => _state?.End();

    public readonly void SetException(Exception exception)
    {
        Log.Exception(exception);
        _state?.End();
    }

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion where TMachine : IAsyncStateMachine => AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion where TMachine : IAsyncStateMachine
    {
        if (typeof(TAwaiter) != typeof(WaitAwaiter))
            throw new NotSupportedException($"A routine cannot await a {typeof(TAwaiter).Name}; use Wait.For(task)");
        if (_state is null)
        {
            var box = RoutineState.Box<TMachine>.Rent();
            _state = box;         // first, so that the copy below knows its own box
            box.Machine = machine;
        }
        _state.Arm(Unsafe.As<TAwaiter, WaitAwaiter>(ref awaiter).Wait);
    }
}

internal abstract class RoutineState
{
    /// <summary>Routines in the order they started; an ended one leaves a hole until the pass is over.</summary>
    internal static readonly List<RoutineState?> All = new(64);
    private static int _passes;
    private static bool _holes;

    public int Version = 1;
    public Component? Owner;
    public bool Stopped, Ended, Stepping, Listed;
    private WaitKind _kind;
    private double _due;
    private object? _ref;
    private int _refVersion;
    private RoutineState? _parent;
    private int _parentVersion;

    protected abstract void MoveNext();
    protected abstract void Return();

    public void Arm(in Wait wait)
    {
        if (Stopped) { Retire(); return; }
        _kind = wait.Kind;
        _ref = wait.Ref;
        _due = wait.Kind switch
        {
            WaitKind.NextFrame or WaitKind.Custom => Time.FrameCount + 1,
            WaitKind.Frames => Time.FrameCount + wait.Value,
            WaitKind.GameSeconds => Time.GameTime + wait.Value,
            WaitKind.RealSeconds => Time.RealTime + wait.Value,
            _ => 0,
        };
        if (wait.Kind == WaitKind.Routine && wait.Ref is RoutineState child)
        {
            _refVersion = (int)wait.Value;
            child._parent = this;
            child._parentVersion = Version;
        }
        if (!Listed) { Listed = true; All.Add(this); }
    }

    internal static bool TweenRuns(object? tween) => tween is Tween t && t.Exists() && t.IsPlaying && t.Node.ActiveInTree;

    private bool Ready(bool endOfFrame)
    {
        if (endOfFrame) return _kind == WaitKind.EndOfFrame;
        return _kind switch
        {
            WaitKind.NextFrame or WaitKind.Frames => Time.FrameCount >= _due,
            WaitKind.GameSeconds => Time.GameTime >= _due && _due >= 0,
            WaitKind.RealSeconds => Time.RealTime >= _due,
            WaitKind.Until => ((Func<bool>)_ref!)(),
            WaitKind.Tween => !TweenRuns(_ref),
            WaitKind.Custom => Time.FrameCount >= _due && !((CustomWait)_ref!).KeepWaiting,
            WaitKind.Routine => _ref is not RoutineState s || s.Version != _refVersion,
            _ => false,
        };
    }

    private void Step()
    {
        Stepping = true;
        _ref = null;
        MoveNext();
        Stepping = false;
    }

    /// <summary>The method ran to its end: whoever waits for it goes on in this same step.</summary>
    public void End()
    {
        if (Ended) return;
        Ended = true;
        var (parent, version) = (_parent, _parentVersion);
        Retire();
        if (parent is not null && parent.Version == version && !parent.Stopped && !parent.Stepping) parent.Step();
    }

    public void Stop()
    {
        if (Stopped || Ended) return;
        Stopped = true;
        // A routine awaited inside this one, and bound to nobody, is part of it.
        if (_kind == WaitKind.Routine && _ref is RoutineState child && child.Version == _refVersion && child.Owner is null) child.Stop();
        if (!Stepping) Retire();
    }

    private void Retire()
    {
        Version++;
        Owner = null;
        _parent = null;
        _ref = null;
        if (Listed)
        {
            Listed = false;
            int i = All.IndexOf(this);
            if (i >= 0) { if (_passes == 0) All.RemoveAt(i); else { All[i] = null; _holes = true; } }
        }
        Return();
    }

    internal static int CountAlive()
    {
        int n = 0;
        foreach (var s in All) if (s is not null) n++;
        return n;
    }

    internal static void Advance(bool endOfFrame)
    {
        _passes++;
        for (int i = 0, n = All.Count; i < n; i++)
        {
            var s = All[i];
            if (s is null || s.Stepping) continue;
            bool ready;
            try { ready = s.Ready(endOfFrame); }
            catch (Exception e) { Log.Exception(e); s.Stop(); continue; }
            if (ready) s.Step();
        }
        if (--_passes == 0 && _holes)
        {
            _holes = false;
            All.RemoveAll(static s => s is null);
        }
    }

    internal sealed class Box<TMachine> : RoutineState where TMachine : IAsyncStateMachine
    {
        private static readonly Stack<Box<TMachine>> Pool = new();
        public TMachine Machine = default!;

        public static Box<TMachine> Rent()
        {
            var box = Pool.Count > 0 ? Pool.Pop() : new Box<TMachine>();
            box.Stopped = box.Ended = box.Stepping = box.Listed = false;
            return box;
        }

        protected override void MoveNext() => Machine.MoveNext();

        protected override void Return()
        {
            // Its last step may still be on the stack and read the machine: it is only given back, not cleared, until that step returns.
            if (!Stepping) Machine = default!;
            Pool.Push(this);
        }
    }
}
