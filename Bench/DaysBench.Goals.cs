namespace DuridaRuvir;

// Stars, boxes and challenges, collected as people do: a box as soon as it hops, the rest when the visit is over.
public static partial class DaysBench
{
    private const GameMode Played = GameMode.VuvodidOzavudUrovo;

    private sealed class Goals
    {
        /// <summary>One full stamina.</summary>
        private const int KicksForPair = 60;
        /// <summary>A newcomer's bars are all at the beginning.</summary>
        private const int KicksToLearnIn = 60, KicksBetweenLooks = 10;
        private const float Near = 0.65f;

        private int kicks, looks, poorLooks, pairs, slowPairs, stars, boxes, done;
        private IReadOnlyList<DailyChallenge> pair = [];
        private int pairKicks;

        /// <summary>What each day brought.</summary>
        public string Days { get; private set; } = "";

        public void Kicked()
        {
            kicks++;
            OpenBox();
            if (kicks >= KicksToLearnIn && kicks % KicksBetweenLooks == 0) Look();
            FollowPair();
        }

        /// <summary>Two bars at least are nearly full. A star that only waits to be collected is nothing to play for.</summary>
        private void Look()
        {
            looks++;
            if (Splash2.GetActiveAchievements(Played).Values.Count(static a => a.GetTargetProgress() is > Near and < 1) < 2) poorLooks++;
        }

        private void FollowPair()
        {
            if (pair.Count == 0) return;
            pairKicks++;
            int left = pair.Count(static c => c.NLeft > 0);
            if (left > 0 && pairKicks <= KicksForPair) return;
            pairs++;
            if (left > 0) slowPairs++;
            pair = [];
        }

        private void OpenBox()
        {
            var box = APMysteryBoxManager.Inst!.Box(Globals.IsPlayerStriking());
            if (!box.IsRewardReady() || !CommodityService.CanCreditHC(In(eCurrency.HC))
                || !CommodityService.CanCreditSC1(In(eCurrency.SC1)))
                return;
            APMysteryBoxManager.Pay(box);
            boxes++;

            int In(eCurrency currency) => box.GetCurrMilestoneReward().Where(r => r.Currency == currency).Sum(static r => r.Amount);
        }

        public void Collect()
        {
            foreach (var (key, a) in AchievementsService.Get()!.GetAchievements(Played))
                for (; a.IsRewardClaimPending() && CommodityService.CanCreditHC(a.GetPendingReward()); stars++)
                    AchievementsService.Get()!.OnRewardClaimed(Played, key);
            var today = DailyChallengeService.Get()!;
            if (today.GetCoinsPendingCollection(Played) is not (> 0 and var coins) || !CommodityService.CanCreditSC1(coins)) return;
            today.CollectPendingCoins(Played);
            done++;
        }

        /// <summary>A night later.</summary>
        public void EndDay(string when, bool promised)
        {
            Days += $" {stars}/{boxes}/{done}";
            if (promised && stars + boxes + done == 0) Faults.Add(when + ": nothing to collect");
            stars = boxes = done = 0;
        }

        /// <summary>New challenges were drawn.</summary>
        public void Begin() => (pair, pairKicks) = ([.. DailyChallengeService.Get()!.GetActiveChallenges(Played)], 0);

        public string Nearness => $"{poorLooks} of {looks} looks found fewer than two bars nearly full; {slowPairs} of {pairs} pairs of "
            + $"challenges took more than {KicksForPair} kicks";

        public void Judge(string who)
        {
            if (poorLooks * 10 > looks || slowPairs * 10 > pairs) Faults.Add($"{who}: {Nearness}");
        }
    }

    /// <summary>The game was closed over night. It starts with what it kept, and in the menu, where a new day is noticed.</summary>
    private static void BackFromMenu(Goals goals)
    {
        bool over = DailyChallengeService.Get()!.GetSecsLeft() == 0;
        BaseScreen.CloseAllScreens();
        PlayerProgressService.Get()!.Save(false);
        PlayerProgressService.Get()!.ProgressFromString(PlayerProgressService.GetProgressJson()!.ToString());
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        for (int i = 0; i < 5; i++) Host.Frame();
        if (over) goals.Begin();
        GameScreen.LoadAndShow(null);
        Globals.SetGameMode(Played, SubGameMode.None);
        InPlay.Match.ResetWaitBeforeStartMatch();
        for (int i = 0; i < 5; i++) Host.Frame();
    }
}
