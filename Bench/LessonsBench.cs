/*
 * Random input is thrown at the first lessons, one simulated newcomer after another in the same
 * running host. Restart gives each a fresh progress, then Act and Frames alternate while Run
 * watches how long a lesson stays open without a button that leads on. Afterwards the lesson is
 * skipped, the menu is opened again, and the flow of time and the reach of its buttons are
 * checked. Faults are gathered in one list, and any of them makes the bench fail.
 */
namespace DuridaRuvir;

/// <summary>Newcomers who do anything but what the first lessons ask: none may get stuck.</summary>
public static class LessonsBench
{
    /// <summary>
    /// Both are seconds of Time.RealTime: how long a newcomer plays, and how long a lesson may
    /// offer no way on before it is a fault.
    /// </summary>
    private const double SecsEach = 40, LongestWait = 10;

    private static readonly Key[] Keys =
        [Key.Enter, Key.Space, Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down, Key.Tab, Key.PadA, Key.PadDown];
    private static readonly (int, int)[] Sizes = [(1280, 720), (1024, 640), (3840, 2160), (1000, 1400)];

    [Bench("lessons", "so many newcomers press, resize, look away and quit at random during the first lessons (200)")]
    private static int Run(string[] args)
    {
        int players = KickBench.Number(args, 0, 200), learnt = 0, cut = 0;
        // The fixed seed makes the presses repeat from run to run, so a fault can be met again
        // under the same player number.
        var dice = new Random(1);
        var faults = new List<string>();
        TutorialService.bKnowsAll = false;
        KickBench.StartHost(1);
        Scenes.Load("Splash");
        // The script gives null when it got through, else a text that becomes the first fault.
        if (PlayScript.Run("until Settings\nwait 1") is { } missing) faults.Add(missing);
        double longest = 0;
        for (int i = 0; i < players; i++)
        {
            Restart(
                """{"Commodities":{"Diamonds":20,"Lives":5},"ProgressIndices":{"XP":1},"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }""");
            // This is the last moment at which the player was not held up; the wait is measured
            // from here.
            double since = Time.RealTime;
            for (double end = Time.RealTime + SecsEach; Time.RealTime < end;)
            {
                // After an absence or a restart the clock may have leapt by more than the longest
                // wait, so the measure begins anew.
                if (Act(dice, ref cut)) since = Time.RealTime;
                Frames(dice.Next(2, 40));
                if (!UITutorial.IsOpen() || HasWayOn()) since = Time.RealTime;
                longest = Math.Max(longest, Time.RealTime - since);
                // A wait of exactly 10 s still passes. A longer one is noted once, and the break
                // goes on to the checks after play.
                if (Time.RealTime - since <= LongestWait) continue;
                faults.Add($"player {i}: {TutorialService.GetCurrTutorialMsgName()} without a way on");
                break;
            }
            if (TutorialService.IsTutorialCompleted("ActionPhase_Upgrade")) learnt++;
            // Afterwards time runs, and the menu answers.
            if (UITutorial.HasMessage) TutorialService.Get()!.SkipTutorial();
            // Null keeps the progress the newcomer has reached, so the menu is tested in that
            // state.
            Restart(null);
            if (Time.TimeScale != 1) faults.Add($"player {i}: time runs at {Time.TimeScale.ToString(CultureInfo.InvariantCulture)}");
            // Only a button that claims to be usable is checked, and it fails when no button at
            // all is found at its centre.
            foreach (var b in MenuScreen.instance!.Node.GetAllBelow<Button>())
                if (b.Interactable && UICamera.ButtonAt(b.Center) is null) faults.Add($"player {i}: {b.Node.Name} does not answer");
        }
        foreach (var f in faults.Take(20)) Console.WriteLine(f);
        Console.WriteLine($"{players} newcomers, {learnt} through with the upgrade lesson, {cut} restarts, longest without a way on "
            + $"{longest:0.0} s, {faults.Count} faults");
        return faults.Count > 0 ? 1 : 0;
    }

    private static void Frames(int n)
    {
        for (int i = 0; i < n; i++) Host.Frame();
    }

