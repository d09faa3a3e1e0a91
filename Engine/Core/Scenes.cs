using System.Reflection;

namespace DuridaRuvir;

/// <summary>
/// Marks the static method that builds a scene: <c>[Scene("PauseScreen")] static void Layout(Scene scene)</c>. On a class it names the
/// scene in which another class lays it out.
/// </summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class, AllowMultiple = true)]
public sealed class SceneAttribute(string name) : BuildsAttribute(name);

/// <summary>
/// Marks the static method that builds a template: <c>[Template("Prefabs/Toast")] static Node Build()</c>;
/// a string parameter receives the path.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : BuildsAttribute(path);

/// <summary>A loaded scene: a set of root nodes.</summary>
public sealed class Scene
{
    private readonly List<Node> _roots = [];
    internal bool Live;

    internal Scene(string name) => Name = name;
    public string Name { get; }
    public bool IsLoaded => Live;
    public ListView<Node> Roots => new(_roots);

    /// <summary>Adds a root and returns it. While the scene is being built nothing wakes.</summary>
    public Node Add(string name, Action<Node>? build = null)
    {
        var n = new Node(name);
        build?.Invoke(n);
        return Add(n);
    }

    public Node Add(Node root)
    {
        if (root.Parent is not null) root.Parent = null;
        root._scene?.RemoveRoot(root);
        root._scene = this;
        _roots.Add(root);
        if (Live || root.IsLive) World.ApplyTree(root, Live);
        return root;
    }

    internal void RemoveRoot(Node n) => _roots.Remove(n);
}

/// <summary>An asynchronous scene load. It ends a fixed number of frames after its start, so that two runs are equal.</summary>
public sealed class LoadOperation
{
    internal int Frames;
    internal Task? Work;
    /// <summary>Of the scene.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>0 to 0.9 while it loads, exactly 1 when the scene is there.</summary>
    public float Progress { get; internal set; }
    public bool IsDone { get; internal set; }
    public Scene? Scene { get; internal set; }
    /// <summary>False holds the load at 0.9 until it is set.</summary>
    public bool AllowActivation { get; set; } = true;
    /// <summary>Higher ones go first when several are due in one frame.</summary>
    public int Priority { get; set; } = Scenes.BackgroundPriority - Scenes.Normal;
    /// <summary>Called once when it is done.</summary>
    public Action<LoadOperation>? Completed { get; set; }

    /// <summary>Takes the scene away again: it cannot be used, and counts as never built.</summary>
    public void Discard()
    {
        if (Scene is null) return;
        Scenes.Unload(Scene);
        Scene = null;
    }

    public WaitAwaiter GetAwaiter() => new(Wait.Until(() => IsDone));
}

/// <summary>Scenes are added to the running ones by name and stay; screens in them are shown and hidden.</summary>
public static class Scenes
{
    /// <summary>Frames an asynchronous load takes.</summary>
    public const int LoadFrames = 3;

    private static readonly List<Scene> LoadedScenes = [];
    private static readonly List<LoadOperation> Pending = [], Round = [];
    private static Dictionary<string, MethodInfo>? _builders;

    /// <summary>What outlives every scene.</summary>
    public static Scene Persistent { get; } = new("Persistent") { Live = true };

    public static ListView<Scene> Loaded => new(LoadedScenes);
    /// <summary>A scene is on its way.</summary>
    public static bool IsLoading => Pending.Count > 0;

    /// <summary>Work that a scene needs from a worker before it is built (meshes, sounds); null for none.</summary>
    public static Func<string, Task?>? Prepare { get; set; }

    public static bool CanLoad(string name) => Builders.ContainsKey(name);
    public static IEnumerable<string> Names => Builders.Keys;

    private static Dictionary<string, MethodInfo> Builders => _builders ??= Resources.Methods<SceneAttribute>();
    /// <summary>
    /// Name of the scene that this class stands in by its mark, or lays out itself, or else one derived from it, or else the one of its
    /// name; null for none.
    /// </summary>
    public static string? LaidOutBy(Type type) =>
        type.GetCustomAttribute<SceneAttribute>()?.Name
        ?? Builders.FirstOrDefault(b => b.Value.DeclaringType == type).Key
        ?? Builders.FirstOrDefault(b => b.Value.DeclaringType!.IsSubclassOf(type)).Key
        ?? (CanLoad(type.Name) ? type.Name : null);

    internal static void Rescan() => _builders = null;

    public static Scene? Find(string name) => LoadedScenes.Find(s => s.Name == name);

