namespace DuridaRuvir;

/// <summary>
/// A kick counts as it was seen, whatever is pressed and however the game ends. The player takes a cell that pays, and the outcome is
/// fixed; should the kick begin again, it has the opposite one. Score, purse and stamina must be those of a kick without a press. A start
/// after the window was closed is played by leaving the match and reading what the disk has.
/// </summary>
public sealed class CountedBench
{
    private const int Coins = 5, Buttons = 10;
    /// <summary>Of runs: with a head start on offer, and with an arrow.</summary>
    private static readonly int[] Scores = [9, 14];
    private const double Longest = 60;

    /// <param name="Own">Points of the player.</param>
    /// <param name="Theirs">Goals of the rival, in a shoot-out.</param>
    /// <param name="Kicks">That have counted.</param>
    private readonly record struct Tally(int Own, int Theirs, int Kicks, int Coins, int Diamonds, int Stamina)
    {
        public static Tally Now()
        {
            var (coins, diamonds, stamina) =
                (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance(), EnergyService.Get()!.GetBalance());
            return StatsService.Get()!.GetCurrMatchStats() is { } m
                ? new(m.Player.Goals, m.Rival.Goals, m.Player.goals.Count + m.Rival.goals.Count, coins, diamonds, stamina)
                : new(KickBench.Run.GetCurrStat1(), 0, KickBench.Run.GetCurrStat2(), coins, diamonds, stamina);
        }

        public Tally Since(Tally t) =>
            new(Own - t.Own, Theirs - t.Theirs, Kicks - t.Kicks, Coins - t.Coins, Diamonds - t.Diamonds, Stamina - t.Stamina);
    }

    private static GMContPenaltyBase Controller => (GMContPenaltyBase)InPlay.Controller;
    private static GMHUDPenaltyBase Hud => Controller.Hud;

    private readonly Mode mode;
    private readonly int score;
    private readonly bool strikes, good;
    private readonly Random dice = new(1);
    private readonly List<Button> buttons = [];
    private Key held;
    private Vector2 place;
    private Tally before;
    /// <summary>The cell was chosen once.</summary>
    private bool drawn;
    private double began;

    private CountedBench(Mode mode, int score, bool strikes, bool good) =>
        (this.mode, this.score, this.strikes, this.good) = (mode, score, strikes, good);

    private bool HasCounted => Tally.Now().Kicks > before.Kicks;
    private SubGameMode Cup => mode.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout11;

    // ---- hands

    /// <summary>All keys, the play field, and whatever buttons are there.</summary>
    private static readonly (string Name, Key Key, int Button)[] Presses =
    [
        .. Enum.GetValues<Key>().Where(static k => k != Key.None).Select(static k => (k.ToString(), k, -1)),
        .. Enumerable.Range(0, Buttons).Select(static i => ($"button {i}", Key.MouseLeft, i)),
    ];

    private static bool IsTap((string Name, Key Key, int Button) press) =>
        press.Button < 0 && (TapKeys.All.Contains(press.Key) || press.Key >= Key.MouseLeft);

    private void Frame()
    {
        Host.Frame();
        drawn |= Controller.IsDrawn;
        if (held != Key.None) Push(InputKind.Up, held);
        held = Key.None;
    }

    private void Push(InputKind kind, Key key) => Input.Push(new InputEvent(kind, key, Screen.ToPixels(place), Time.RealTime));

    private void Press((string Name, Key Key, int Button) press)
    {
        if (press.Key >= Key.MouseLeft)
        {
            place = new Vector2(0, 60);
            if (press.Button >= 0)
            {
                buttons.Clear();
                foreach (var canvas in UICamera.Active) canvas.Node.GetAllBelow(buttons);
                buttons.RemoveAll(static b => b.Node.Name == "Field" || !b.ActiveAndEnabled || UICamera.ButtonAt(b.Center) != b);
                if (press.Button >= buttons.Count) return;
                place = buttons[press.Button].Center;
            }
            Push(InputKind.Move, Key.None);
        }
        held = press.Key;
        Push(InputKind.Down, held);
    }

    /// <summary>The player's own hand: the cell that pays, and an arrow that is not at its end.</summary>
    private void Play()
    {
        bool well = drawn && !Controller.IsDrawn ? !good : good;
        if (!Controller.IsDrawn)
        {
            (Hud.rewCellShowProb, Hud.rewCellRewards) = (100, [(1, Coins)]);
            Controller.specialCellProb = Controller.otherCellProb = well ? 100_000 : 0;
            // By its chance the cell that pays is known.
            Hud.rewCellProb = Controller.otherCellProb - 1;
        }
        if (held != Key.None || BaseScreen.GetTotalActiveScreens() > 1) return;
        bool pays = Hud.CellShown >= 0 && (!Hud.rewCell.Node.ActiveSelf || Hud.GetCellGoalProb(Hud.CellShown) == Hud.rewCellProb);
        if (pays || Hud.ArrowSwings && Hud.GetChanceArrowPercent() > 50) Press(("", Key.Space, -1));
    }

    // ---- one kick

    /// <summary>Up to the first cell of the ring.</summary>
    private void Begin()
    {
        if (EnergyService.Get()!.GetBalance() < 50) EnergyService.Get()!.AddEnergy(100, "Bench");
        CommodityService.DebitSC1(CommodityService.GetSC1Balance(), "Bench");
        CommodityService.DebitHC(CommodityService.GetHCBalance(), "Bench");
        CommodityService.CreditHC(50, "Bench");
        if (mode.IsRun)
        {
            KickBench.NextRun();
            Trial.Score(score);
            InPlay.Match.StaminaAddedContinueMatch();
        }
        else LadderBench.Begin(strikes ? TossState.won_batting : TossState.lost_puttobowl);
        drawn = false;
        before = Tally.Now();
        began = Time.RealTime;
        while (Hud.CellShown < 0 || BaseScreen.GetTotalActiveScreens() > 1)
        {
            if (BaseScreen.GetTotalActiveScreens() > 1 && held == Key.None) Press(("", Key.Escape, -1));
            Play();
            Frame();
        }
        drawn = false;
    }

