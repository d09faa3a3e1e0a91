/*
 * Plays a random life of the game, cuts it off after 1 to 149 frames, restores the files as they
 * were at that moment and compares the purse with an independent account. Run repeats Begin,
 * random acts, Kill, Begin and Check, so the life that was just checked is also the one played
 * next. Book is that account: it is saved along with the progress, so a kill sets it back to the
 * same moment as the purse. Rewards are booked when earned, not when collected; a reward that
 * waits and one already paid therefore give the same sum.
 */
namespace DuridaRuvir;

/// <summary>
/// Robots reach stars, fill boxes and finish challenges, collect them, and the game is killed at any frame of it: while diamonds fly, or
/// new challenges are drawn. What the disk held at that moment is read again, and each reward must wait or be in the purse. The services
/// start anew in the same program; <see cref="PlayKills"/> kills whole ones, and <see cref="SaveKills"/> the saving itself.
/// </summary>
public static class GoalKills
{
    private const string Progress = "progress.json", Preferences = "preferences.json";

    private static readonly GameMode[] Played = [GameMode.VuvodidOzavudUrovo, GameMode.PenaltySaveRelax];
    /// <summary>Share of the kicks that go well.</summary>
    private static readonly double[] Skills = [0.6, 0.85, 0.97];

    /// <summary>
    /// The fixed seed makes a run draw the same dice each time, so a reported kill can be played
    /// again.
    /// </summary>
    private static readonly Random Dice = new(1);
    private static readonly List<string> Faults = [];
    private static Book book = new();
    private static Node hand = null!;
    /// <summary>
    /// The one payment that may be under way. OpenBox and CollectCoins start nothing while it runs,
    /// and Run counts the kills that interrupt it.
    /// </summary>
    private static Routine paying;
    private static int collected, inFlight, refreshes;

    /// <summary>What was ever earned and spent, kept in the same document as the purse and counted where it is earned.</summary>
    private sealed class Book : PlayerProgressService.Observer, AchievementsService.Observer
    {
        public int Diamonds, Coins, SpentDiamonds, SpentCoins, Done;
        /// <summary>
        /// How many targets of each achievement are already booked.
        /// </summary>
        private readonly Dictionary<Achievement, int> tiers = [];

        /// <summary>
        /// Serves both directions: when writing, Done is first counted afresh; when reading, the
        /// saved values come back and the tiers are set from the achievements as they now stand.
        /// Without that last step, targets reached in an earlier life would be booked again.
        /// </summary>
        public void Keep(Ledger l)
        {
            if (!l.Reads) Done = DoneToday();
            l = l["BenchBook"];
            l.Keep("Diamonds", ref Diamonds);
            l.Keep("Coins", ref Coins);
            l.Keep("SpentDiamonds", ref SpentDiamonds);
            l.Keep("SpentCoins", ref SpentCoins);
            l.Keep("Done", ref Done);
            if (!l.Reads) return;
            // GameMode.None is put in front because achievements are also looked up under it, and
            // OnAchievementTargetReached throws for one that has no entry here.
            foreach (var gm in Modes.All.Select(static m => m.Id).Prepend(GameMode.None))
                foreach (var a in AchievementsService.Get()!.GetAchievements(gm).Values) tiers[a] = a.GetTotalTargetsAchieved();
        }

        public void OnAchievementTargetReached(Achievement achv)
        {
            // One call may cover several targets: with 2 booked and 4 reached, rewards[2] and
            // rewards[3] are added. Storing the new total keeps a second call from adding them
            // again.
            for (int i = tiers[achv]; i < achv.GetTotalTargetsAchieved(); i++) Diamonds += achv.rewards[i];
            tiers[achv] = achv.GetTotalTargetsAchieved();
        }
    }

    [Bench("killgoals", "kills robots that earn and collect so many times (2000), and counts every reward")]
    private static int Run(string[] args)
    {
        int times = KickBench.Number(args, 0, 2000);
        KickBench.StartHost(1);
        Begin();
        for (int kill = 1; kill <= times && Faults.Count < 20; kill++)
        {
            // The skill changes every 50 kills: 0.6 up to kill 49, 0.85 from 50, 0.97 from 100,
            // and 0.6 again from 150.
            double skill = Skills[kill / 50 % Skills.Length];
            for (int frames = Dice.Next(1, 150); frames > 0; frames--)
            {
                if (Dice.Next(3) == 0) Act(skill);
                Host.Frame();
            }
            // Must be asked before Kill, which destroys the node that the payment runs on.
            if (paying.IsRunning) inFlight++;
            Kill();
            Begin();
            Check($"kill {kill}");
        }
        foreach (var f in Faults) Console.WriteLine(f);
        Console.WriteLine($"{times} kills, {inFlight} of them while something flew; {collected} collections and {refreshes} nights; "
            + $"{book.Diamonds} diamonds and {book.Coins} coins earned in the end, {Faults.Count} faults");
        return Faults.Count + KickBench.ExceptionCount > 0 ? 1 : 0;
    }

