namespace DuridaRuvir;

/// <summary>
/// Robots live with the game, each in its own way: they play until they are tired, dig, upgrade and go. Every visit has to begin well, and
/// there is always something to save for, to reach and to collect.
/// </summary>
public static partial class DaysBench
{
    /// <summary>Some ten minutes. A player who is tired sooner stops then.</summary>
    private const int MostKicksAVisit = 100;
    /// <summary>A free day is for playing.</summary>
    private const int LeastMinutesOnSaturday = 90;
    /// <summary>A player who comes three times a day and is no champion always has something to spend them on.</summary>
    private const int MostDiamondsLeft = 400;

    /// <param name="Error">How far from the right moment it presses, in seconds.</param>
    /// <param name="Hours">Between two visits.</param>
    /// <param name="Hurries">Spends diamonds on time as soon as there are enough.</param>
    /// <param name="Saves">Keeps diamonds for another coach, and takes the dearest upgrade first.</param>
    /// <param name="LongSaturdays">Plays until it is tired, once a week.</param>
    /// <param name="HearsTips">All that the coach has to say, every day.</param>
    private sealed record Habit(string Name, double Error, int Hours, bool Hurries = false, bool Saves = false,
        bool LongSaturdays = false, bool HearsTips = false)
    {
        /// <summary>The promises are made to those who come every day.</summary>
        public bool IsPromised => Hours <= 24 && !Hurries && !Saves;
    }

    private const double Weak = 0.08, Average = 0.03, Strong = 0.015;

    private static readonly Habit[] Habits =
    [
        new("weak", Weak, 24), new("average", Average, 24), new("strong", Strong, 24),
        new("weak, 3 a day", Weak, 8), new("average, 3 a day", Average, 8), new("strong, 3 a day", Strong, 8),
        new("hears every tip", Average, 8, HearsTips: true),
        new("once a week", Average, 168), new("spends at once", Average, 24, Hurries: true), new("saves", Average, 24, Saves: true),
        new("long on Saturdays", Average, 24, LongSaturdays: true),
    ];

    private static readonly List<string> Faults = [];
    private static readonly string[] Mines = ["GoldMine", "GemMine"];

    [Bench("days", "robots of three skills play, dig and upgrade for 14 days, once and three times a day; 'days 30 weak' only the weak "
        + "ones, for 30")]
    private static int Run(string[] args)
    {
        int days = KickBench.Number(args, 0, 14);
        var who = args.Length > 1 ? args[1] : "";
        KickBench.Start(1);
        KickBench.Enter(KickBench.Modes[0]);
        Console.WriteLine($"{"",-18}{"upgrades",9}{"coaches",9}{"2nd on day",12}{"level",7}{"coins",8}{"diamonds",10}"
            + $"{"won",8}{"dug",8}{"gems dug",10}{"hours between starts",22}");
        foreach (var h in Habits.Where(h => h.Name.Contains(who, StringComparison.Ordinal))) Live(h, days);
        foreach (var f in Faults.Take(20)) Console.WriteLine(f);
        if (Faults.Count > 20) Console.WriteLine($"... and {Faults.Count - 20} more");
        return Faults.Count > 0 ? 1 : 0;
    }

    private static Upgradable[] Tracks =>
        [.. UIUpgradesPanelUpgrades.TracksShown.Select(static key => UpgradesService.Get()!.GetUpradable(key)!)];

    /// <summary>One life so far.</summary>
    private sealed class Diary
    {
        public double LastStart = Time.RealTime, LongestWait;
        public int Done, SecondCoach, CoinsWon, CoinsDug, DiamondsDug, DiamondMineOn, DiamondsForCoins;
        public readonly Goals Goals = new();
    }

