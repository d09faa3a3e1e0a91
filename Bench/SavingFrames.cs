using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>
/// Whether the player feels that the game saves: an hour of play, and the time of each frame. The frame in which a kick settles has much
/// to do anyway, so every second kick is saved a frame later: then both can be seen by themselves.
/// </summary>
public static class SavingFrames
{
    [Bench("saving", "an hour of play: frames that save beside the others; 'saving 60 100' on a disk that takes 100 ms more, 'saving "
        + "10 0 1' drawn")]
    private static int Run(string[] args)
    {
        int minutes = KickBench.Number(args, 0, 60), slow = KickBench.Number(args, 1, 0);
        KickBench.Start(1);
        using var window = KickBench.Number(args, 2, 0) > 0 ? Draw() : null;
        // Real displays do not wait for the disk either.
        Scenes.WaitForWorkers = false;
        KickBench.Enter(GameMode.VuvodidOzavudUrovo);
        var robot = new Robot(0.03);
        List<double> both = [], settling = [], saving = [], others = [];
        var service = PlayerProgressService.Get()!;
        int kicks = KickBench.Run.GetTotalStat2();
        bool owed = false;
        double warm = Time.GameTime + 120, end = warm + minutes * 60;
        while (Time.GameTime < end)
        {
            KickBench.PlayOn();
            int saves = service.Saves;
            bool late = kicks % 2 == 1;
            service.bSyncConflictDetected = late && !owed;
            long start = Stopwatch.GetTimestamp();
            Host.Frame();
            double ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (service.Saves != saves && slow > 0) Disk.Later(() => Thread.Sleep(slow));
            robot.Play(KickBench.Controller.hud);
            bool settled = KickBench.Run.GetTotalStat2() != kicks, saved = service.Saves != saves;
            owed = settled && !saved;
            if (Time.GameTime > warm) (settled ? saved ? both : settling : saved ? saving : others).Add(ms);
            if (!settled) continue;
            kicks = KickBench.Run.GetTotalStat2();
            if (KickBench.Run.IsGameOver && KickBench.Controller.CanShowSaveMe()) KickBench.NextRun();
        }
        Console.WriteLine($"{"",-22}{"frames",9}{"median ms",11}{"99 of 100",11}{"longest",9}");
        Row("settle and save", both);
        Row("settle only", settling);
        Row("save only", saving);
        Row("all others", others);
        return 0;
    }

    /// <summary>A small window, so that the processor alone can keep up.</summary>
    internal static GameWindow Draw(int width = 480, int height = 270)
    {
        var letters = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var window = new GameWindow("Bench", width, height, offscreen: true);
        var device = new GlDevice(window.Find, letters);
        (TextTools.Atlas, Graphics.Device, World.Draw) = (letters, device, () =>
        {
            device.Draw();
            if (device.TakeFresh()) window.Swap();
        }
        );
        return window;
    }

    private static void Row(string name, List<double> ms)
    {
        if (ms.Count == 0) return;
        ms.Sort();
        Console.WriteLine($"{name,-22}{ms.Count,9}{ms[ms.Count / 2],11:0.000}{ms[ms.Count * 99 / 100],11:0.000}{ms[^1],9:0.0}");
    }
}
