using System.Reflection;

namespace DuridaRuvir;

/// <summary>
/// Everything that comes by path: templates, texts, bytes, pictures, clips, sounds. A missing one is null; nothing throws.
/// </summary>
public static class Resources
{
    private static readonly List<Assembly> Rooms = [];
    private static readonly List<string> Folders = [];
    private static readonly Dictionary<Type, List<Func<string, object?>>> Providers = [];
    private static readonly Dictionary<(Type, string), object> Kept = [];
    private static Dictionary<string, MethodInfo>? _templates;

    /// <summary>Adds an assembly whose scenes and templates can be loaded.</summary>
    public static void AddRoom(Assembly assembly)
    {
        if (Rooms.Contains(assembly)) return;
        Rooms.Add(assembly);
        _templates = null;
        Scenes.Rescan();
    }

    /// <summary>Adds a folder with content files.</summary>
    public static void AddFolder(string folder) => Folders.Add(folder);

    /// <summary>
    /// Adds a maker for a kind of resource: <c>Provide&lt;Mesh&gt;(path => ...)</c>; null when it does not know the path.
    /// </summary>
    public static void Provide<T>(Func<string, T?> make) where T : class
    {
        if (!Providers.TryGetValue(typeof(T), out var list)) Providers[typeof(T)] = list = [];
        list.Add(make);
    }

    /// <summary>A resource that a provider makes, made once and kept.</summary>
    public static T? Load<T>(string path) where T : class
    {
        // Workers load too, ahead of a scene. Two that make the same thing at once both get the first.
        lock (Kept) if (Kept.TryGetValue((typeof(T), path), out var kept)) return (T)kept;
        if (!Providers.TryGetValue(typeof(T), out var list)) return null;
        foreach (var make in list)
        {
            object? made = null;
            try { made = make(path); } catch (Exception e) { Log.Exception(e); }
            if (made is null) continue;
            lock (Kept) return Kept.TryAdd((typeof(T), path), made) ? (T)made : (T)Kept[(typeof(T), path)];
        }
        return null;
    }

    /// <summary>A text file of the content folders, with or without its ending (.txt, .json).</summary>
    public static string? Text(string path) => Bytes(path) is { } b ? new StreamReader(new MemoryStream(b)).ReadToEnd() : null;

    public static byte[]? Bytes(string path)
    {
        if (Find(path) is not { } file) return null;
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            Log.Exception(e);
            return null;
        }
    }

    private static string? Find(string path)
    {
        if (path.Contains("..") || path.AsSpan().IndexOfAny(':', '\\', '\0') >= 0) return null;
        for (int i = Folders.Count - 1; i >= 0; i--)
            foreach (var ending in (ReadOnlySpan<string>)["", ".txt", ".json"])
            {
                var f = Path.Combine(Folders[i], path.TrimStart('/') + ending);
                if (File.Exists(f)) return f;
            }
        return null;
    }

    public static bool HasTemplate(string path) => Templates.ContainsKey(path);
    public static IEnumerable<string> TemplatePaths => Templates.Keys;
    private static Dictionary<string, MethodInfo> Templates => _templates ??= Methods<TemplateAttribute>();

    /// <summary>
    /// Builds the template under a parent (null: a root of the persistent scene), wakes it and returns it; null when there is none.
    /// <paramref name="beforeWake"/> may set fields first.
    /// </summary>
    public static Node? Instantiate(string path, Node? parent = null, Action<Node>? beforeWake = null)
    {
        if (LayOut(path) is not { } node) return null;
        beforeWake?.Invoke(node);
        if (parent is null) Scenes.Persist(node);
        else node.Parent = parent;
        return node;
    }

    /// <summary>The template as it is built, before anything in it wakes; null when there is none.</summary>
    public static Node? LayOut(string path)
    {
        if (!Templates.TryGetValue(path, out var build)) return null;
        try
        {
            return (Node)build.Invoke(null, BindingFlags.DoNotWrapExceptions, null,
                build.GetParameters().Length == 1 ? [path] : null, null)!;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }

    internal static Dictionary<string, MethodInfo> Methods<TAttribute>() where TAttribute : BuildsAttribute
    {
        var found = new Dictionary<string, MethodInfo>();
        foreach (var (mark, m) in Marked<TAttribute>())
            foreach (var name in mark.Names(m))
                if (!found.TryAdd(name, m))
                    Log.Error($"'{name}' is built by both {found[name].DeclaringType} and {m.DeclaringType}");
        return found;
    }

    /// <summary>Static methods of all rooms that carry the attribute.</summary>
    internal static IEnumerable<(TAttribute Mark, MethodInfo Method)> Marked<TAttribute>() where TAttribute : Attribute =>
        Rooms.SelectMany(MarkedMethods.Find<TAttribute>);
}
