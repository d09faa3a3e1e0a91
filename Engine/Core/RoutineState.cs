using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace DuridaRuvir;

/// <summary>A routine that waits: the method's own state, kept in a box that is used again, and what it waits for.</summary>
internal abstract class RoutineState
{
    /// <summary>Routines in the order they started; while a pass runs, an ended one leaves a hole.</summary>
    private static readonly List<RoutineState?> All = new(64);
    private static int _passes;
    private static bool _holes, _frameEnds;

    public int Version = 1;
    public Component? Owner;
    public bool Stopped;
    private bool _ended, _stepping, _listed;

    private WaitKind _kind;
    private int _frame;   // goes on in this frame at the earliest
    private double _due;
    private object? _ref;
    private int _refVersion;
    private RoutineState? _parent;
    private int _parentVersion;

    public bool Ended => _ended;

    /// <summary>Why it ended before its end. Such a box is not used again: its handles go on telling.</summary>
    public Exception? Failure { get; private set; }
    private int _failed;
    private static readonly ConditionalWeakTable<Exception, object> Told = [];
    /// <summary>What a predicate threw, on its way into the routine that waits for it.</summary>
    private static Exception? _thrown;

    protected abstract void MoveNext();
    /// <summary>Forgets the method's state and keeps the box for the next start.</summary>
    protected abstract void GiveBack();

    public void Arm(in Wait wait)
    {
        if (Stopped)
        {
            StopPart(wait.Kind, wait.Ref, (int)wait.Value);
            Retire();
            return;
        }
        _kind = wait.Kind;
        _ref = wait.Ref;
        _frame = Time.FrameCount + wait.Kind switch
        {
            WaitKind.Frames => (int)wait.Value,
            WaitKind.EndOfFrame => _frameEnds ? 1 : 0,
            WaitKind.Until or WaitKind.Tween or WaitKind.Routine => 0,
            _ => 1,
        };
        _due = wait.Kind switch
        {
            WaitKind.GameSeconds => Time.GameTime + wait.Value - Time.Rest,
            WaitKind.RealSeconds => Time.RealTime + wait.Value - Time.Rest,
            _ => 0,
        };
        if (wait.Kind == WaitKind.Routine && wait.Ref is RoutineState child)
        {
            _refVersion = (int)wait.Value;
            child._parent = this;
            child._parentVersion = Version;
        }
        if (_listed) return;
        _listed = true;
        All.Add(this);
    }

    public static bool TweenRuns(object? tween) => tween is Tween t && t.Exists() && t.IsPlaying && t.Node.ActiveInTree;

    private bool Ready => Time.FrameCount >= _frame && _kind switch
    {
        WaitKind.GameSeconds => Time.GameTime >= _due,
        WaitKind.RealSeconds => Time.RealTime >= _due,
        WaitKind.Until => ((Func<bool>)_ref!)(),
        WaitKind.Tween => !TweenRuns(_ref),
        WaitKind.Custom => !((CustomWait)_ref!).KeepWaiting,
        WaitKind.Routine => _ref is not RoutineState child || child.Version != _refVersion, // it was stopped: an end goes on by itself
        _ => true,
    };

    /// <summary>The failure of the routine that had this version, if it failed.</summary>
    public Exception? FailureOf(int version) => version == _failed ? Failure : null;

    /// <summary>The wait is over: throws what ended it, if it did not end well.</summary>
    public static void Throw(in Wait wait)
    {
        var e = _thrown ?? (wait.Kind == WaitKind.Routine ? (wait.Ref as RoutineState)?.FailureOf((int)wait.Value) : null);
        _thrown = null;
        if (e is not null) ExceptionDispatchInfo.Throw(e);
    }

    private void Step()
    {
        _stepping = true;
        _ref = null;
        MoveNext();
        _stepping = false;
        if (!_listed) GiveBack();
    }

    /// <summary>The method ran to its end: whoever waits for it goes on in this same step.</summary>
    public void End()
    {
        _ended = true;
        var (parent, version) = (_parent, _parentVersion);
        Retire();
        if (parent is not null && parent.Version == version) parent.Step();
    }

    /// <summary>Ends it with an exception, which is logged where it comes from and not again by those who wait for it.</summary>
    public void Fail(Exception e)
    {
        if (Told.TryAdd(e, e)) Log.Exception(e);
        (Failure, _failed) = (e, Version);
        if (!_ended) End();
    }

    public void Stop()
    {
        if (Stopped || _ended) return;
        Stopped = true;
        StopPart(_kind, _ref, _refVersion);
        // Inside its own step it still runs to its next wait.
        if (!_stepping) Retire();
    }

    /// <summary>A routine awaited inside this one, and bound to nobody, is part of it.</summary>
    private static void StopPart(WaitKind kind, object? awaited, int version)
    {
        if (kind == WaitKind.Routine && awaited is RoutineState child && child.Version == version && child.Owner is null) child.Stop();
    }

    private void Retire()
    {
        Version++;
        Owner = null;
        _parent = null;
        _ref = null;
        _listed = false;
        int i = All.IndexOf(this);
        if (_passes == 0) All.RemoveAt(i);
        else { All[i] = null; _holes = true; }
        if (!_stepping) GiveBack();
    }

    public static void StopAllOf(Component owner)
    {
        _passes++;
        for (int i = 0; i < All.Count; i++)
            if (All[i] is { } s && ReferenceEquals(s.Owner, owner)) s.Stop();
        EndPass();
    }

    public static int CountAlive() => All.Count(static s => s is not null);

    public static void Advance(bool endOfFrame)
    {
        _passes++;
        _frameEnds = endOfFrame;
        for (int i = 0, n = All.Count; i < n; i++)
        {
            if (All[i] is not { } s || s._kind == WaitKind.EndOfFrame != endOfFrame) continue;
            bool ready;
            try
            {
                ready = s.Ready;
            }
            catch (Exception e)
            {
                (_thrown, ready) = (e, true);
            }
            if (ready) s.Step();
        }
        _frameEnds = false;
        EndPass();
    }

    private static void EndPass()
    {
        if (--_passes > 0 || !_holes) return;
        _holes = false;
        All.RemoveAll(static s => s is null);
    }

    /// <summary>The boxes of every kind of routine: in a match not even the first start is to take memory.</summary>
    [Ahead(Later = true)]
    private static void MakeBoxes()
    {
        foreach (var (mark, method) in Resources.Marked<AsyncStateMachineAttribute>())
            if (method.ReturnType == typeof(Routine) && !mark.StateMachineType.IsGenericTypeDefinition)
                RuntimeHelpers.RunClassConstructor(typeof(Box<>).MakeGenericType(mark.StateMachineType).TypeHandle);
    }

    /// <summary>It failed before its first wait and never came to have a state.</summary>
    internal sealed class Stillborn : RoutineState
    {
        public Stillborn(Exception e)
        {
            Stopped = _ended = true;
            Fail(e);
        }

        protected override void MoveNext() { }
        protected override void GiveBack() { }
    }

    internal sealed class Box<TMachine> : RoutineState where TMachine : IAsyncStateMachine
    {
        private static readonly Stack<Box<TMachine>> Pool = new([new(), new(), new()]);
        public TMachine Machine = default!;

        public static Box<TMachine> Rent()
        {
            if (!Pool.TryPop(out var box)) box = new Box<TMachine>();
            box.Stopped = box._ended = false;
            return box;
        }

        protected override void MoveNext() => Machine.MoveNext();

        protected override void GiveBack()
        {
            Machine = default!;
            if (Failure is null) Pool.Push(this);
        }
    }
}