    private static void Live(Habit habit, int days)
    {
        PlayerProgressService.Get()!.ProgressFromString(
            """{"Commodities":{"Diamonds":20,"Lives":5},"ProgressIndices":{"XP":1} }""");
        KickBench.NextRun();
        var robot = new Robot(habit.Error);
        var life = new Diary();
        life.Goals.Begin();
        for (int hour = 0; hour < days * 24; hour += habit.Hours)
        {
            string when = $"{habit.Name}, day {hour / 24 + 1}";
            if (hour > 0 && habit.IsPromised && !BeginsWell(life)) Faults.Add(when + ": nothing waits for who comes");
            if (habit.HearsTips && hour % 24 == 0) HearTips();
            Dig(life);
            Spend(habit, life);
            bool isLong = habit.LongSaturdays && hour / 24 % 7 == 5;
            double begins = Time.RealTime;
            PlayKicks(robot, life, isLong ? int.MaxValue : MostKicksAVisit);
            if (life.DiamondMineOn == 0 && ServicesMediator.Get()!.IsGemMineUnlocked()) life.DiamondMineOn = hour / 24 + 1;
            int minutes = (int)((Time.RealTime - begins) / 60);
            if (isLong) Console.WriteLine($"    {when}: {minutes} minutes in one go");
            if (isLong && minutes < LeastMinutesOnSaturday) Faults.Add($"{when}: tired after {minutes} minutes");
            life.Goals.Collect();
            Dig(life);
            Spend(habit, life);
            if (habit.IsPromised) PayInDiamonds(life);
            if (CoachesManager.Get()!.TotalCoachesOwned() > 1 && life.SecondCoach == 0) life.SecondCoach = hour / 24 + 1;
            Check(when);
            life.Done = LevelsDone();
            // Away from the game the players rest, even from the middle of a match.
            World.SetFocus(false);
            Time.Pass(habit.Hours * 3600);
            World.SetFocus(true);
            for (int i = 0; i < 30; i++) Host.Frame();
            if ((hour + habit.Hours) / 24 > hour / 24) life.Goals.EndDay(when, habit.IsPromised);
            // The next visit begins with a new run, not behind the pause screen.
            BackFromMenu(life.Goals);
            KickBench.NextRun();
        }
        Console.WriteLine(
            $"{habit.Name,-18}{LevelsDone(),9}{CoachesManager.Get()!.TotalCoachesOwned(),9}"
            + $"{(life.SecondCoach > 0 ? life.SecondCoach : "-"),12}{PlayerProgressService.GetProgressLevelSafe(0),7}"
            + $"{CommodityService.GetSC1Balance(),8}{CommodityService.GetHCBalance(),10}"
            + $"{life.CoinsWon,8}{life.CoinsDug,8}{life.DiamondsDug,10}{life.LongestWait / 3600,22:0.0}");
        Console.WriteLine($"    diamond mine on day {life.DiamondMineOn}; {life.DiamondsForCoins} diamonds for missing coins");
        Console.WriteLine($"    stars, boxes, challenges: {life.Goals.Days}\n    {life.Goals.Nearness}");
        if (habit.IsPromised && days == 14) Judge(habit, life);
    }

    /// <summary>Five: the presents beside the mines, and a diamond for each of the others.</summary>
    private static void HearTips()
    {
        foreach (var gift in AdsService.freeCurrAds) gift.Collect();
        CommodityService.CreditHC((5 - AdsService.freeCurrAds.Count) * MenuRewards.VideoDiamonds, "Bench");
    }

    private static int LevelsDone() => Tracks.Sum(static u => u.GetLevel() - 1);

    /// <summary>What two weeks are to bring.</summary>
    private static void Judge(Habit habit, Diary life)
    {
        int done = LevelsDone();
        // A player who stays for two hours comes that much later to the next upgrade.
        if (life.LongestWait > (habit.LongSaturdays ? 27 : 25) * 3600)
            Faults.Add($"{habit.Name}: {life.LongestWait / 3600:0.0} hours between two starts");
        if (Array.TrueForAll(Tracks, static u => u.IsAtMaxLevel())) Faults.Add($"{habit.Name}: nothing is left to upgrade");
        if (habit is { Hours: 8, Error: Average } && done is < 40 or > 60) Faults.Add($"{habit.Name}: {done} upgrades, not 40 to 60");
        // What opens at once is no news, and diamonds that lie about were given for nothing.
        if (habit.Hours == 24 && life.DiamondMineOn is < 3 or > 7)
            Faults.Add($"{habit.Name}: the diamond mine opens on day {life.DiamondMineOn}");
        if (habit is { Hours: 8, Error: Average } && CommodityService.GetHCBalance() > MostDiamondsLeft)
            Faults.Add($"{habit.Name}: {CommodityService.GetHCBalance()} diamonds are left");
        life.Goals.Judge(habit.Name);
        if (habit.Error < Weak && life.CoinsWon <= life.CoinsDug)
            Faults.Add($"{habit.Name}: {life.CoinsWon} coins won, but {life.CoinsDug} dug");
    }

    /// <summary>An upgrade is done, one can start or a mine is half full.</summary>
    private static bool BeginsWell(Diary life) =>
        LevelsDone() > life.Done || UIShop.GetNotificationCount() > 0 || CoachesManager.Get()!.TotalCoachesAvailable() > 0 && Open().Any();

