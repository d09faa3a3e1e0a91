/*
 * Plays the Java side of a phone for the code under test, in plain objects instead of a device.
 * What a setter was given is kept in a Thing under the setter's name, and "build" copies it to the
 * product, so Brings, Tells and Pays can later find the listeners there and call them on the
 * network thread. The test's thread counts as the main thread, and Note compares each recorded
 * call with it or with the view thread. A test must let Rest return before it looks at results,
 * and dispose the phone to end both threads.
 */
using System.Collections.Concurrent;
using DuridaRuvir;

namespace Tests;

/// <summary>
/// A phone with its advert network: one thread on which the network answers, one on which views may be touched. It keeps what it was
/// asked, and says what was asked on the wrong thread.
/// </summary>
internal sealed class FakePhone : IJavaBridge, IDisposable
{
    public sealed class Thing(string type)
    {
        /// <summary>
        /// Keeps what follows the last dot or slash, so "a.b.AdLoader$Builder" becomes
        /// "AdLoader$Builder". Without either, LastIndexOfAny gives -1 and the whole name stays.
        /// </summary>
        public readonly string Type = type[(type.LastIndexOfAny(['.', '/']) + 1)..];
        public readonly ConcurrentDictionary<string, object?> Has = [];
        public Action<string, object?[]>? Answer;
        public object? this[string key] => Has.GetValueOrDefault(key);
    }

    private sealed class Looper
    {
        private readonly BlockingCollection<Action> work = [];
        public readonly Thread Thread;

        public Looper()
        {
            Thread = new(() =>
            {
                foreach (var action in work.GetConsumingEnumerable()) action();
            })
            { IsBackground = true };
            Thread.Start();
        }

        public void Post(Action action) => work.Add(action);
        public void End() => work.CompleteAdding();

        /// <summary>
        /// Queues a marker behind all that is already waiting and fails after ten seconds. Called
        /// from the looper's own thread it could only time out.
        /// </summary>
        public void Rest()
        {
            using var done = new ManualResetEventSlim();
            Post(done.Set);
            Assert.True(done.Wait(10_000));
        }
    }

    private readonly Looper network = new(), ui = new();
    /// <summary>
    /// Taken at construction, so the phone must be made on the thread that runs the game's frames.
    /// </summary>
    private readonly Thread main = Thread.CurrentThread;
    public readonly ConcurrentQueue<string> Calls = [], Wrong = [];
    /// <summary>What lies on the screen.</summary>
    public readonly List<Thing> Screen = [];
    /// <summary>
    /// Goes up when an advert is sent off, before it is delivered, and down with each "destroy";
    /// zero means that none is left over.
    /// </summary>
    public int Alive;
    /// <summary>What the network brings; null for nothing.</summary>
    public Func<Thing?> Serves = static () => Advert("Boots");
    /// <summary>Answers no request by itself.</summary>
    public bool IsSilent;
    public readonly List<Thing> Loaders = [];

    public object Activity { get; } = new Thing("Activity");

    public static Thing Advert(string title, string adapter = "", bool icon = true)
    {
        var ad = new Thing("NativeAd")
        {
            Has =
            {
                ["getHeadline"] = title, ["getBody"] = "b", ["getCallToAction"] = "c",
                ["getResponseInfo"] = new Thing("ResponseInfo") { Has = { ["getMediationAdapterClassName"] = adapter } },
            }
        };
        if (icon) ad.Has["getIcon"] = new Thing("Image") { Has = { ["getDrawable"] = new Thing("Drawable") } };
        return ad;
    }

    /// <summary>Both threads have done all they had to do.</summary>
    public void Rest()
    {
        // The network goes first, because its answers may post work to the view thread; the other
        // way round that work could still be waiting.
        network.Rest();
        ui.Rest();
    }

