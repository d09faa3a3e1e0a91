namespace DuridaRuvir;

/// <summary>
/// Runs the tree: who is awake, who gets which hook, in which order. One frame is: input edges, fixed physics steps, updates,
/// routines, animation poses, late updates, layout, drawing, end-of-frame waiters.
/// </summary>
public static partial class World
{
    private static readonly HookList FirstFrames = new(HookKinds.Frames), Updates = new(HookKinds.Update),
        LateUpdates = new(HookKinds.LateUpdate),
        FixedUpdates = new(HookKinds.FixedUpdate), Focusers = new(HookKinds.Focus), Quitters = new(HookKinds.Quit);
    private const double FixedStep = 1 / 60.0;
    private static double _fixedDebt;

    /// <summary>Steps that other parts of the engine add to the frame, in the order of the frame.</summary>
    internal static Action? OnInputEdges { get; set; }
    internal static Action? OnPhysicsStep { get; set; }
    internal static Action? OnPoses { get; set; }
    /// <summary>Everything has its size and its rows for this frame: what follows from them is put in its place.</summary>
    internal static Action? OnLayout { get; set; }
    internal static Action? OnBeforeDraw { get; set; }
    /// <summary>Draws the frame; set by the desktop, absent without a window.</summary>
    public static Action? Draw { get; set; }
    /// <summary>The frame is drawn, its last steps are still to come.</summary>
    internal static Action? OnDrawn { get; set; }

    /// <summary>False while the keys go elsewhere, or the window is minimised, closed or suspended: then no frame runs.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>Frames go on without focus and without a picture, for the end of the program.</summary>
    internal static bool RunsUnseen { get; set; }

    /// <summary>Runs some times a second while no frame does: the program's own loop still turns.</summary>
    public static Action? WhileAway { get; set; }

    /// <summary>Number of hook calls of the last frame, for the meters.</summary>
    public static int UpdatesLastFrame { get; private set; }

    /// <summary>One frame of <paramref name="realSeconds"/>.</summary>
    public static void Step(double realSeconds)
    {
        if (!(realSeconds > 0)) realSeconds = 0;
        Time.Pass(realSeconds);
        if (!HasFocus && !RunsUnseen)
        {
            Guarded(WhileAway);
            return;
        }
        Time.FrameCount++;
        Time.UnscaledDeltaTime = (float)realSeconds;
        Time.UnscaledTime += realSeconds;
        // A long hitch must not let the game jump: it slows down instead.
        double game = Math.Min(realSeconds * Time.TimeScale, 1.0 / 3);
        Time.DeltaTime = (float)game;
        Time.GameTime += game;

        MainThread.Advance();
        Input.Attach();
        Guarded(OnInputEdges);
        // The small rest lets frames of exactly one step keep pace with it.
        for (_fixedDebt += game; _fixedDebt > FixedStep - 1e-6; _fixedDebt -= FixedStep)
        {
            FixedUpdates.Run(static c => c.FixedUpdate());
            Guarded(OnPhysicsStep);
        }
        Scenes.Advance();
        FirstFrames.RunOnce(static c => { c.SeenFirstFrame = true; c.FirstFrame(); });
        DelayedCalls.Open();
        UpdatesLastFrame = Updates.Run(static c => c.Update());
        DelayedCalls.Advance();
        Routine.Advance();
        Guarded(OnPoses);
        UpdatesLastFrame += LateUpdates.Run(static c => c.LateUpdate());
        DestroyDoomed();
        Redraw();
        Routine.AdvanceEndOfFrame();
        DestroyDoomed();
    }

    /// <summary>Tells every active component; without focus no frame runs.</summary>
    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        Host.SkipTimeAway();
        if (focus) Focusers.Run(static c => c.FocusChanged(true));
        else
        {
            Input.LetGo();
            Focusers.Run(static c => c.FocusChanged(false));
        }
        WriteAll();
    }

    /// <summary>
    /// The player could not play for a moment: the machine slept, the pad went away. Everything is as after a look elsewhere.
    /// </summary>
    public static void LookAway()
    {
        if (!HasFocus) return;
        SetFocus(false);
        SetFocus(true);
    }

    /// <summary>Draws the picture anew where it stands, without a frame.</summary>
    public static void Redraw()
    {
        Compose();
        if (RunsUnseen) return;
        Guarded(Draw);
        Guarded(OnDrawn);
    }

    /// <summary>Puts everything in its place for a drawing.</summary>
    internal static void Compose()
    {
        Guarded(OnLayout);
        TellPlaced();
        Guarded(OnBeforeDraw);
    }

    /// <summary>Tells every active component that the program ends, then writes the preferences.</summary>
    public static void Quit()
    {
        Quitters.Run(static c => c.Quitting());
        WriteAll();
    }

    private static void WriteAll()
    {
        Prefs.Flush();
        Disk.Finish();
    }

    private static readonly List<Action> WaitForPlaces = [];

    /// <summary>Runs an action once everything of this frame stands in its place, just before it is drawn.</summary>
    public static void OncePlaced(Action action) => WaitForPlaces.Add(action);

    private static void TellPlaced()
    {
        for (int i = 0; i < WaitForPlaces.Count; i++) Guarded(WaitForPlaces[i]);
        WaitForPlaces.Clear();
    }

    private static void Guarded(Action? step)
    {
        if (step is null) return;
        try { step(); } catch (Exception e) { Log.Exception(e); }
    }
}