    /// <summary>As after a start of the game, with that progress or the one there is.</summary>
    private static void Restart(string? progress)
    {
        // A match that is just being opened comes first.
        for (int i = 0; i < 60 && (LoadingAPScreen.IsActive() || UtilExt.bActivityIndicatorActive); i++) Frames(10);
        // An open question is answered with No, and the coach is heard out.
        for (int i = 0; i < 10 && DialogService.Get().IsDialogActive(); i++)
        {
            // The first button in the order of the canvases is clicked, whatever its place in this
            // list of names.
            UICamera.Active.ToList().SelectMany(static c => c.Node.GetAllBelow<Button>())
                .FirstOrDefault(static b => b.Node.Name is "msgNo" or "msgOK" or "msgCancel" or "GoOn")?.Click();
            Frames(30);
        }
        // One who strayed into a match leaves it as players do.
        if (Globals.gameMode != GameMode.None) InPlay.Hud.OnGoToMenuFromPauseScreen();
        // Progress is replaced only after the match has been left, and before the menu is built
        // from it.
        if (progress is not null) PlayerProgressService.Get()!.ProgressFromString(progress);
        BaseScreen.CloseAllScreens();
        Frames(30);
        MenuScreen.s_Show(null);
        Frames(60);
    }

    /// <summary>True when the player was away meanwhile.</summary>
    private static bool Act(Random dice, ref int cut)
    {
        // After wiping everything, the program has to be started again.
        if (UISettings.instance?.Node.FindDeep("Reset App")?.Get<Button>() is { } wipe) wipe.Interactable = false;
        // Of 40 faces one resizes, one looks away, 17 or 18 press a key and 20 use the mouse. Face
        // 2 restarts in one of four cases; otherwise its guard fails and it falls to the key
        // presses.
        switch (dice.Next(40))
        {
            // Width and height are drawn apart, so mixed shapes such as 3840 by 720 occur too.
            case 0: Screen.SetSize(Sizes[dice.Next(4)].Item1, Sizes[dice.Next(4)].Item2); break;
            case 1:
                World.SetFocus(false);
                Time.Pass(dice.Next(90));
                World.SetFocus(true);
                return true;
            case 2 when dice.Next(4) == 0:
                // Killed: what was saved last is there again.
                cut++;
                // Saving has to come before the restart, which reads the progress back as text.
                PlayerProgressService.SaveNow();
                Restart(PlayerProgressService.GetProgressJson()!.ToString());
                return true;
            case < 20: Tap(Keys[dice.Next(Keys.Length)]); break;
            default:
                // Only buttons that would really receive a click at their centre are aimed at.
                // "Play" and "Field" are left out here, though a random spot may still hit them.
                var buttons = UICamera.Active.ToList().SelectMany(static c => c.Node.GetAllBelow<Button>())
                    .Where(static b => UICamera.ButtonAt(b.Center) == b && b.Node.Name is not ("Play" or "Field")).ToList();
                // Three times in four a button is the target, if there is one; else any point from
                // -640 to 639 across and -360 to 359 up.
                var place = buttons.Count > 0 && dice.Next(4) > 0 ? buttons[dice.Next(buttons.Count)].Center
                    : new Vector2(dice.Next(-640, 640), dice.Next(-360, 360));
                Input.Push(new InputEvent(InputKind.Move, Key.None, Screen.ToPixels(place), Time.RealTime));
                Tap(Key.MouseLeft, place);
                break;
        }
        return false;
    }

    /// <summary>
    /// Press and release get a frame each, so that the game sees the key held for one frame. Keys
    /// leave the place at its default of zero.
    /// </summary>
    private static void Tap(Key key, Vector2 place = default)
    {
        Input.Push(new InputEvent(InputKind.Down, key, Screen.ToPixels(place), Time.RealTime));
        Host.Frame();
        Input.Push(new InputEvent(InputKind.Up, key, Screen.ToPixels(place), Time.RealTime));
        Host.Frame();
    }

    /// <summary>Something in reach leads on: the target, or Next.</summary>
    private static bool HasWayOn() =>
        UICamera.Active.ToList().Exists(static c => c.Enabled && c.Visible && c.Node.GetAllBelow<Button>().Exists(static b =>
        (b.Node.Name == "Next" || UITutorial.IsTarget(b.Node)) && b.Interactable && UICamera.ButtonAt(b.Center) == b));
}
