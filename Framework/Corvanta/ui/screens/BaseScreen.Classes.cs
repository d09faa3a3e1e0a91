namespace DuridaRuvir;

// The one living screen of each class, and the way to it.
public partial class BaseScreen
{
    private sealed class Class
    {
        public BaseScreen? Live, Back, Close;
        public bool Loading, ShowOnWake, Failed;
    }

    /// <summary>By type, and by scene for a class of which several screens live.</summary>
    private static readonly Dictionary<object, Class> Classes = [];

    private static Class ClassOf(object typeOrScene) =>
        Classes.TryGetValue(typeOrScene, out var c) ? c : Classes[typeOrScene] = new Class();

    /// <summary>The living screen of a class; null until its scene is there.</summary>
    public static T? Instance<T>() where T : BaseScreen => ClassOf(typeof(T)).Live as T;

    /// <summary>Shows the screen of a class, after loading its scene the first time.</summary>
    public static void Open<T>(BaseScreen? scrBack, BaseScreen? scrClose = null, Action? onPreShow = null) where T : BaseScreen
    {
        if (onPreShow is not null) s_CallbackPreShow = onPreShow;
        Open(typeof(T), null, scrBack, scrClose);
    }

    /// <summary>Shows the screen of a class that stands in that scene.</summary>
    protected static void OpenIn<T>(string scene, BaseScreen? scrBack = null) where T : BaseScreen =>
        Open(typeof(T), scene, scrBack, null);

    private static void Open(Type type, string? scene, BaseScreen? scrBack, BaseScreen? scrClose)
    {
        var c = ClassOf(scene ?? (object)type);
        if (c.Live.Exists())
        {
            c.Live.screenBack = scrBack;
            c.Live.screenClose = scrClose;
            c.Live.Show();
            return;
        }
        (c.Back, c.Close, c.ShowOnWake) = (scrBack, scrClose, true);
        if (c.Loading) return;
        scene ??= SceneOf(type);
        if (scene is null)
        {
            Loaded(c, null);
            UtilExt.SayMissing(type.Name);
            return;
        }
        c.Loading = true;
        UtilExt.LoadSceneAdditive(scene, load => Loaded(c, load));
    }

    /// <summary>A scene that could not be built, or whose screen did not wake, may be tried again.</summary>
    private static void Loaded(Class c, LoadOperation? load)
    {
        DiscardUnlessAwake(load);
        c.Failed = load?.Scene is null;
        if (c.Failed) c.Loading = c.ShowOnWake = false;
    }

    /// <summary>Takes a scene away again in which a screen failed on waking: nobody could leave it.</summary>
    public static void DiscardUnlessAwake(LoadOperation? load)
    {
        if (load?.Scene?.Roots.Any(static root => root.GetAllBelow<BaseScreen>(includeInactive: true).Exists(static s => !s.isAwake))
            == true) load.Discard();
    }

    /// <summary>The last try to load the scene of a class failed: nobody should wait for the screen.</summary>
    public static bool CannotLoad<T>() where T : BaseScreen => ClassOf(typeof(T)) is { Failed: true, Live: null };

    /// <summary>Loads the scene of a class ahead of use.</summary>
    public static void Preload<T>(List<LoadOperation>? lstProgressOps = null) where T : BaseScreen
    {
        var c = ClassOf(typeof(T));
        if (c.Live.Exists() || c.Loading) return;
        if (SceneOf(typeof(T)) is not { } scene || Scenes.LoadAsync(scene) is not { } load)
        {
            Loaded(c, null);
            return;
        }
        c.Loading = true;
        load.Completed += l => Loaded(c, l);
        lstProgressOps?.Add(load);
    }

    /// <summary>The scene that the class, or one that completes it, lays out.</summary>
    private static string? SceneOf(Type type)
    {
        var scene = Scenes.LaidOutBy(type);
        if (scene is null) Log.Error($"{type.Name} lays out no scene");
        return scene;
    }

    /// <summary>A screen stands for its own class and for those it completes.</summary>
    private void EnterClass()
    {
        Class? asked = null;
        for (var t = GetType(); t is not null && t != typeof(BaseScreen); t = t.BaseType) Enter(ClassOf(t));
        if (Node.Scene is { } scene) Enter(ClassOf(scene.Name));
        if (asked is null) return;
        (screenBack, screenClose, asked.Back, asked.Close) = (asked.Back, asked.Close, null, null);
        Show();

        void Enter(Class c)
        {
            c.Live = this;
            if (c.ShowOnWake) asked = c;
            c.ShowOnWake = false;
        }
    }

    private void LeaveClass()
    {
        foreach (var c in Classes.Values)
            if (ReferenceEquals(c.Live, this)) (c.Live, c.Loading) = (null, false);
    }
}
