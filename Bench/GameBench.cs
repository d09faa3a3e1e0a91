/*
 * Runs one host through a fixed series of stages and has Meter print a row for each: no screen, a
 * dragged list, the resting menu, then kicks in each playable mode. The stages build on one
 * another, since the menu script needs the gallery gone and the kicks need the menu already left
 * through Play. A script that fails ends the run with its message and exit code 1, and the host is
 * stopped on either way out.
 */
using System.Reflection;

namespace DuridaRuvir;

/// <summary>The game itself, without a window.</summary>
internal static class GameBench
{
    [Bench("game", "bytes, calls and frames a second of a menu, a list that scrolls and kicks, beside a world without screens")]
    private static int Run()
    {
        var folder = Scratch.Folder();
        Host.Start(new HostSetup
        {
            DataFolder = folder, Seed = 7, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc),
            Rooms = [.. new[] { "Engine", "Framework", "Game", "Art", "Bench" }.Select(Assembly.Load)],
        });
        try
        {
            Meter.Head();
            Meter.Row("no screen");
            var list = Scenes.Load("Gallery")!;
            // The pointer stays held and swings between y 520 and 600; one swing takes 2π / 0.05,
            // about 126 frames.
            Meter.Row("a list that scrolls", each: static i => Drag(new Vector2(592, 560 + 40 * MathF.Sin(i * 0.05f)), down: true));
            // Lets go of the button, which would otherwise still be down when the menu comes.
            Drag(default, down: false);
            Scenes.Unload(list);
            Scenes.Load("Empty");
            // A script returns null when it got through, otherwise the text of what went wrong.
            if (PlayScript.Run("until Play\nwait 3") is { } missing) return Say(missing);
            Meter.Row("the menu at rest");
            if (PlayScript.Run("press Play\nwait 8") is { } closed) return Say(closed);
            PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            foreach (var mode in Modes.Playable) Kicks(mode);
            return 0;
        }
        finally { Host.Stop(); }
    }

    private static void Kicks(Mode mode)
    {
        KickBench.Enter(mode.Id, mode.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout11);
        // Real displays do not wait for the disk.
        Scenes.WaitForWorkers = false;
        var robot = new Robot(0.03);
        // The first kicks are still new to the compiler.
        Meter.Row(mode.Name, frames: 6000, warmFrames: 3000, counts: Plays, each: _ =>
        {
            // Energy is filled up before it runs out, so a long measurement does not end at an
            // empty balance.
            if (EnergyService.Get()!.GetBalance() < 5) EnergyService.Get()!.AddEnergy(100, "Bench");
            // The robot plays only while the match is the sole screen; otherwise the frame goes to
            // getting back into play, by a new ladder match, a new run or the next milestone.
            if (Plays()) robot.Play(((GMContPenaltyBase)InPlay.Controller).Hud);
            else if (!mode.IsRun) LadderBench.Begin();
            else if (KickBench.Run.IsGameOver || NewHighScoreScreen.IsActive()) KickBench.NextRun();
            else KickBench.PlayOn();
        });
    }

    /// <summary>A match without another screen over it.</summary>
    private static bool Plays() => BaseScreen.GetTotalActiveScreens() == 1 && BaseScreen.IsScreenActive(GameScreen.instance!);

    private static int Say(string failure)
    {
        Console.WriteLine(failure);
        return 1;
    }

    /// <summary>
    /// Moves the pointer at each call, but sends a press or release only when the button's state
    /// differs from the wanted one. Repeated calls with down set are thus one long drag.
    /// </summary>
    private static void Drag(Vector2 place, bool down)
    {
        Input.Push(new InputEvent(InputKind.Move, Key.None, place, Time.RealTime));
        if (down != Input.IsDown(Key.MouseLeft))
            Input.Push(new InputEvent(down ? InputKind.Down : InputKind.Up, Key.MouseLeft, place, Time.RealTime));
    }
}
