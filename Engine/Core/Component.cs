namespace DuridaRuvir;

/// <summary>
/// Behaviour or data on a node. Hooks run in this order: <see cref="Wake"/> (once, when the node is first active, inside the call
/// that instantiates or activates it), <see cref="WhenEnabled"/>, <see cref="FirstFrame"/> (before the first update),
/// <see cref="Update"/>, <see cref="LateUpdate"/>, <see cref="WhenDisabled"/>, <see cref="WhenDestroyed"/>.
/// On an inactive node none of them runs, <see cref="FocusChanged"/> and <see cref="Quitting"/> included.
/// </summary>
public abstract partial class Component : EngineObject
{
    private bool _enabled = true;

    /// <summary>The node that carries the component; set before any hook runs.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>The component's own switch. A disabled one can still be called; its routines and delayed calls live on.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Node is { ActiveInTree: true }) World.ApplyEnabled(this);
        }
    }

    public bool ActiveAndEnabled => _enabled && Node is { ActiveInTree: true };

    protected internal virtual void Wake() { }
    protected internal virtual void WhenEnabled() { }
    protected internal virtual void FirstFrame() { }
    protected internal virtual void Update() { }
    protected internal virtual void LateUpdate() { }
    /// <summary>On the fixed physics step, <see cref="Time.FixedDeltaTime"/> of game time apart.</summary>
    protected internal virtual void FixedUpdate() { }
    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }
    /// <summary>False when the window was minimised, closed or suspended, not when another window lies on top.</summary>
    protected internal virtual void FocusChanged(bool focus) { }
    protected internal virtual void Quitting() { }

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Removes only this component, at the end of the frame.</summary>
    public void Destroy() => World.DestroyAtFrameEnd(this);

    // ---- routines and delayed calls

    /// <summary>
    /// Binds a routine to this component, so that it ends when the node is deactivated or destroyed:
    /// <c>Run(corKick())</c>. The routine has already run to its first wait when this is called.
    /// </summary>
    public Routine Run(Routine routine) => Routine.Bind(routine, this);

    public void Stop(Routine routine) => routine.Stop();

    /// <summary>Ends all routines bound to this component.</summary>
    public void StopAllRoutines() => Routine.StopAllOf(this);

    /// <summary>Calls <paramref name="action"/> after seconds of game time; 0 means the next update, never inside this call.</summary>
    public void CallAfter(float seconds, Action action) => DelayedCalls.Add(this, seconds, action);

    public void CancelCall(Action action) => DelayedCalls.Cancel(this, action);
    public void CancelAllCalls() => DelayedCalls.CancelAll(this);

    // bookkeeping of World
    internal bool Woken, EnabledSeen, SeenFirstFrame;
    internal HookKinds Hooks;
}
