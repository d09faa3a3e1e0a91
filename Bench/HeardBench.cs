using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// Listens to what the loudspeakers would get while kicks are played, and looks for each sound's first samples in it. So a sound that is
/// asked for too late, starts late, is too soft to be told from the crowd or is cut off is missed here as a player would miss it.
/// </summary>
public static class HeardBench
{
    /// <summary>So many samples are kept as one: 12 a millisecond tell sounds apart well enough.</summary>
    private const int Coarse = 4, SampleRate = Audio.SampleRate / Coarse, Frame = SampleRate / 60;
    /// <summary>How far from its picture a sound is looked for, and how much of its beginning.</summary>
    private const int Reach = 8 * Frame, Attack = SampleRate * 150 / 1000;
    /// <summary>How like the clip the mix must be at that place, 1 being the clip alone.</summary>
    private const double Clear = 0.2;
    /// <summary>The mixer bends what is louder, see <see cref="Audio.Mix"/>; from here on it is bent flat.</summary>
    private const float Bent = 0.8f, Flat = 0.99f;

    private const float Bulge = 0.5f;
    /// <summary>So many dB stiller than the kick the crowd is between the last steps.</summary>
    private const double Breath = 20;

    private sealed record Event(string What, int Picture, string Sound);

    private static readonly List<float> Mix = [];
    private static readonly List<Event> Events = [];
    private static float loudest;
    private static int bent;
    private static int Now => Mix.Count / Frame;

    [Bench("heard", "records the mix of kicks in all modes: chosen cells, touches and nets must be heard with their pictures, the "
        + "crowd is silent before the foot, and nothing may clip")]
    private static int Heard(string[] args)
    {
        int kicks = KickBench.Number(args, 0, 6), wrong = 0;
        KickBench.Start(4);
        Scenes.Load("SoundList");
        Audio.Mix(new float[2]);
        SoundArt.Begin().Wait();
        foreach (var mode in Modes.Playable)
        {
            KickBench.Enter(mode.Id, mode.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout05);
            Mix.Clear();
            Events.Clear();
            for (int kick = 0; kick < kicks; kick++) Play(kick, good: kick % 3 != 2);
            if (mode.IsRun) Record();
            wrong += Compare(mode.Name);
        }
        return wrong + KickBench.ExceptionCount > 0 ? 1 : 0;
    }

    /// <summary>The screen of a new record, with its claps.</summary>
    private static void Record()
    {
        Trial.Score(27);
        NewHighScoreScreen.LoadAsync();
        while (NewHighScoreScreen.instance is null) Step();
        NewHighScoreScreen.LoadAndShow(GameScreen.instance);
        for (int i = 0; i < 300; i++) Step();
        if (!NewHighScoreScreen.IsActive()) throw new InvalidOperationException("The record was not shown");
        KickBench.NextRun();
    }

    private static void Step()
    {
        Host.Frame();
        Span<float> stereo = stackalloc float[2 * Coarse * Frame];
        Audio.Mix(stereo);
        for (int i = 0; i < stereo.Length; i += 2 * Coarse) Mix.Add(Mean(stereo.Slice(i, 2 * Coarse)));
        foreach (float x in stereo) (loudest, bent) = (Math.Max(loudest, Math.Abs(x)), bent + (Math.Abs(x) > Bent ? 1 : 0));
    }

    /// <summary>Cells are pressed as a player does; then the outcome is forced, so that all are heard.</summary>
    private static void Play(int kick, bool good)
    {
        var controller = (GMContPenaltyBase)InPlay.Controller;
        var hud = controller.Hud;
        bool star = kick % 2 == 0;
        while (hud.CellShown < 0 || hud.CellShown == hud.GetIndxCellMaxChance() != star) Next();
        // Nobody is so quick as to press in the first frame of a cell.
        for (int i = 0; i < 3; i++) Step();
        Press(star ? "the star" : "another cell", () => star ? "CellSelGood" : hud.IsRewCellSelected() ? "CellSelReward" : "Error");
        bool goal = good == Globals.IsPlayerStriking();
        TimerService.Get()!.ExecuteOnNextUpdate(() => controller.ForceKick(kick * 4 % GoalCells.Count, goal));
        var lies = InPlay.Ball.Node.Position;
        while (Vector3.Distance(InPlay.Ball.Node.Position, lies) < 0.05f) Step();
        // The frame that was just stepped shows it.
        Events.Add(new("foot", Now - 1, "BallKick"));
        if (goal) UntilNetMoves();
        else UntilTurned();
        Events.Add(goal ? new("net", Now - 1, Globals.IsPlayerStriking() ? "BallHitNetCheer" : "BallHitNet")
            : new("hands", Now - 1, "KeeperSave"));
        if (good) Events.Add(new("point", Now - 1 + 6, "ScoreUp"));
        for (int i = 0; i < 90; i++) Step();

        void Next()
        {
            Step();
            if (Modes.Current!.IsRun && BaseScreen.GetTotalActiveScreens() > 1) KickBench.NextRun();
        }

        void Press(string what, Func<string> sound)
        {
            hud.OnTapToSelect();
            int pressed = Now;
            for (int i = 0; i < 20; i++) Step();
            Events.Add(new(what, pressed, sound()));
        }
    }

