using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace DuridaRuvir;

/// <summary>
/// One player first in turn at two computers, see <see cref="TurnsBench"/>. Then the player with two accounts and three computers plays,
/// synchronises, loses the network, signs out and in and erases everything, and each game is killed again and again. Nobody may lose goals
/// unasked, what was erased never comes back, and in the end all three have the same. Goals that go without a question were given up at
/// another computer, if a copy online had them; they are lost if none ever had.
/// </summary>
public static class SyncBench
{
    private const int StepsToKill = 30;
    private static readonly ConcurrentQueue<string> Faults = [];
    /// <summary>What the player had by each copy that was ever online, as <see cref="PlayerHas.Code"/>.</summary>
    private static readonly ConcurrentDictionary<string, bool> Online = [];
    /// <summary>Went without a question; what it was must have been online.</summary>
    private static readonly ConcurrentQueue<(string What, string Has)> Gone = [];

    [Bench("sync", "one player in turn at two computers with wrong clocks, then on three that are killed again and again, in so many "
        + "steps (5000); 'sync 5000 7' rolls other dice")]
    private static int Run(string[] args)
    {
        int steps = KickBench.Number(args, 0, 5000), seed = KickBench.Number(args, 1, 0);
        var root = Scratch.Folder();
        using var online = new LocalOnline(Path.Combine(root, "server"));
        var deployment = Path.Combine(root, "Deployment.json");
        File.WriteAllText(deployment, online.Deployment);
        TurnsBench.Run(Path.Combine(root, "turns"), turns: Math.Max(2, steps / 70), seed, Faults.Enqueue);
        Desk[] desks = [.. Enumerable.Range(0, 3).Select(i => new Desk(Path.Combine(root, $"{i}"), deployment, seed: 3 * seed + i))];
        desks[0].Settle(); // both accounts belong to the same progress from here on
        Parallel.ForEach(desks, d => { while (d.Steps < steps / 3 && !d.IsStuck) d.Play(); });
        // Two rounds: what the last one brings, the others have to hear.
        foreach (var d in desks) d.Settle();
        string[] ends = [.. desks.Select(static d => d.Settle())];
        var lost = Gone.Where(static g => !Online.ContainsKey(g.Has)).ToList();
        foreach (var (what, _) in lost) Faults.Enqueue(what);
        if (ends.Distinct().Count() > 1) Faults.Enqueue("In the end they differ: " + string.Join(" | ", ends));
        foreach (var f in Faults.Take(30)) Console.WriteLine(f);
        Console.WriteLine($"{desks.Sum(static d => d.Steps)} steps, {desks.Sum(static d => d.Kills)} kills, "
            + string.Join(", ", desks.SelectMany(static d => d.Counts).GroupBy(static c => c.Key).OrderBy(static c => c.Key)
                .Select(static c => $"{c.Sum(static n => n.Value)} {c.Key}")) + $"; in the end {ends[0]}; "
            + $"{Gone.Count - lost.Count} times a choice made elsewhere; {Faults.Count} faults");
        return Faults.IsEmpty ? 0 : 1;
    }

    /// <summary>A computer: a data folder, and what must still be in it.</summary>
    private sealed class Desk(string folder, string deployment, int seed)
    {
        private readonly Random dice = new(seed);
        /// <summary>What the disk has for certain; empty while the player was about to give it up.</summary>
        private string safe = "";
        /// <summary>The player has chosen or left since the last copy was written here: the next one may have less.</summary>
        private bool gaveUp;
        /// <summary>The player has erased everything, and has not begun anew since.</summary>
        private bool erased;
        public int Steps, Kills;
        /// <summary>The game starts no more.</summary>
        public bool IsStuck;
        /// <summary>What led to a fault.</summary>
        private readonly Queue<string> last = [];
        public readonly Dictionary<string, int> Counts = [];

        public void Play()
        {
            using var child = Child.Start("synckept", folder, deployment, $"{dice.Next()}");
            int wanted = dice.Next(1, 2 * StepsToKill);
            for (; wanted > 0 && child.StandardOutput.ReadLine() is { } line; Hear(line))
                if (line.StartsWith("step", StringComparison.Ordinal)) wanted--;
            Thread.Sleep(dice.Next(12));
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) Hear(line);
            child.WaitForExit();
            Kills++;
            last.Enqueue("killed");
        }

        /// <summary>Signs in, answers what is asked, and tells what there is.</summary>
        public string Settle()
        {
            using var child = Child.Start("synckept", folder, deployment, "0", "settle");
            var end = "nothing";
            while (child.StandardOutput.ReadLine() is { } line)
                if (line.StartsWith("end ", StringComparison.Ordinal)) end = line[4..];
                else Hear(line);
            child.WaitForExit();
            return end;
        }