    // ---- a life of the game

    private static void Begin()
    {
        // A new book starts at zero, so whatever it holds after the start was read from the disk.
        book = new Book();
        GlobalsBase.gameModeVals.Clear();
        GlobalsBase.gameModeNames.Clear();
        GameServices.Start(static () => PlayerProgressService.Get()!.AddObserver(book));
        // The achievements' observer is added right after the start and before the frames that
        // wait for the progress, so no target reached in them goes unbooked.
        AchievementsService.Get()!.AddObserver(book);
        while (!PlayerProgressService.IsInitialized()) Host.Frame();
        CurrencyBar.Load();
        hand = Scenes.Persistent.Add("Hand");
        hand.Add<CurrencyBarHand>();
        Host.Frame();
    }

    private sealed class CurrencyBarHand : Component;

    /// <summary>Only what the disk holds at this moment outlives it.</summary>
    private static void Kill()
    {
        string from = Platform.DataFolder;
        byte[] preferences, progress;
        // The progress is read between two readings of the preferences, and the round is repeated
        // until both agree. Otherwise a save in between could pair old preferences with new
        // progress, a state the disk never held.
        do (preferences, progress) = (Bytes(Preferences), Bytes(Progress));
        while (!preferences.AsSpan().SequenceEqual(Bytes(Preferences)));
        // Kick draws a new mode when it finds None, so the next life does not go on in the old
        // one.
        Globals.gameMode = GameMode.None;
        foreach (var n in Scenes.Persistent.Roots.ToArray()) n.DestroyNow();
        // Writes still under way must end first, or they would land on top of the restored bytes.
        // Whatever they and the destroyed nodes saved is then overwritten with the earlier state.
        Disk.Finish();
        File.WriteAllBytes(Path.Combine(from, Preferences), preferences);
        File.WriteAllBytes(Path.Combine(from, Progress), progress);
        // Opened again so that the preferences in memory match the restored file.
        Prefs.Open();

        // A file that does not exist yet counts as empty and is put back as an empty file.
        byte[] Bytes(string file) => File.Exists(Path.Combine(from, file)) ? File.ReadAllBytes(Path.Combine(from, file)) : [];
    }

    private static void Act(double skill)
    {
        // Of 40 equal chances, 0 to 3 are one act each. A 4 sleeps only one time in four, so once
        // in 160 acts, and otherwise falls to the default and kicks.
        switch (Dice.Next(40))
        {
            case 0: CollectStar(); break;
            case 1: OpenBox(); break;
            case 2: CollectCoins(); break;
            case 3: Spend(); break;
            case 4 when Dice.Next(4) == 0: Sleep(); break;
            default: Kick(Dice.NextDouble() < skill); break;
        }
    }

    private static void Kick(bool success)
    {
        if (Globals.gameMode == GameMode.None) Globals.gameMode = Played[Dice.Next(Played.Length)];
        bool strikes = Globals.IsPlayerStriking();
        var box = APMysteryBoxManager.Inst!.Box(strikes);
        // The list is made before the kick and holds only open challenges. Those at zero
        // afterwards were finished by this kick, so their coins are booked once.
        var today = DailyChallengeService.Get()!.GetActiveChallenges(Globals.gameMode).Where(static c => c.NLeft > 0).ToList();
        bool full = box.IsRewardReady();
        var where = (GoalRegion)Dice.Next(3);
        // Success means a goal when the player strikes and no goal when he keeps, which is what
        // the comparison yields.
        var kick = new SettledKick(success == strikes, where, strikes);
        StatsService.Get()!.KickResult(kick);
        DailyChallengeService.KickResult(kick);
        book.Coins += today.Where(static c => c.NLeft == 0).Sum(static c => c.GetRewardCoins());
        // Only the kick that fills the box books its content; a box that was full before has been
        // booked already.
        if (full || !box.IsRewardReady()) return;
        book.Diamonds += In(box, eCurrency.HC);
        book.Coins += In(box, eCurrency.SC1);
    }

    private static int In(MysteryBox box, eCurrency currency) =>
        box.GetCurrMilestoneReward().Where(r => r.Currency == currency).Sum(static r => r.Amount);

