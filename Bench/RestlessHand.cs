namespace DuridaRuvir;

/// <summary>
/// Presses whatever comes to hand, in bursts of three a second with pauses between, each with keys, pad or mouse. It plays runs, and
/// whatever it pays for must have been in plain sight for a second.
/// </summary>
public sealed class RestlessHand(int seed)
{
    private static readonly Key[] Keyboard = [Key.Enter, Key.Space, Key.Space, Key.Left, Key.Right, Key.Up, Key.Down, Key.Tab],
        Pad = [Key.PadA, Key.PadA, Key.PadLeft, Key.PadRight, Key.PadDown];

    private readonly Random dice = new(seed);
    private readonly Dictionary<Button, (string Words, double Since)> shown = [];
    private readonly List<Button> buttons = [];
    private Key held = Key.None;
    private Vector2 place;
    private int left, device;
    private double next, filled;

    public int Payments { get; private set; }
    /// <summary>What was paid for too early, a line each.</summary>
    public List<string> Unseen { get; } = [];

    /// <summary>A frame of the game, with this hand at the controls.</summary>
    public void Frame()
    {
        Press();
        int coins = CommodityService.GetSC1Balance(), diamonds = CommodityService.GetHCBalance();
        Button.LastClicked = null;
        Host.Frame();
        if (CommodityService.GetSC1Balance() < coins || CommodityService.GetHCBalance() < diamonds) Paid();
        Look();
    }

    private void Press()
    {
        double now = Time.RealTime;
        if (held != Key.None)
        {
            Push(InputKind.Up, held);
            held = Key.None;
        }
        if (now < next) return;
        next = now + 1 / 3.0;
        if (left-- > 0)
        {
            held = device == 0 ? Key.MouseLeft : device == 1 ? Keyboard[dice.Next(Keyboard.Length)] : Pad[dice.Next(Pad.Length)];
            // Half of the clicks fall where the last one did.
            if (device == 0 && dice.Next(2) == 0)
            {
                place = buttons.Count > 0 && dice.Next(3) > 0 ? buttons[dice.Next(buttons.Count)].Center
                    : new Vector2(dice.Next(-640, 640), dice.Next(-360, 360));
                Push(InputKind.Move, Key.None);
            }
            Push(InputKind.Down, held);
            return;
        }
        (left, device) = (dice.Next(1, 15), dice.Next(3));
        next = now + dice.NextDouble() * 3;
    }

    private void Push(InputKind kind, Key key) => Input.Push(new InputEvent(kind, key, Screen.ToPixels(place), Time.RealTime));

    /// <summary>Since when each button has been there to be pressed, with the words that it has now.</summary>
    private void Look()
    {
        buttons.Clear();
        if (BaseScreen.GetTotalActiveScreens() > 1 || !GameScreen.IsActive())
            foreach (var canvas in UICamera.Active) canvas.Node.GetAllBelow(buttons);
        buttons.RemoveAll(static b => !b.ActiveAndEnabled || UICamera.ButtonAt(b.Center) != b);
        foreach (var gone in shown.Keys.Except(buttons).ToArray()) shown.Remove(gone);
        foreach (var b in buttons)
        {
            var words = string.Join(' ', b.Node.GetAllBelow<Label>().Select(static l => l.Text));
            if (!shown.TryGetValue(b, out var before) || before.Words != words) shown[b] = (words, Time.RealTime);
        }
    }

    private void Paid()
    {
        Payments++;
        var pressed = Button.LastClicked?.Get<Button>();
        double secs = pressed is not null && shown.TryGetValue(pressed, out var seen) ? Time.RealTime - seen.Since : 0;
        if (secs < 0.98)
            Unseen.Add(string.Create(CultureInfo.InvariantCulture,
                $"{pressed?.Node.Path ?? "no button"} was paid for after {secs:0.00} s"));
    }

    /// <summary>Plays so many runs of the mode that is being played. Now and then the purse is empty.</summary>
    public void PlayRuns(int runs)
    {
        var mode = Globals.gameMode;
        var stats = StatsService.Get()!.GetGMHSStats(mode)!;
        Fill();
        for (int last = stats.GetTotalGames(), end = last + runs; last < end;)
        {
            Frame();
            if (Globals.gameMode != mode) Back(mode);
            // A long run gets new money too: somebody with neither coins nor stamina would sit there for ever.
            if (stats.GetTotalGames() == last && Time.RealTime < filled + 60) continue;
            last = stats.GetTotalGames();
            Fill();
        }
    }

    private static void Back(GameMode mode)
    {
        BaseScreen.CloseAllScreens();
        GameScreen.LoadAndShow(null);
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        Globals.SetGameMode(mode, SubGameMode.None);
        InPlay.Match.ResetWaitBeforeStartMatch();
    }

    private void Fill()
    {
        filled = Time.RealTime;
        CommodityService.DebitSC1(CommodityService.GetSC1Balance(), "Bench");
        CommodityService.DebitHC(CommodityService.GetHCBalance(), "Bench");
        if (dice.Next(3) > 0) CommodityService.CreditSC1(900, "Bench", true);
        if (dice.Next(3) > 0) CommodityService.CreditHC(300, "Bench");
        // Enough for most runs, so that both kinds of offer come.
        EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance(), "Bench");
        EnergyService.Get()!.AddEnergy(dice.Next(1, 20), "Bench");
    }

    [Bench("restless", "hands that press at random play 1000 runs and pay for nothing unseen; 'restless 100 3' plays fewer, in mode 3 "
        + "only")]
    private static int Run(string[] args)
    {
        int runs = KickBench.Number(args, 0, 1000), only = KickBench.Number(args, 1, 0), payments = 0, unseen = 0;
        GameMode[] modes = only == 0 ? KickBench.Modes : [(GameMode)only];
        KickBench.Start(1);
        foreach (var gm in modes)
        {
            KickBench.Enter(gm);
            var hand = new RestlessHand((int)gm);
            hand.PlayRuns(runs / modes.Length);
            payments += hand.Payments;
            unseen += hand.Unseen.Count;
            foreach (var line in hand.Unseen.Take(5)) Console.WriteLine($"{gm}: {line}");
        }
        Console.WriteLine($"{runs} runs, {payments} payments, {unseen} of them for something that was not on show for a second");
        return unseen == 0 ? 0 : 1;
    }
}
