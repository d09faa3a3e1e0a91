using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using DuridaRuvir;

namespace Tests;

/// <summary>
/// Runs a test's body in a world of its own: every static of the game is new, clocks move only with the frames (from noon of
/// 2 March 2026 UTC), the dice are seeded, the data folder is empty. Tests run side by side.
/// <code>
/// [Fact]
/// public void A_goal_counts() => Fresh.Run(() =>
/// {
///     Scenes.Load("GameScreen");
///     Fresh.Steps(60);
///     Assert.Equal(1, Score.Goals);
/// });
/// </code>
/// A restart is two runs on one folder: <c>var data = Fresh.Folder(); Fresh.Run(() => ..., data); Fresh.Run(() => ..., data);</c>
/// An exception that the game logs fails the test, unless the body takes it with <see cref="TakeErrors"/>. So does a key that the game
/// asks for and the settings document lacks.
/// The body may use the test's parameters and local variables (numbers, texts, lists of them; a plain variable set inside is set outside
/// too). The game's own objects cannot leave it.
/// </summary>
public static class Fresh
{
    private static readonly string[] Ours = ["Engine", "Framework", "Game", "Art", "Penalty", "Bench", "Tests"];

    /// <param name="body">The test.</param>
    /// <param name="data">A data folder to go on with, from <see cref="Folder"/>.</param>
    /// <param name="seed">Of the dice.</param>
    public static void Run(Action body, string? data = null, long seed = 1)
    {
        bool ownFolder = data is null;
        data ??= Folder();
        var culture = CultureInfo.CurrentCulture;
        var world = new Walls();
        try
        {
            var inside = world.Twin(typeof(Fresh)).GetMethod(nameof(Inside), BindingFlags.Static | BindingFlags.NonPublic)!;
            var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
            inside.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [world.Copy(body, copies), data, seed], null);
            if (body.Target is not null) world.CopyBack(copies[body.Target], body.Target);
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
            if (ownFolder) Remove(data);
            Forgetting.Everything(world.Assemblies.Where(static a => a.GetName().Name is not ("Bench" or "Penalty")));
        }
    }

    /// <summary>An empty folder for a test's data, removed when the tests end.</summary>
    public static string Folder()
    {
        var folder = Directory.CreateTempSubdirectory("penalty-test-").FullName;
        Folders.Add(folder);
        return folder;
    }

    /// <summary>So many frames of a sixtieth of a second.</summary>
    public static void Steps(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Host.Frame();
    }

    /// <summary>Frames until the condition holds; fails after that many seconds of the game's clock.</summary>
    public static void StepUntil(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (double end = Time.RealTime + seconds; !condition(); Host.Frame())
            if (Time.RealTime >= end) Assert.Fail(string.Join("\n", [$"Not within {seconds} s: {what}", .. TakeErrors()]));
    }

    /// <summary>Plays the game by the steps of a <see cref="PlayScript"/>; fails with what was there instead.</summary>
    public static void Play(string steps)
    {
        if (PlayScript.Run(steps) is { } failure) Assert.Fail(failure);
    }

    /// <summary>
    /// Bytes that an action takes from the heap each time. A collection that another test brings about counts memory that nobody took,
    /// so this is the least of several runs.
    /// </summary>
    public static long Allocated(Action action)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 10 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    /// <summary>Errors and exceptions logged since the last call, and forgets them.</summary>
    public static string[] TakeErrors()
    {
        var lines = Errors.Select(static e => e.Line).ToArray();
        Errors.Clear();
        return lines;
    }

    // ---- inside the new world

    private static readonly ConcurrentQueue<(string Line, LogKind Kind)> Errors = [];

    private static void Inside(Action body, string data, long seed)
    {
        Log.Sink = static (line, kind) =>
        {
            if (kind >= LogKind.Error) Errors.Enqueue((line, kind));
        };
        var rooms = Ours.Select(static name =>
            typeof(Fresh).Assembly.GetName().Name == name ? typeof(Fresh).Assembly : Assembly.Load(name));
        var setup = new HostSetup
        {
            DataFolder = data, Seed = seed, Rooms = [.. rooms],
            SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc)
        };
        SettingsWatch.Start();
        // Only who tests the lessons is a newcomer.
        TutorialService.bKnowsAll = true;
        if (!Host.Start(setup)) throw new InvalidOperationException($"'{data}' is in use by another test");
        try
        {
            body();
        }
        finally
        {
            Host.Stop();
        }
        if (Errors.Any(static e => e.Kind == LogKind.Exception)) Assert.Fail("The game logged:\n" + string.Join("\n", TakeErrors()));
        if (SettingsWatch.Missing() is { Length: > 0 } missing) Assert.Fail("Not in AppSettings.json: " + string.Join(", ", missing));
    }

    // ---- the walls around it

    private static readonly ConcurrentBag<string> Folders = [];

    /// <summary>When all tests are over.</summary>
    internal static void RemoveFolders()
    {
        foreach (var f in Folders) Remove(f);
    }

    private static void Remove(string folder)
    {
        try { Directory.Delete(folder, recursive: true); }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { /* the system clears its own */ }
    }

    /// <summary>
    /// Holds a second copy of our assemblies; everything else is shared with the outside. Its code stays until the process ends, some
    /// 10 MB each: the runtime can unload such worlds, but crashes over it now and then when hundreds come and go beside each other.
    /// </summary>
    private sealed class Walls() : AssemblyLoadContext(Inside, isCollectible: false)
    {
        public const string Inside = "world";

        // The runtime takes code that was compiled ahead only once from each path: every world comes by a way of its own.
        private static int worlds;
        private readonly string way = Way(Interlocked.Increment(ref worlds));

        private static string Way(int world)
        {
            string here = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory), ways = here + "-worlds";
            string way = Path.Combine(ways, world.ToString(CultureInfo.InvariantCulture));
            // Seen from the link, so that it leads to the copy in a copied folder.
            string target = Path.Combine("..", Path.GetFileName(here));
            try
            {
                Directory.CreateDirectory(ways);
                if (new DirectoryInfo(way).LinkTarget is { } old && old != target) Directory.Delete(way);
                if (!Directory.Exists(way)) Directory.CreateSymbolicLink(way, target);
            }
            catch (Exception e) when (SafeFile.IsRefusal(e)) { /* another run was first, or nobody may: then it is only slower */ }
            return Directory.Exists(way) ? way : here;
        }

        private const BindingFlags Declared =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        protected override Assembly? Load(AssemblyName name) =>
            Ours.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(way, name.Name + ".dll")) : null;

        private static bool IsOurs(Type type) => Ours.Contains(type.Assembly.GetName().Name);

        public Type Twin(Type type)
        {
            if (type.IsArray) return Twin(type.GetElementType()!).MakeArrayType();
            if (!type.IsGenericType) return IsOurs(type) ? LoadFromAssemblyName(type.Assembly.GetName())
                .GetType(type.FullName!, true)! : type;
            var open = type.GetGenericTypeDefinition();
            return (IsOurs(open) ? LoadFromAssemblyName(open.Assembly.GetName()).GetType(open.FullName!, true)! : open)
                .MakeGenericType([.. type.GetGenericArguments().Select(Twin)]);
        }

        /// <summary>The same object for the inside: shared kinds as they are, ours rebuilt field by field.</summary>
        public object Copy(object o, Dictionary<object, object> done)
        {
            if (done.TryGetValue(o, out var known)) return known;
            var type = Twin(o.GetType());
            if (o is Delegate d)
            {
                var target = d.Target is null ? null : Copy(d.Target, done);
                var method = Twin(d.Method.DeclaringType!).GetMethods(Declared | BindingFlags.Static)
                    .Single(m => m.MetadataToken == d.Method.MetadataToken);
                return done[o] = Delegate.CreateDelegate(type, target, method);
            }
            if (type == o.GetType()) return o;
            if (type.IsEnum) return Enum.ToObject(type, o);
            if (o is Array from)
            {
                var to = Array.CreateInstance(type.GetElementType()!, from.Length);
                done[o] = to;
                for (int i = 0; i < from.Length; i++) if (from.GetValue(i) is { } item) to.SetValue(Copy(item, done), i);
                return to;
            }
            if (!IsOurs(o.GetType())) throw new NotSupportedException($"A {o.GetType()} cannot go into a fresh world; make it inside");
            var copy = done[o] = RuntimeHelpers.GetUninitializedObject(type);
            foreach (var (outer, inner) in Fields(o.GetType(), type))
                if (outer.GetValue(o) is { } value) inner.SetValue(copy, Copy(value, done));
            return copy;
        }

        /// <summary>Variables that the body set are set outside as well, as far as their kind exists there.</summary>
        public void CopyBack(object copy, object original)
        {
            if (!IsOurs(original.GetType())) return;
            foreach (var (outer, inner) in Fields(original.GetType(), copy.GetType()))
                // The compiler keeps a loop's lambda beside its variables: the inner one must not come out.
                if (outer.FieldType == inner.FieldType && !outer.IsInitOnly && !outer.FieldType.IsSubclassOf(typeof(Delegate)))
                    outer.SetValue(original, inner.GetValue(copy));
        }

        private static IEnumerable<(FieldInfo Outer, FieldInfo Inner)> Fields(Type outer, Type inner)
        {
            for (; outer != typeof(object) && outer != typeof(ValueType); outer = outer.BaseType!, inner = inner.BaseType!)
                foreach (var f in outer.GetFields(Declared)) yield return (f, inner.GetField(f.Name, Declared)!);
        }
    }
}