        private void Fault(string what) => Faults.Enqueue(Told(what));
        private string Told(string what) => $"{folder[^1]}, kill {Kills}: {what}, after {string.Join(", ", last)}";

        private void Compare(string had, string has)
        {
            if (PlayerHas.HasFewerKicks(has, had)) Gone.Enqueue((Told($"{GoalsOf(had)} goals became {GoalsOf(has)} unasked"), had));
        }

        private void Hear(string line)
        {
            last.Enqueue(line);
            if (last.Count > 40) last.Dequeue();
            var words = line.Split(' ');
            switch (words[0])
            {
                case "step":
                    Steps++;
                    Counts[words[1]] = Counts.GetValueOrDefault(words[1]) + 1;
                    break;
                case "safe": safe = words[1]; break;
                case "online": Online[words[1]] = true; break;
                case "wrote":
                    Online[words[1]] = true;
                    if (PlayerHas.HasFewerKicks(words[1], words[2]) && !gaveUp) Fault("a copy with more kicks was written over");
                    gaveUp = false;
                    break;
                case "leaves": (safe, gaveUp) = ("", true); break;
                case "erased": erased = true; break;
                case "back":
                    if (erased && GoalsOf(words[1]) > 0) Fault("erased goals came back");
                    else if (!erased && words[2] == "False") Compare(safe, words[1]);
                    (safe, erased) = (words[1], false);
                    break;
                case "took":
                    Compare(words[1], words[2]);
                    safe = words[2];
                    break;
                case "stuck": IsStuck = true; Fault(line); break;
                case "fault:": Fault(line); break;
            }
        }
    }

    // ---- in the game that is killed

    private static readonly (string What, int Often, Action<Random> Do)[] Deeds =
    [
        ("plays", 50, static dice => Score(dice.Next(1, 4))),
        ("syncs", 25, static _ => PlayerProgressService.Get()!.CloudSync("bench", false)),
        ("loses-network", 5, static _ => Platform.Http = new NoAnswers()),
        ("has-network", 10, static _ => Platform.Http = new Watched()),
        ("signs-in", 8, static dice => SignIn(dice.Next(2) == 0)),
        ("signs-out", 4, SignOut),
        ("erases", 1, static _ => Leave(ProgressResetter.ResetProgress)),
    ];

    private static bool leaves;
    private static int stillFor;
    private static string Has => PlayerHas.Now.Code;
    private static bool IsAsked => PlayerProgressService.Get()!.HasConflictedLocalProgress();

    private sealed class NoAnswers : IHttp
    {
        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => TimerService.m_Instance.DelayedCall_SecsRealTime((float)timeoutSeconds, () =>
                answer(new(0, [], new Dictionary<string, string>(), "no network")));
    }

    /// <summary>Once the server has emptied its copy, nothing of the old one may follow.</summary>
    private sealed class Watched : IHttp
    {
        private static bool erased;
        private readonly HttpService http = new();

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer)
        {
            bool isProgress = new Uri(address).AbsolutePath == "/progress";
            bool isSent = isProgress && method == "PUT";
            if (erased && isSent) Say("fault: sent after it was erased");
            http.Send(method, address, body, headers, timeoutSeconds, a =>
            {
                // Nobody writes over a copy that he has not read: each one is told, whoever was killed over the answer.
                if (isSent && a.Status == 200 && Json.Parse(Encoding.UTF8.GetString(body!)) is { } sent)
                    Say($"wrote {HasOf(sent["mark"])} {HasOf(sent["seen"])}");
                else if (isProgress && a.Status is 200 or 409) Say($"online {HasOf(Json.Parse(a.Text)!["mark"])}");
                answer(a);
                if (!isProgress || method != "DELETE" || a.Status != 200) return;
                erased = true;
                Say("erased");
            });
        }
    }

    /// <summary>It is in the mark, after the part that makes the mark unique; an emptied copy has none.</summary>
    private static string HasOf(Json mark) => mark.AsText is { Length: 64 } m ? m[32..] : "";
    private static int GoalsOf(string has) =>
        has.Length > 0 ? int.Parse(has.AsSpan(0, 8), NumberStyles.HexNumber, CultureInfo.InvariantCulture) : 0;

    private static void Score(int goals)
    {
        Globals.gameMode = Modes.All[0].Id;
        for (int i = 0; i < goals; i++) StatsService.Get()!.KickResult(new(true, GoalRegion.Left, Struck: true));
        Globals.gameMode = GameMode.None;
        var (document, held) = (PlayerProgressService.GetProgressJson(), Has);
        // Another document may have taken its place before it was on the disk.
        if (!leaves) PlayerProgressService.OnceSaved(() =>
        {
            if (!leaves && !IsAsked && document == PlayerProgressService.GetProgressJson()) Say("safe " + held);
        });
    }

    private static bool SignIn(bool facebook) => facebook ? FacebookService.Get()!.Login() : GoogleService.Get()!.Login();

    /// <summary>Only the last account takes the progress along.</summary>
    private static void SignOut(Random dice)
    {
        if (IsUnderWay) return;
        bool facebook = FacebookService.IsLoggedIn() && (!GoogleService.Get()!.IsLoggedIn() || dice.Next(2) == 0);
        Func<bool> logout = facebook ? FacebookService.Get()!.Logout : GoogleService.Get()!.Logout;
        if (PlayerProgressService.IsLoggedInToMultipleSocialNWs()) Say($"step leaves-one {logout()}");
        else Leave(() => logout());
    }

    /// <summary>From here on the player has agreed to lose what is here.</summary>
    private static void Leave(Action how)
    {
        (leaves, stillFor) = (true, 0);
        Say("leaves");
        how();
    }

    [Bench("synckept", "plays on one of the computers until it is killed, for 'sync'")]
    private static void Play(string[] args)
    {
        Host.Start(new HostSetup
        {
            DataFolder = args[0], SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc),
            Rooms = [.. new[] { "Engine", "Framework", "Game", "Art", "Bench" }.Select(Assembly.Load)],
        });
        LocalPlayer.Connect(File.ReadAllText(args[1]), "Sam");
        Platform.Http = new Watched();
        bool ends = false;
        Platform.Exit = () => ends = true;
        FrameworkServices.Start(GameServices.All);
        for (int frames = 0; !PlayerProgressService.IsInitialized(); frames++)
        {
            if (frames == 3600)
            {
                Say("stuck at the start");
                return;
            }
            Host.Frame();
        }
        AnalyticsService.SetFirstLaunchFlag();
        Say($"back {Has} {IsAsked}");
        UISettings.LoadAndShow(null);
        Frames(60);
        if (args.Length > 3)
        {
            Settle();
            return;
        }
        var dice = new Random(KickBench.Number(args, 2, 0));
        while (!ends)
        {
            int roll = dice.Next(Deeds.Sum(static d => d.Often));
            var (what, _, deed) = Deeds.First(d => (roll -= d.Often) < 0);
            deed(dice);
            Say("step " + what);
            Frames(dice.Next(1, 40));
            Answer(dice);
        }
        Host.Stop();
    }

    private static void Settle()
    {
        var calm = new Random(1);
        for (int i = 0; i < 4; i++)
        {
            while (!PlayerProgressService.IsLoggedInToMultipleSocialNWs() || IsAsked || DialogService.Get().IsDialogActive())
            {
                Answer(calm);
                if (!PlayerProgressService.IsLoggedInToMultipleSocialNWs()) SignIn(GoogleService.Get()!.IsLoggedIn());
                Frames(60);
            }
            PlayerProgressService.Get()!.CloudSync("bench", false);
            Frames(60);
        }
        Say($"end {Util.GetTotalStat1()} goals, {CommodityService.GetHCBalance()} diamonds, {CommodityService.GetSC1Balance()} coins");
        Host.Stop();
    }

    /// <summary>What only this computer has goes only with a question.</summary>
    private static void Frames(int frames)
    {
        for (; frames > 0; frames--)
        {
            var (document, had, asked) = (PlayerProgressService.GetProgressJson(), Has, IsAsked);
            Host.Frame();
            if (document != PlayerProgressService.GetProgressJson() && !leaves && !asked && !IsAsked) Say($"took {had} {Has}");
            // A sign-out is over, one way or the other, and the game has read what is left.
            stillFor = IsUnderWay ? 0 : stillFor + 1;
            leaves &= stillFor < 40;
        }
    }

    private static bool IsUnderWay => DialogService.Get().IsDialogActive() || GoogleService.Get()!.IsLogoutInProgress()
        || FacebookService.Get()!.IsLogoutInProgress()
        || PlayerProgressService.Get()!.bCloudSyncInProgress;

    private static void Answer(Random dice)
    {
        // A choice leads back to the menu, which is not here; behind no screen nobody is asked again.
        if (BaseScreen.GetTotalActiveScreens() == 0) UISettings.LoadAndShow(null);
        if (ChooseProgressScreen.IsActive() && !DialogService.Get().IsDialogActive())
        {
            Say("leaves");
            Say("step chooses");
            _ = PlayScript.Run(dice.Next(2) == 0 ? "press OnBtnSetPrev" : "press OnBtnSetNew");
            Frames(30);
        }
        if (!DialogService.Get().IsDialogActive()) return;
        if (PlayScript.Run(dice.Next(3) == 0 ? "press No" : "press Yes") is not null) _ = PlayScript.Run("press OK");
        Frames(30);
    }

    private static void Say(string what) => Console.WriteLine(what);
}