    /// <summary>
    /// Collects at most one star a call, and only if the purse has room for its diamonds. Nothing
    /// is booked, as the reward was counted when its target was reached.
    /// </summary>
    private static void CollectStar()
    {
        foreach (var gm in Played)
            foreach (var (key, a) in AchievementsService.Get()!.GetAchievements(gm))
                if (a.IsRewardClaimPending() && CommodityService.CanCreditHC(a.GetPendingReward()))
                {
                    AchievementsService.Get()!.OnRewardClaimed(gm, key);
                    collected++;
                    return;
                }
    }

    private static void OpenBox()
    {
        if (paying.IsRunning) return;
        // The payment is checked again for each box, because the first one may just have started
        // it.
        foreach (bool striking in (bool[])[true, false])
            if (APMysteryBoxManager.Inst!.Box(striking) is var box && box.IsRewardReady() && !paying.IsRunning)
                paying = hand.Need<CurrencyBarHand>().Run(APMysteryBoxManager.Inst.corCollectRewards(box,
                    static _ => (hand, hand.GetOrAdd<Label>()), static () => collected++));
    }

    private static void CollectCoins()
    {
        foreach (var gm in Played)
            if (DailyChallengeService.Get()!.GetCoinsPendingCollection(gm) is > 0 and var coins && CommodityService.CanCreditSC1(coins)
                && !paying.IsRunning)
                paying = hand.Need<CurrencyBarHand>().Run(PayOut.corPay(() =>
                {
                    // The chest may have been filled meanwhile; what has no room would be lost.
                    if (!CommodityService.CanCreditSC1(DailyChallengeService.Get()!.GetCoinsPendingCollection(gm))) return;
                    DailyChallengeService.Get()!.CollectPendingCoins(gm);
                    collected++;
                }, new PayOut.Piece(eCurrency.SC1, coins, hand)));
    }

    /// <summary>
    /// Spends the whole balance of both currencies at once, and books it only if the payment went
    /// through.
    /// </summary>
    private static void Spend()
    {
        var (coins, diamonds) = (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
        if (!CommodityService.Pay(coins, diamonds, "Bench")) return;
        book.SpentCoins += coins;
        book.SpentDiamonds += diamonds;
    }

    /// <summary>Away until the next day; then the menu comes first, and there are new challenges.</summary>
    private static void Sleep()
    {
        Globals.gameMode = GameMode.None;
        Time.Pass(24 * 3600);
        refreshes++;
    }

    // ---- after the restart

    private static int DoneToday() =>
        Played.Sum(static gm => DailyChallengeService.Get()!.GetActiveChallenges(gm).Count(static c => c.NLeft == 0));

    private static void Check(string when)
    {
        int diamonds = 0, coins = 0;
        foreach (var gm in Played)
        {
            // Coins of finished challenges that were not collected yet.
            coins += DailyChallengeService.Get()!.GetCoinsPendingCollection(gm);
            foreach (var a in AchievementsService.Get()!.GetAchievements(gm).Values)
                for (int i = 0; i < a.rewardsUnlocked; i++)
                    if (a.rewardsClaimed.ElementAtOrDefault(i) == 0) diamonds += a.rewards[i];
        }
        foreach (bool striking in (bool[])[true, false])
            if (APMysteryBoxManager.Inst!.Box(striking) is var box && box.IsRewardReady())
                (diamonds, coins) = (diamonds + In(box, eCurrency.HC), coins + In(box, eCurrency.SC1));
        // Purse and waiting rewards together must equal the account. With 30 diamonds booked and
        // 10 spent, that is 20 + 30 - 10 = 40, whether they lie in the purse or still wait.
        Compare("diamonds", CommodityService.GetHCBalance(), diamonds, 20 + book.Diamonds - book.SpentDiamonds);
        Compare("coins", CommodityService.GetSC1Balance(), coins, 5 + book.Coins - book.SpentCoins);
        // More finished challenges than the book saved would mean that a challenge was kept as
        // done without its reward.
        if (DoneToday() > book.Done) Faults.Add($"{when}: {DoneToday()} challenges are done, of which {book.Done} were earned");

        void Compare(string what, int purse, int waiting, int earned)
        {
            // Any difference is a fault: too little means a lost reward, too much one that was
            // paid twice.
            if (purse + waiting != earned)
                Faults.Add(string.Create(CultureInfo.InvariantCulture,
                    $"{when}: {purse} {what} in the purse and {waiting} waiting, but {earned} earned"));
        }
    }
}