    /// <summary>What fits into the purse.</summary>
    private static void Dig(Diary life)
    {
        foreach (var name in Mines)
        {
            if (!ServicesMediator.Get()!.IsCollectorUnlocked(name) || CollectorService.Get()!.GetCollector(name) is not { } mine) continue;
            int room = CurrencyBar.Capacity(mine.currency) - CurrencyBar.Balance(mine.currency);
            if (room <= 0 || mine.currCount == 0) continue;
            int dug = mine.Collect(Math.Min(room, mine.currCount));
            if (mine.currency == eCurrency.SC1) life.CoinsDug += dug;
            else life.DiamondsDug += dug;
        }
    }

    private static void PlayKicks(Robot robot, Diary life, int most)
    {
        for (int kicks = 0; kicks < most && EnergyService.Get()!.GetBalance() >= 5;)
        {
            int coins = CommodityService.GetSC1Balance();
            KickBench.PlayOn();
            int before = KickBench.Run.GetTotalStat2();
            Host.Frame();
            robot.Play(KickBench.Controller.hud);
            life.CoinsWon += CommodityService.GetSC1Balance() - coins;
            if (KickBench.Run.GetTotalStat2() == before) continue;
            kicks++;
            life.Goals.Kicked();
            if (KickBench.Run.IsGameOver && KickBench.Controller.CanShowSaveMe()) KickBench.NextRun();
        }
    }

    /// <summary>Those that the purse pays, the cheapest first.</summary>
    private static IEnumerable<Upgradable> Open() =>
        Tracks.Where(static u => u.IsUpgradeAvailable() && u.GetUpgradeCoinsReq() <= CommodityService.GetSC1Balance())
            .OrderBy(static u => u.GetUpgradeCoinsReq());

    private static void Spend(Habit habit, Diary life)
    {
        var coaches = CoachesManager.Get()!;
        if (!coaches.MaxCoachesOwned() && CommodityService.GetHCBalance() >= coaches.NewCoachCost())
            Pays(0, coaches.NewCoachCost(), () => coaches.HireNewCoach());
        while (coaches.TotalCoachesAvailable() > 0 && (habit.Saves ? Open().LastOrDefault() : Open().FirstOrDefault()) is { } u)
        {
            Starts(u, life);
            if (habit.Hurries && u.GetUpgradeFinishCost() <= CommodityService.GetHCBalance())
                Pays(0, u.GetUpgradeFinishCost(), u.FinishUpgrade);
        }
    }

    /// <summary>Nobody goes while all coaches have nothing to do: diamonds stand in for the coins that are missing.</summary>
    private static void PayInDiamonds(Diary life)
    {
        var coaches = CoachesManager.Get()!;
        if (coaches.TotalCoachesAvailable() < coaches.TotalCoachesOwned()) return;
        var next = Tracks.Where(static u => u.IsUpgradeAvailable()).MinBy(static u => u.GetUpgradeCoinsReq());
        if (next is not null && next.GetUpgradeMissingResourcesDiamondCost(out _) <= CommodityService.GetHCBalance()) Starts(next, life);
    }

    private static void Starts(Upgradable u, Diary life)
    {
        int diamonds = u.GetUpgradeMissingResourcesDiamondCost(out int missing);
        life.DiamondsForCoins += diamonds;
        Pays(u.GetUpgradeCoinsReq() - Math.Max(0, missing), diamonds, u.StartUpgrade);
        life.LongestWait = Math.Max(life.LongestWait, Time.RealTime - life.LastStart);
        life.LastStart = Time.RealTime;
    }

    private static void Pays(int coins, int diamonds, Func<bool> buy)
    {
        var (c, d) = (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
        if (!buy()) Faults.Add($"could not buy for {coins} coins and {diamonds} diamonds with {c} and {d}");
        else if (c - CommodityService.GetSC1Balance() != coins || d - CommodityService.GetHCBalance() != diamonds)
            Faults.Add($"paid {c - CommodityService.GetSC1Balance()} coins and {d - CommodityService.GetHCBalance()} diamonds instead "
                + $"of {coins} and {diamonds}");
    }

    private static void Check(string when)
    {
        var coaches = CoachesManager.Get()!;
        int running = Tracks.Count(static u => u.IsUpgrading()), busy = coaches.TotalCoachesOwned() - coaches.TotalCoachesAvailable();
        if (running != busy) Faults.Add($"{when}: {busy} coaches work on {running} upgrades");
        // One that is too dear for its chest is no goal, unless the chest can grow.
        bool goal = Tracks.Any(static u =>
            u.IsUpgrading() || u.IsUpgradeAvailable() && u.GetUpgradeCoinsReq() <= CommodityService.GetSC1Capacity());
        if (!goal && !Array.TrueForAll(Tracks, static u => u.IsAtMaxLevel()))
            Faults.Add($"{when}: nothing to start, to wait for or to save for");
    }
}
