namespace DuridaRuvir;

/// <summary>
/// What runs beside the screens for as long as the game does. Nobody subscribes by hand: a service hears every other whose Observer it
/// implements, a screen does from <see cref="Listen"/> to <see cref="Leave"/>.
/// Write what you hear as <c>void CommodityService.Observer.OnHCDebitted(int val)</c>: all news may be left out, so only then does the
/// compiler name a misspelt one.
/// </summary>
public abstract class Service : Component
{
    /// <summary>For a service that has no news.</summary>
    public interface Nobody;

    private static readonly List<Service> running = [];

    /// <summary>From now on the guest hears each service whose Observer it implements; once, however often it asks.</summary>
    public static void Listen(object guest)
    {
        foreach (var s in running) s.Admit(guest);
    }

    public static void Leave(object guest)
    {
        foreach (var s in running) s.Dismiss(guest);
    }

    private protected abstract void Admit(object guest);
    private protected abstract void Dismiss(object guest);

    /// <summary>It hears those that were there before, and they hear it.</summary>
    private protected void Join()
    {
        foreach (var s in running) Admit(s);
        Listen(this);
        running.Add(this);
    }

    private protected void Part()
    {
        running.Remove(this);
        Leave(this);
    }
}

/// <summary>
/// <c>sealed class Thrift : Service&lt;Thrift, Thrift.Observer&gt;</c> and a row <c>Thrift.Initialize</c> in the list of services are all
/// it takes. Each lives on a node of its own, so it may have frames, routines and a word with the window's focus.
/// </summary>
public abstract class Service<T, TObserver> : Service where T : Service<T, TObserver>, new() where TObserver : class
{
    /// <summary>For those who cannot do without; the others ask <see cref="Get"/>.</summary>
    public static T m_Instance = null!;
    public static bool m_Initialized;

    protected readonly ObserverList<TObserver> observers = new();

    /// <summary>Null before the start, and when it failed.</summary>
    public static T? Get() => m_Instance;
    public static bool IsInitialized() => m_Initialized;
    public void AddObserver(TObserver o) => observers.Add(o);
    public void RemoveObserver(TObserver o) => observers.Remove(o);

    /// <summary>Once. A service that fails is not there: whatever it kept in the progress stays as it was.</summary>
    public static void Initialize() => Initialize<T>();

    /// <summary>For a service whose base is asked for too.</summary>
    protected static void Initialize<TActual>() where TActual : T, new()
    {
        if (m_Instance is not null) return;
        Node? node = null;
        try
        {
            Scenes.Persistent.Add(typeof(TActual).Name, n => (node, m_Instance) = (n, n.Add<TActual>()));
            if (m_Instance is AppSettingsService.Observer reader && AppSettingsService.Get()?.GetJson() is { } settings)
                reader.OnAppSettingsUpdating(settings);
            if (m_Instance!.Start()) m_Initialized = true;
            m_Instance.Join();
        }
        catch (Exception e)
        {
            Log.Error(typeof(TActual).Name + " could not start");
            Log.Exception(e);
            node?.DestroyNow();
            (m_Instance, m_Initialized) = (null!, false);
        }
    }

    /// <summary>Runs when the settings are read and before anybody is heard. False: it says itself when it is ready.</summary>
    protected virtual bool Start() => true;

    protected override void WhenDestroyed()
    {
        Part();
        if (ReferenceEquals(m_Instance, this)) (m_Instance, m_Initialized) = (null!, false);
    }

    private protected override void Admit(object guest)
    {
        if (guest is TObserver o) observers.Add(o);
    }

    private protected override void Dismiss(object guest)
    {
        if (guest is TObserver o) observers.Remove(o);
    }
}
