namespace DuridaRuvir;

/// <summary>
/// Players who start the game for the first time, one in each mode: from the menu through whole runs and matches, their screens and back.
/// Which frames of play take memory? What is new to them is new to the program too, so each has a program of his own.
/// </summary>
public static class MemoryBench
{
    /// <summary>Payouts, new speeds and outfits: up to 0.7 by a dozen different dice.</summary>
    private const double MostInAThousand = 0.75;
    /// <summary>Frames more while a player is new: his first goal, reward, outfit and page each take memory once.</summary>
    private const int MostFirsts = 10;
    private const int NewFor = 20_000;
    private const float Pause = 0.5f;

    /// <summary>What leads on from any screen, the first that is there.</summary>
    private static readonly string[] WaysOn =
    [
        "msgYes", "3 kicks", "Heads", "Kick first", "Keep first", "OnBtnCountry", "Show me", "Start", "Continue", "Play", "Back", "Close",
    ];
    private static readonly List<Button> Buttons = [];

    private static bool whistled;
    private static int played, wastefulPlayed, screens, wastefulScreens, runs;

    [Bench("memory", "newcomers play 20000 frames of each mode and as many again; more than 25 that take memory are too many, and then "
        + "more than 15; 'memory 60000 7' plays more, by other dice, 'memory 5000 1 1' drawn")]
    private static int Run(string[] args)
    {
        Console.WriteLine($"{"frames that take memory",-34}{"of 1000",9}{"frames",9}{"of screens between",20}{"runs",6}");
        bool fails = false;
        var players = Modes.Playable.Select(m => Child.Start(["memoryof", m.Name, .. args])).ToList();
        foreach (var player in players)
        {
            Console.Write(player.StandardOutput.ReadToEnd());
            player.WaitForExit();
            fails |= player.ExitCode != 0;
        }
        return fails ? 1 : 0;
    }

    [Bench("memoryof", "one newcomer, for 'memory'")]
    private static int One(string[] args)
    {
        var mode = Modes.Playable.Single(m => m.Name == args[0]);
        int frames = KickBench.Number(args, 1, 20_000);
        TutorialService.bKnowsAll = false;
        KickBench.StartHost(KickBench.Number(args, 2, 1));
        using var window = KickBench.Number(args, 3, 0) > 0 ? SavingFrames.Draw() : null;
        Host.WorkAhead(later: false);
        Host.WorkAhead(later: true);
        Scenes.Load("Splash");
        var robot = new Robot(0.06);
        bool fails = false;
        foreach (var when in (string[])["first", "later"])
        {
            played = wastefulPlayed = screens = wastefulScreens = runs = 0;
            if (!Play(mode, robot, frames))
            {
                Console.WriteLine($"{mode.Name} is stuck after {played} frames");
                PlayScript.Run("list");
                return 1;
            }
            double share = 1000.0 * wastefulPlayed / played;
            int firsts = when == "first" || frames < NewFor ? MostFirsts : 0;
            fails |= wastefulPlayed > played * MostInAThousand / 1000 + firsts;
            Console.WriteLine($"{mode.Name + ", " + when,-34}{share,9:0.00}{played,9}{$"{wastefulScreens} of {screens}",20}{runs,6}");
        }
        return fails ? 1 : 0;
    }

    /// <summary>False when nothing leads on.</summary>
    private static bool Play(Mode mode, Robot robot, int frames)
    {
        double since = Time.RealTime;
        while (played < frames && Time.RealTime - since < 60)
        {
            if (EnergyService.Get().OrNull()?.GetBalance() < 5) EnergyService.Get()!.AddEnergy(100, "Bench");
            Frame();
            if (Plays())
            {
                since = Time.RealTime;
                robot.Play(((GMContPenaltyBase)InPlay.Controller).Hud);
            }
            else if (Time.RealTime - since > Pause && WayOn(mode) is { } button) Press(button);
        }
        return played >= frames;
    }

    /// <summary>The match has the screen for itself.</summary>
    private static bool Plays() => Globals.gameMode != GameMode.None && BaseScreen.GetTotalActiveScreens() == 1
        && BaseScreen.IsScreenActive(GameScreen.instance!) && !UITutorial.IsOpen() && !DialogService.Get().IsDialogActive();

    private static void Frame()
    {
        bool match = Globals.gameMode != GameMode.None, plays = Plays();
        // A match is being built until its first whistle.
        whistled = match && (whistled || Globals.currGMController is GMContPenaltyBase { Hud.CellShown: >= 0 });
        long before = GC.GetAllocatedBytesForCurrentThread();
        Host.Frame();
        bool wasteful = GC.GetAllocatedBytesForCurrentThread() > before;
        if (!whistled) return;
        if (plays && Plays()) (played, wastefulPlayed) = (played + 1, wastefulPlayed + (wasteful ? 1 : 0));
        else (screens, wastefulScreens) = (screens + 1, wastefulScreens + (wasteful ? 1 : 0));
    }

    /// <summary>After every other run the player looks into the menu. What does not count yet is waited for.</summary>
    private static Button? WayOn(Mode mode)
    {
        Buttons.Clear();
        foreach (var canvas in UICamera.Active) canvas.Node.GetAllBelow(Buttons);
        Buttons.RemoveAll(static b => !b.ActiveAndEnabled || !b.Interactable || UICamera.ButtonAt(b.Center) != b);
        bool lost = SaveMeScreen.IsActive() && !DialogService.Get().IsDialogActive();
        var way = UITutorial.IsOpen() ? Buttons.Find(static b => b.Node.Name == "Next" || UITutorial.IsTarget(b.Node))
            : lost ? Named(runs % 2 == 0 ? "Restart" : "Quit run")
            : Named($"{mode.Title} {mode.Pace}") ?? WaysOn.Select(Named).FirstOrDefault(static b => b is not null);
        if (way is not { Waits: false }) return null;
        if (lost) runs++;
        return way;
    }

    private static Button? Named(string name) => Buttons.Find(b => b.Node.Name == name);

    private static void Press(Button button)
    {
        var place = Screen.ToPixels(button.Center);
        foreach (var kind in (InputKind[])[InputKind.Move, InputKind.Down, InputKind.Up])
        {
            Input.Push(new InputEvent(kind, kind == InputKind.Move ? Key.None : Key.MouseLeft, place, Time.RealTime));
            Frame();
        }
        for (double end = Time.RealTime + Pause; Time.RealTime < end;) Frame();
    }
}