    /// <summary>The first picture in which the net bulges by a hand's breadth.</summary>
    private static void UntilNetMoves()
    {
        var net = Globals.inst.goal1!.Node.Need<ClothSolver>();
        var rest = net.Positions.ToArray();
        while (!rest.Zip(net.Positions).Any(static p => Vector4.Distance(p.First, p.Second) > Bulge)) Step();
    }

    /// <summary>Whoever met the ball took its way to the goal from it; a bounce does not.</summary>
    private static void UntilTurned()
    {
        float way = 0;
        for (float was = InPlay.Ball.Node.Position.Z, now; ; was = now)
        {
            Step();
            now = InPlay.Ball.Node.Position.Z;
            if (was - now < 0.75f * way) return;
            way = was - now;
        }
    }

    private static int Compare(string mode)
    {
        int wrong = 0;
        foreach (var group in Events.GroupBy(static e => e.What))
        {
            var off = group.Select(static e => Find(e)).ToArray();
            int late = off.Count(static o => o is not { } ms || Math.Abs(ms) > 1000 / 60.0 + 0.5);
            wrong += late;
            var each = off.Select(static o => o is { } ms ? $"{ms,6:0.0}" : "  none");
            Console.WriteLine($"{mode,-24}{group.Key,-14}{string.Join(" ", each)} ms");
        }
        var breath = Events.Where(static e => e.What == "foot")
            .Select(static e => Level(e.Picture, 6) - Level(e.Picture - 32, 7)).ToArray();
        wrong += breath.Count(static b => b < Breath);
        Console.WriteLine($"{mode,-24}{"breath",-14}{string.Join(" ", breath.Select(static b => $"{b,6:0.0}"))} dB");
        Console.WriteLine($"{mode,-24}loudest {loudest:0.000}, {bent} samples above {Bent}");
        if (loudest > Flat) wrong++;
        (loudest, bent) = (0, 0);
        return wrong;
    }

    /// <summary>The mean level of some frames in dB.</summary>
    private static double Level(int frame, int frames)
    {
        double sum = 1e-9;
        foreach (float x in CollectionsMarshal.AsSpan(Mix).Slice(frame * Frame, frames * Frame)) sum += x * x;
        return 10 * Math.Log10(sum / frames / Frame);
    }

    private static float Mean(ReadOnlySpan<float> samples)
    {
        float sum = 0;
        foreach (float x in samples) sum += x;
        return sum / samples.Length;
    }

    /// <summary>The beginning of a clip at the pace of the recording.</summary>
    private static float[] Coarsened(AudioClip clip)
    {
        double pace = (double)clip.SampleRate / SampleRate;
        var sound = new float[(int)Math.Min(Attack, clip.Samples!.Length / clip.Channels / pace - 1)];
        for (int i = 0; i < sound.Length; i++)
            for (int part = 0; part < Coarse; part++)
                for (int c = 0; c < clip.Channels; c++)
                    sound[i] += clip.Samples[(int)((i + (double)part / Coarse) * pace) * clip.Channels + c] / 32768f;
        return sound;
    }

    /// <summary>What changes from sample to sample: so the rumble of the crowd hides less.</summary>
    private static float[] Edges(ReadOnlySpan<float> sound, float before)
    {
        var edges = new float[sound.Length];
        for (int i = 0; i < edges.Length; before = sound[i++]) edges[i] = sound[i] - before;
        return edges;
    }

    /// <summary>Milliseconds from the picture to the first sample of its sound; null when no variation of it can be recognised.</summary>
    private static double? Find(Event e)
    {
        double best = Clear;
        int? at = null;
        int from = Math.Max(0, e.Picture * Frame - Reach), lags = 2 * Reach;
        var near = CollectionsMarshal.AsSpan(Mix).Slice(from, Math.Min(lags + Attack, Mix.Count - from));
        var heard = Edges(near, from > 0 ? Mix[from - 1] : 0);
        foreach (var clip in Resources.Load<AudioClip[]>("sound/" + e.Sound)!)
        {
            var sound = Edges(Coarsened(clip), 0);
            int length = sound.Length;
            double own = sound.Sum(static x => (double)x * x);
            for (int lag = 0; lag < heard.Length - length; lag++)
            {
                double both = 0, all = 1e-9;
                for (int i = 0; i < length; i++)
                {
                    both += heard[lag + i] * sound[i];
                    all += heard[lag + i] * heard[lag + i];
                }
                if (both / Math.Sqrt(own * all) is var like && like > best) (best, at) = (like, from + lag);
            }
        }
        return at is { } found ? 1000.0 * (found - e.Picture * Frame) / SampleRate : null;
    }
}