    /// <summary>What loads that start from now on begin with: 0 low, 1 below normal, 2 normal, 4 high.</summary>
    public static int BackgroundPriority { get; set; } = Normal;
    internal const int Normal = 2;

    /// <summary>Loads at once. A scene that does not exist is logged and gives null.</summary>
    public static Scene? Load(string name)
    {
        if (!Exists(name)) return null;
        WaitFor(StartWork(name));
        return Build(name);
    }

    private static bool Exists(string name)
    {
        if (Builders.ContainsKey(name)) return true;
        Log.Error($"Scene '{name}' does not exist");
        return false;
    }

    private static Task? StartWork(string name)
    {
        try { return Prepare?.Invoke(name); } catch (Exception e) { Log.Exception(e); return null; }
    }

    /// <summary>Work that failed is logged; the scene is built with what there is.</summary>
    private static void WaitFor(Task? work)
    {
        try { work?.GetAwaiter().GetResult(); } catch (Exception e) { Log.Exception(e); }
    }

    private static Scene? Build(string name)
    {
        if (LayOut(name) is not { } scene) return null;
        LoadedScenes.Add(scene);
        scene.Live = true;
        World.Enter(scene);
        return scene;
    }

    /// <summary>
    /// A scene as its layout makes it, before anything in it wakes: <see cref="Load"/> without the life, for whoever checks layouts.
    /// </summary>
    public static Scene? LayOut(string name)
    {
        var scene = new Scene(name);
        try
        {
            Builders[name].Invoke(null, BindingFlags.DoNotWrapExceptions, null, [scene], null);
            return scene;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Log.Error($"Scene '{name}' could not be built");
            return null;
        }
    }

    /// <summary>Starts a load that goes on beside the frames. Gives null, after a log entry, when it cannot start.</summary>
    public static LoadOperation? LoadAsync(string name, bool allowActivation = true)
    {
        if (!Exists(name)) return null;
        var op = new LoadOperation { Name = name, AllowActivation = allowActivation, Work = StartWork(name) };
        Pending.Add(op);
        return op;
    }

    /// <summary>Destroys one scene's nodes at once; the others stay.</summary>
    public static void Unload(Scene scene)
    {
        if (!LoadedScenes.Contains(scene)) return;
        foreach (var root in scene.Roots.ToArray()) World.DestroyNow(root);
        scene.Live = false;
        LoadedScenes.Remove(scene);
    }

    /// <summary>Moves a node to the roots of the persistent scene.</summary>
    public static void Persist(Node node) => Persistent.Add(node);

    /// <summary>A node by absolute path ("/Game/Players/striker") in any loaded scene, inactive ones included.</summary>
    public static Node? FindNode(string path)
    {
        var parts = path.AsSpan().TrimStart('/');
        int slash = parts.IndexOf('/');
        var first = slash < 0 ? parts : parts[..slash];
        for (int i = 0; i <= LoadedScenes.Count; i++)
            foreach (var root in (i < LoadedScenes.Count ? LoadedScenes[i] : Persistent).Roots)
                if (first.SequenceEqual(root.Name) && root.Find(parts[first.Length..]) is { } n) return n;
        return null;
    }

    /// <summary>First component of the type in the loaded scenes.</summary>
    public static T? FindComponent<T>(bool includeInactive = false) where T : class
    {
        for (int i = 0; i <= LoadedScenes.Count; i++)
            foreach (var root in (i < LoadedScenes.Count ? LoadedScenes[i] : Persistent).Roots)
                if (root.GetBelow<T>(includeInactive) is { } t) return t;
        return null;
    }

    internal static void Advance()
    {
        if (Pending.Count == 0) return;
        Round.Clear();
        Round.AddRange(Pending);
        Round.Sort(static (a, b) => b.Priority.CompareTo(a.Priority));
        foreach (var op in Round)
        {
            op.Frames++;
            op.Progress = Math.Min(0.9f, 0.9f * op.Frames / LoadFrames);
            if (op.Frames < LoadFrames || !op.AllowActivation) continue;
            if (op.Work is { IsCompleted: false } && !WaitForWorkers) continue;
            WaitFor(op.Work);
            Pending.Remove(op);
            op.Scene = Build(op.Name);
            op.Progress = 1f;
            op.IsDone = true;
            if (op.Completed is { } done)
                try { done(op); } catch (Exception e) { Log.Exception(e); }
        }
    }

    /// <summary>On in play scripts and tests: a load never takes more frames because a worker is slow.</summary>
    public static bool WaitForWorkers { get; set; }
}