    /// <summary>Until the next choice, or the end of the run.</summary>
    private Tally End()
    {
        while (!HasCounted && Time.RealTime < began + Longest)
        {
            Close();
            Play();
            Frame();
        }
        bool over = mode.IsRun && KickBench.Run.IsGameOver;
        for (int i = 0; over ? i < 30 : Hud.CellShown < 0 && i < 1200; i++)
        {
            if (!over) Close();
            Frame();
        }
        return Tally.Now().Since(before);

        // Whatever was opened is closed again.
        void Close()
        {
            if (BaseScreen.GetTotalActiveScreens() > 1 && held == Key.None && Time.FrameCount % 30 == 0) Press(("", Key.Escape, -1));
        }
    }

    private string What => $"{mode.Name} {score}, {(strikes ? "a shot" : "a save")} that {(good ? "succeeds" : "fails")}";

    private void Measure(int everyFrames, List<string> faults, ref int presses, ref int closings)
    {
        Begin();
        var expected = End();
        if ((expected.Kicks, expected.Coins >= Coins) != (1, true)) faults.Add($"{What}: {expected} without a press");

        for (int i = 0; i < Presses.Length; i++)
        {
            // While the ring runs: once, and then the goal behind what has opened.
            Begin();
            for (int n = dice.Next(20); n > 0; n--) Frame();
            if (!IsTap(Presses[i]))
            {
                Press(Presses[i]);
                presses++;
                for (int n = 0; n < 20; n++) Frame();
                if (BaseScreen.GetTotalActiveScreens() > 1 || CSHMasterButton.IsOpen)
                {
                    Press(("", Key.MouseLeft, -1));
                    for (int n = 0; n < 5; n++) Frame();
                    if (drawn) faults.Add($"{What}: {Presses[i].Name}, and a click on the goal stopped the ring");
                }
                Compare(End(), $"{Presses[i].Name} while the ring ran");
            }

            // From the choice on something else in every frame.
            Begin();
            string last = "";
            for (int f = 0; !HasCounted && Time.RealTime < began + Longest; f++)
            {
                Play();
                var press = Presses[(f + i) % Presses.Length];
                if (BaseScreen.GetTotalActiveScreens() > 1)
                {
                    // Something leads out of the kick. Prices are heard only after a pause.
                    if (f % 100 == 0) Press(("", Key.MouseLeft, dice.Next(Buttons)));
                }
                else if (drawn && held == Key.None && !(IsTap(press) && Hud.ArrowSwings))
                {
                    Press(press);
                    presses++;
                    last = $"{press.Name}, {f} frames after the ring began";
                }
                Frame();
            }
            Compare(End(), last);
        }

        // Closed in every so many frames.
        for (int f = 0; ; f += everyFrames)
        {
            Begin();
            for (int n = 0; n < f && !HasCounted; n++)
            {
                Play();
                Frame();
            }
            if (HasCounted) break;
            bool chosen = drawn, seen = InPlay.Match.IsDeliveryResultPending();
            CloseAndStart();
            closings++;
            // Only a success that nobody has seen yet is played again.
            bool counts = chosen && !good || seen;
            var now = Tally.Now().Since(before) with { Stamina = 0 };
            var due = (counts ? expected : default) with { Coins = chosen ? Coins : 0, Diamonds = 0, Stamina = 0 };
            if (now != due) faults.Add($"{What}: closed {f} frames after the ring began, {now} instead of {due}");
        }

        void Compare(Tally now, string press)
        {
            if (now != expected) faults.Add($"{What}: {press}: {now} instead of {expected}");
        }
    }

    private void CloseAndStart()
    {
        World.SetFocus(false);
        string left = PlayerProgressService.GetProgressJson()!.ToString();
        BaseScreen.CloseAllScreens();
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        PlayerProgressService.Get()!.ProgressFromString(left);
        World.SetFocus(true);
        held = Key.None;
        KickBench.Enter(mode.Id, Cup);
    }

    [Bench("counted", "presses everything in every frame of a kick and closes the window in every twentieth: no kick is undone, nothing "
        + "paid twice; 'counted 1 3' closes in every frame, in mode 3 only")]
    private static int Run(string[] args)
    {
        int every = KickBench.Number(args, 0, 20), only = KickBench.Number(args, 1, 0), presses = 0, closings = 0;
        var faults = new List<string>();
        KickBench.Start(1);
        foreach (var mode in Modes.Playable.Where(m => only == 0 || m.Id == (GameMode)only))
        {
            KickBench.Enter(mode.Id, mode.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout11);
            // Long runs before open the head start.
            for (int i = 0; mode.IsRun && i < 3; i++)
            {
                Trial.Score(26);
                KickBench.NextRun();
            }
            foreach (var (score, strikes) in mode.IsRun ? Scores.Select(s => (s, mode.Side == Side.Strikes)) : [(0, true), (0, false)])
                foreach (bool good in (bool[])[true, false])
                    new CountedBench(mode, score, strikes, good).Measure(every, faults, ref presses, ref closings);
        }
        foreach (var f in faults.Take(40)) Console.WriteLine(f);
        Console.WriteLine($"{presses} presses, {closings} closed windows, {faults.Count} faults, {KickBench.ExceptionCount} exceptions");
        return faults.Count + KickBench.ExceptionCount > 0 ? 1 : 0;
    }
}