    /// <summary>Frames, after each of which the phone's threads catch up.</summary>
    public void Steps(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Fresh.Steps();
            Rest();
        }
    }

    public void Dispose()
    {
        network.End();
        ui.End();
    }

    /// <summary>The network has an answer to a loader's request.</summary>
    public void Brings(Thing loader, Thing? ad)
    {
        if (ad is not null) Interlocked.Increment(ref Alive);
        // The listener is looked up only when the network thread gets here. It is there if
        // "forNativeAd" was called on the builder before "build".
        network.Post(() => ((Thing)loader["forNativeAd"]!).Answer!("onNativeAdLoaded", [ad]));
    }

    /// <summary>
    /// The listener lies two steps deep: the loader keeps the object given to "withAdListener", and
    /// that one keeps what "setListener" got.
    /// </summary>
    public void Tells(Thing loader, string news, object? argument = null) =>
        network.Post(() => ((Thing)((Thing)loader["withAdListener"]!)["setListener"]!).Answer!(news, argument is null ? [] : [argument]));

    public void Pays(Thing loader, Thing ad, long micros, int precision, string currency = "USD") =>
        network.Post(() => (ad["setOnPaidEventListener"] as Thing)?.Answer!("onPaidEvent", [new Thing("AdValue")
        {
            Has = { ["getValueMicros"] = micros, ["getPrecisionType"] = precision, ["getCurrencyCode"] = currency }
        }]));

    // ---- what the game asks

    public object Find(string className) => new Thing(className);

    private void Note(string type, string what, params object?[] arguments)
    {
        // Views belong to the view thread alone. Of other objects only "loadAd" and "destroy" are
        // bound, to the main thread: NativeAd.destroy on the view thread ends up in Wrong.
        bool isView = type is "View" or "ImageView" or "MediaView" or "NativeAdView" or "Content" or "ViewGroup$LayoutParams";
        if (Thread.CurrentThread != (isView ? ui.Thread : main) && (isView || what is "loadAd" or "destroy"))
            Wrong.Enqueue(type + "." + what);
        Calls.Enqueue(type + "." + what + "(" + string.Join(',', arguments.Select(static a => a is Thing t ? t.Type : $"{a}")) + ")");
    }

    public object Create(string className, params object?[] arguments)
    {
        var made = new Thing(className);
        Note(made.Type, "new", arguments);
        return made;
    }

    public object? Call(object on, string method, params object?[] arguments)
    {
        var thing = (Thing)on;
        // Known values are returned without a note in Calls, and only when there are no arguments,
        // so that a setter called again still reaches the switch and overwrites.
        if (thing.Has.TryGetValue(method, out var known) && arguments.Length == 0) return known;
        Note(thing.Type, method, arguments);
        switch (method)
        {
            case "getApplicationContext": return new Thing("Context");
            case "findViewById": return new Thing("Content");
            case "addView": Screen.Add((Thing)arguments[0]!); return null;
            case "removeView": Screen.Remove((Thing)arguments[0]!); return null;
            case "destroy": Interlocked.Decrement(ref Alive); return null;
            case "setLayoutParams": thing.Has["getLayoutParams"] = arguments[0]; return null;
            case "build":
                // "AdLoader$Builder" builds an "AdLoader". The entries are copied, so later calls
                // on the builder do not change it.
                var built = new Thing(thing.Type.Split('$')[0]);
                foreach (var (key, value) in thing.Has) built.Has[key] = value;
                if (built.Type == "AdLoader") Loaders.Add(built);
                return built;
            case "loadAd":
                // Serves runs on the caller's thread; only the answer goes through the network
                // thread.
                if (!IsSilent) Answer(thing, Serves());
                return null;
            default:
                // The last argument is kept under the method's name, which is how listeners are
                // found again.
                if (arguments.Length > 0) thing.Has[method] = arguments[^1];
                return null;
        }
    }

    private void Answer(Thing loader, Thing? ad)
    {
        if (ad is not null) Brings(loader, ad);
        else Tells(loader, "onAdFailedToLoad", new Thing("LoadAdError") { Has = { ["toString"] = "no fill" } });
    }

    public object? Read(object from, string field) => field switch
    {
        "UNKNOWN" => 0,
        "ESTIMATED" => 1,
        "PUBLISHER_PROVIDED" => 2,
        "PRECISE" => 3,
        "VISIBLE" => 0,
        "GONE" => 8,
        _ => 1
    };

    /// <summary>
    /// The value is only noted, not stored: Read goes by the field's name alone.
    /// </summary>
    public void Write(object to, string field, object? value) => Note(((Thing)to).Type, field + "=", value);
    public object Implement(string interfaceName, Action<string, object?[]> answer) => new Thing(interfaceName) { Answer = answer };
    public void RunOnUiThread(Action action) => ui.Post(action);
}
