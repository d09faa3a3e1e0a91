/*
 * Checks that screens open at once, ignore the second half of a double press, and come to rest,
 * and that a game starts and pays without delay. Open presses a button twice and watches frame by
 * frame which screens InSight reports; Strike sends the single press for mouse, keyboard or pad.
 * The tests push raw input events and step the host themselves, because the exact frame in which
 * something happens is what they are about. Start has to come before Open, which expects just one
 * screen in sight.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

/// <summary>Nobody waits for a menu, and nothing moves that need not.</summary>
public class MovesTests
{
    private static void Start()
    {
        TextTools.Atlas = new Atlas();
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
    }

    /// <summary>
    /// The GameScreen is left out, so in a menu the list has one entry, and Single in Open fails as
    /// soon as two screens overlap.
    /// </summary>
    private static BaseScreen[] InSight() =>
        [.. Scenes.Loaded.SelectMany(static s => s.Roots).SelectMany(static r => r.GetAllBelow<BaseScreen>())
        .Where(static s => s is not GameScreen)];

    private static void Strike(Button b, Key key)
    {
        // A key goes to whatever has the focus, so a press without it would test another button.
        // The mouse is led by its place alone.
        if (key != Key.MouseLeft) Assert.True(b.HasFocus, b.Node.Path);
        foreach (var kind in (InputKind[])[InputKind.Down, InputKind.Up])
        {
            Input.Push(new InputEvent(kind, key, Screen.ToPixels(b.Center), Time.RealTime));
            Host.Frame();
        }
    }

    /// <summary>Twice in a row, as an eager hand does. Gives the screen that the first press has opened.</summary>
    private static BaseScreen Open(string button, Key key)
    {
        var old = InSight().Single();
        var b = old.Node.GetAllBelow<Button>().First(b => b.Node.Name == button);
        // The device shows itself first; what keys have to reach has the focus then.
        if (key == Key.MouseLeft) Mouse(InputKind.Move, b.Center.X, b.Center.Y);
        else Press(key == Key.PadA ? Key.PadLeft : Key.Left);
        // The key that showed the device may have moved the focus, so it is put back on the
        // button.
        b.TakeFocus();
        Host.Frame();
        Strike(b, key);
        int frames = 0;
        // Waits while the old screen is the only one in sight. The seventh frame fails, since six
        // frames are 0.1 s.
        for (; InSight() is [var same] && same == old; Host.Frame()) Assert.True(++frames <= 6, $"{button} takes longer than 0.1 s");
        var now = InSight().Single();
        // From its first picture on each of its buttons can be pressed. What is scrolled out of view is not there yet.
        var deaf = now.Node.GetAllBelow<Button>()
            .Where(static b => b is { Interactable: true } && b.Node.GetAbove<DragPanel>() is null
            && UICamera.ButtonAt(b.Center)?.Node.Path != b.Node.Path);
        Assert.Equal([], deaf.Select(static b => b.Node.Path));
        // The second press follows at once: the mouse hits the place of the old button, a key hits
        // whatever has the focus on the new screen.
        if (key == Key.MouseLeft) Strike(b, key);
        else Press(key);
        // A second press that got through would change the screen within these 20 frames. Names
        // are compared so that a failure tells which screen came.
        for (int i = 0; i < 20; i++, Host.Frame()) Assert.Equal([now.screenName], InSight().Select(static s => s.screenName));
        return now;
    }

    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    public void A_screen_is_there_at_once_takes_every_press_and_no_second_half_of_a_double_one(Key key) => Fresh.Run(() =>
    {
        Start();
        Assert.IsAssignableFrom<GMMenu>(Open("Strike Turbo", key));
        Assert.IsType<MenuScreen>(Open("Back", key));
        Assert.IsType<UISettings>(Open("Settings", key));
        Assert.IsType<MenuScreen>(Open("Back", key));
        Assert.IsType<UISettings>(Open("Settings", key));
    });

    /// <summary>Whatever the first press has opened, uncovered or closed.</summary>
    [Theory]
    [InlineData(Key.MouseLeft, 2)]
    [InlineData(Key.MouseLeft, 8)]
    [InlineData(Key.Enter, 6)]
    public void The_second_half_of_a_double_press_reaches_no_other_button(Key key, int between) => Fresh.Run(() =>
    {
        Start();
        // Visits the menus once, so that all three screens exist when the loop below looks for
        // them.
        Fresh.Play("press Strike Turbo\nwait 0.5\npress Back\nwait 0.5\npress Settings\nwait 0.5");
        var faults = new List<string>();
        int pressed = 0;
        foreach (var screen in (BaseScreen[])[MenuScreen.instance!, Scenes.FindComponent<GMMenu>(includeInactive: true)!,
            UISettings.instance!])
            foreach (var b in screen.Node.GetAllBelow<Button>(includeInactive: true).Where(static b => !b.SkipFocus))
            {
                // Each button begins from the same state, whatever the one before has opened.
                BaseScreen.HideAllActiveScreens();
                DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
                screen.Show();
                Fresh.Steps(30);
                // Buttons that are switched off, hidden or covered at their centre cannot be
                // pressed by a player and are passed over.
                if (b is not { Interactable: true, Node.ActiveInTree: true } || UICamera.ButtonAt(b.Center) != b) continue;
                Press(Key.Left);
                if (key == Key.MouseLeft) Mouse(InputKind.Move, b.Center.X, b.Center.Y);
                b.TakeFocus();
                Host.Frame();
                // Taken before the first press, because the button may be gone or moved when the
                // second one lands on the same spot.
                var place = Screen.ToPixels(b.Center);
                for (int i = 0; i < 2; i++)
                {
                    foreach (var kind in (InputKind[])[InputKind.Down, InputKind.Up])
                        Input.Push(new InputEvent(kind, key, place, Time.RealTime));
                    Fresh.Steps(between);
                }
                pressed++;
                // If the second press had reached another button, that one would now be the last
                // clicked.
                if (DuridaRuvir.Button.LastClicked != b.Node) faults.Add($"{b.Node.Path}: {DuridaRuvir.Button.LastClicked?.Path}");
                Fresh.Steps(30);
            }
        Fresh.TakeErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        // Guards against a test that passes because nearly every button was skipped.
        Assert.InRange(pressed, 15, 60);
    });

    [Fact]
    public void A_menu_stands_still_five_seconds_after_it_came() => Fresh.Run(static () =>
    {
        Start();
        // The first step does nothing and so tests the menu as it came up.
        foreach (var step in (string[])["wait 0", "press Strike Turbo", "press Back", "press Settings"])
        {
            Fresh.Play(step + "\nwait 5");
            // A copy is needed, since the painter fills its list again in later frames. One vertex
            // that differs in 100 frames is enough to fail.
            var before = UIPainter.Shared.Vertices.ToArray();
            for (int i = 0; i < 100; i++)
            {
                Host.Frame();
                Assert.True(UIPainter.Shared.Vertices.SequenceEqual(before), $"Something moves after '{step}'");
            }
        }
    });

    private static int Ring => ((GMContPenaltyBase)InPlay.Controller).Hud.CellShown;

    [Fact]
    public void The_first_choice_comes_soon_after_play() => Fresh.Run(static () =>
    {
        Start();
        UserSettings.TimingHint = false;
        Fresh.Play("press Strike Turbo\nwait 0.5\npress Play");
        // The type is tested first, because the cast in Ring would throw while no penalty game is
        // running yet.
        Fresh.StepUntil(static () => Globals.currGMController is GMContPenaltyBase && Ring >= 0, 3.2);
    });

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0.6)]
    public void A_milestone_is_paid_before_it_flies_and_holds_nobody_up(bool pressed, double seconds) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.StepUntil(static () => Ring >= 0, 10);
        Trial.Score(24);
        Assert.Equal((5, 20), (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: true));
        Fresh.StepUntil(static () => CommodityService.GetSC1Balance() != 5, 20);
        // In the very frame in which the coins change, 60 coins and 5 diamonds must both be there,
        // before anything is shown.
        Assert.Equal((65, 25), (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
        if (pressed)
        {
            Fresh.Steps(30);
            Press(Key.Space);
        }
        // Either the milestone screen or the next ring will do: within 2 s by itself, within 0.6 s
        // after a press.
        Fresh.StepUntil(static () => MilestoneReachedScreen.IsActive() || Ring >= 0, seconds);
        Fresh.Steps(60);
        // The balance is the same 60 frames later, so the flying coins do not pay a second time.
        Assert.Equal((65, 25), (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
    });
}
