namespace DuridaRuvir;

/// <summary>Robots play for weeks, each in its own way, and look whether there is always something to save for.</summary>
public static class DaysBench
{
    /// <summary>Some ten minutes. Who is tired before stops there.</summary>
    private const int MostKicksAVisit = 100;

    /// <param name="Hours">Between two visits.</param>
    /// <param name="Hurries">Spends diamonds on time as soon as there are enough.</param>
    /// <param name="Saves">Keeps diamonds for another coach, and takes the dearest upgrade first.</param>
    private sealed record Habit(string Name, int Hours, bool Hurries, bool Saves);

    private static readonly Habit[] Habits = [new("every evening", 24, false, false), new("once a week", 168, false, false),
        new("spends at once", 24, true, false), new("saves", 24, false, true)];

    private static readonly List<string> Faults = [];

    [Bench("days", "robots of four habits play and upgrade for 30 days; 'days 90' for 90")]
    private static int Run(string[] args)
    {
        int days = KickBench.Number(args, 0, 30);
        KickBench.Start(1);
        KickBench.Enter(KickBench.Modes[0]);
        Console.WriteLine($"{"",-16}{"upgrades",10}{"coaches",9}{"2nd on day",12}{"level",7}{"coins",8}{"diamonds",10}{"only saved",12}");
        foreach (var h in Habits) Live(h, days);
        foreach (var f in Faults.Take(20)) Console.WriteLine(f);
        return Faults.Count > 0 ? 1 : 0;
    }

    private static Upgradable[] Tracks =>
        [.. UIUpgradesPanelUpgrades.TracksShown.Select(static key => UpgradesService.Get()!.GetUpradable(key)!)];

    private static void Live(Habit habit, int days)
    {
        PlayerProgressService.Get()!.ProgressFromString(
            """{"Commodities":{"Diamonds":20,"Lives":5},"ProgressIndices":{"XP":1} }""");
        KickBench.NextRun();
        var robot = new Robot(0.03);
        int second = 0, idle = 0;
        for (int hour = 0; hour < days * 24; hour += habit.Hours)
        {
            PlayKicks(robot);
            if (!Visit(habit)) idle++;
            var coaches = CoachesManager.Get()!;
            if (coaches.TotalCoachesOwned() > 1 && second == 0) second = hour / 24 + 1;
            Check($"{habit.Name}, day {hour / 24 + 1}");
            // Away from the game the players rest, even from the middle of a match.
            World.SetFocus(false);
            Time.Pass(habit.Hours * 3600);
            World.SetFocus(true);
            for (int i = 0; i < 30; i++) Host.Frame();
            // The next evening begins with a new run, not behind the pause screen.
            KickBench.NextRun();
        }
        int done = Tracks.Sum(static u => u.GetLevel() - 1);
        Console.WriteLine(
            $"{habit.Name,-16}{done,10}{CoachesManager.Get()!.TotalCoachesOwned(),9}{(second > 0 ? second : "-"),12}"
            + $"{PlayerProgressService.GetProgressLevelSafe(0),7}"
            + $"{CommodityService.GetSC1Balance(),8}{CommodityService.GetHCBalance(),10}{idle,12}");
    }

    private static void PlayKicks(Robot robot)
    {
        for (int kicks = 0; kicks < MostKicksAVisit && EnergyService.Get()!.GetBalance() >= 5;)
        {
            KickBench.PlayOn();
            int before = KickBench.Run.GetTotalStat2();
            Host.Frame();
            robot.Play(KickBench.Controller.hud);
            if (KickBench.Run.GetTotalStat2() == before) continue;
            kicks++;
            if (KickBench.Run.IsGameOver && KickBench.Controller.CanShowSaveMe()) KickBench.NextRun();
        }
    }

    /// <summary>False when nothing was started, though a coach was free.</summary>
    private static bool Visit(Habit habit)
    {
        var coaches = CoachesManager.Get()!;
        if (!coaches.MaxCoachesOwned() && CommodityService.GetHCBalance() >= coaches.NewCoachCost())
            Pays(0, coaches.NewCoachCost(), () => coaches.HireNewCoach());
        bool started = coaches.TotalCoachesAvailable() == 0;
        while (coaches.TotalCoachesAvailable() > 0)
        {
            var open = Tracks.Where(static u => u.IsUpgradeAvailable() && u.GetUpgradeCoinsReq() <= CommodityService.GetSC1Balance())
                .OrderBy(static u => u.GetUpgradeCoinsReq()).ToList();
            if (open.Count == 0) break;
            var u = habit.Saves ? open[^1] : open[0];
            Pays(u.GetUpgradeCoinsReq(), 0, u.StartUpgrade);
            started = true;
            if (habit.Hurries && u.GetUpgradeFinishCost() <= CommodityService.GetHCBalance())
                Pays(0, u.GetUpgradeFinishCost(), u.FinishUpgrade);
        }
        return started;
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
