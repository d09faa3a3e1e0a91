namespace DuridaRuvir;

/// <summary>
/// Straight into a run, without menus: for benches, tests and pictures. <c>--scene Trial</c> plays Strike Turbo. Typed texts change what
/// is played: <c>type PenaltySaveRelax</c> another mode, <c>type PenaltyShootoutTurbo 2</c> its second tournament,
/// <c>type score 27</c> a run that is so far, <c>type new</c> the next run, <c>type kick</c> the next kick, <c>type good</c> and <c>type
/// bad</c> a kick that ends so now, <c>type good 17</c> one into that cell,
/// <c>type slow</c> before it to see it slowly, <c>type coins 500</c>, <c>type diamonds 20</c> and
/// <c>type stamina 0</c> what the player has, <c>type experience 500</c> what comes to it, <c>type career 1</c> what he has played
/// (so many times a year), <c>type hints 0</c> no hints, <c>type language German</c> other words, <c>type challenges</c> those of the day,
/// <c>type randomize</c> a few points of everything, and a score in the lists of <c>Bench online</c>,
/// <c>type dice 11</c> other dice, which fall the same in each play from here on;
/// <c>type robot 40</c> lets a robot choose, some 40 ms off the right moment, and <c>type robot -1</c> one without skill.
/// <c>--scene WholeTrial</c> begins with the splash, as for a player, and takes the same words.
/// </summary>
public sealed class Trial : Component
{
    [Scene("Trial")]
    private static void Layout(Scene scene) => scene.Add("Trial").Add<Trial>();

    [Scene("WholeTrial")]
    private static void LayoutWhole(Scene scene)
    {
        scene.Add("Trial").Add<Trial>(static t => t.isWhole = true);
        Scenes.Load("Splash");
    }

    private bool isWhole;
    private Robot? robot;

    protected override void Wake()
    {
        if (isWhole) return;
        if (!Platform.Adverts.IsThere) Platform.Adverts = new HouseAds();
        if (!TimerService.IsInitialized()) GameServices.Start();
        Run(corEnter(GameMode.VuvodidOzavudUrovo));
    }

    protected override void Update()
    {
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } text }) Do(text.Split(' '));
        if (Globals.currGMController is GMContPenaltyBase mode && Time.TimeScale > 0) robot?.Play(mode.Hud);
    }

    private void Do(string[] words)
    {
        int n = words.Length > 1 && int.TryParse(words[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int v) ? v : 0;
        switch (words[0])
        {
            case "score": Score(n); break;
            case "new": InPlay.Match.StartNewMatch(); break;
            case "kick": InPlay.Match.StaminaAddedContinueMatch(); break;
            case "good" or "bad": Kick(words[0] == "good", words.Length > 1 ? n : 4); break;
            case "slow": (Globals.keeper.slowMoProb, Globals.striker.slowMoProb, Globals.striker.slowMoMinGoalProb) = (100, 100, 0); break;
            case "coins": Have(CommodityService.keyStrSC1, n); break;
            case "diamonds": Have(CommodityService.keyStrHC, n); break;
            case "stamina": Have(EnergyService.commodityKey, n); break;
            case "challenges": DailyChallengeScreen.LoadAndShow(GameScreen.instance, Modes.Playing); break;
            case "robot": robot = new(n / 1000.0); break;
            case "career": Career(Math.Max(1, n)); break;
            case "experience": PlayerProgressService.Get()!.IncrementProgressIndex(0, n, true); break;
            case "randomize": RandomPlayer.Randomize(); break;
            case "language": Localization.instance.currentLanguage = words[1]; break;
            case "dice": Rng.Seed(n); break;
            case "hints": UserSettings.TimingHint = n != 0; break;
            default:
                if (Enum.TryParse(words[0], out GameMode gm)) Run(corEnter(gm, (SubGameMode)n));
                break;
        }
    }

    /// <summary>A kick at once, in the middle of whatever choice was running.</summary>
    public static void Kick(bool good, int cell = 4)
    {
        var controller = (GMContPenaltyBase)InPlay.Controller;
        controller.Hud.Reset(false);
        controller.ForceKick(cell, goal: Globals.IsPlayerStriking() == good);
    }

    /// <summary>The figures of a year of play, times <paramref name="n"/>. One mode stays new.</summary>
    public static void Career(int n)
    {
        var stats = Json.Parse($$"""
            {"VuvodidOzavudUrovo": {"totalGames": {{46 * n}}, "total25s": {{3 * n}}, "WeeklyLBSilverMedals": 1, "WeeklyLBBronzeMedals": 1,
              "totalKicksLeft": {{190 * n}}, "totalKicksCenter": {{104 * n}}, "totalKicksRight": {{218 * n}},
              "totalGoalsLeft": {{141 * n}}, "totalGoalsCenter": {{92 * n}}, "totalGoalsRight": {{155 * n}}},
             "PenaltySaveTurbo": {"totalGames": {{400 * n}}, "total25s": {{90 * n}}, "total50s": {{70 * n}}, "total100s": {{50 * n}},
              "total200s": {{30 * n}}, "total300s": {{9 * n}}, "total500s": {{3 * n}}, "total1000s": {{n}}, "WeeklyLBGoldMedals": 12,
              "totalKicksLeft": {{900 * n}}, "totalKicksCenter": {{700 * n}}, "totalKicksRight": {{800 * n}},
              "totalGoalsLeft": {{300 * n}}, "totalGoalsCenter": {{650 * n}}, "totalGoalsRight": {{410 * n}}},
             "PenaltyShootoutTurbo": {"tournamentStatsPS03": {"nPWL": "{{9 * n}},{{6 * n}},{{3 * n}}",
              "tKicks": "{{21 * n}},{{22 * n}},{{23 * n}}", "tGoals": "{{11 * n}},{{12 * n}},{{13 * n}}",
              "tKeeps": "{{24 * n}},{{25 * n}},{{26 * n}}", "tSaves": "{{4 * n}},{{5 * n}},{{6 * n}}"} } }
            """)!;
        PlayerProgressService.Observer service = StatsService.Get()!;
        var all = Json.NewObject();
        all[StatsService.keyStrStats] = stats;
        service.Keep(Ledger.From(all));
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
    }

    private static void Have(string commodity, int amount)
    {
        var accounts = CommodityService.m_Instance;
        accounts.DebitCommodity(commodity, accounts.GetCommodityBalance(commodity), "Trial");
        accounts.CreditCommodity(commodity, amount, "Trial");
    }

    /// <summary>Kicks that went well, a few more to the right than to the left.</summary>
    public static void Score(int score)
    {
        bool strikes = Globals.IsPlayerStriking();
        for (int i = StatsService.Get()!.GetCurrGMHSStats()!.GetCurrStat1(); i < score; i++)
            StatsService.Get()!.KickResult(new(strikes,
                i % 5 is 0 or 2 ? GoalRegion.Left : i % 5 is 1 ? GoalRegion.Center : GoalRegion.Right, strikes));
        StatsService.Get()!.GetCurrGMHSStats()!.innStats.ForgoMilestones();
        StatsService.Get()!.GetCurrGMHSStats()!.BuildMilestoneStack();
        InPlay.Controller.UpdateHUD();
    }

    public static async Routine corEnter(GameMode gm, SubGameMode sgm = SubGameMode.None)
    {
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        if (Scenes.Find("SoundList") is null) Scenes.Load("SoundList");
        if (Scenes.Find("Game") is null) Scenes.Load("Game");
        CurrencyBar.Load();
        UIAchievementsNotifier.Load();
        PauseScreen.LoadAsync();
        UIDialogNeedMoreDiamonds.LoadAsync();
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        GameScreen.LoadAndShow(null);
        // The player kicks first, unless his toss says otherwise.
        if (StatsService.Get()!.GetMatchStats(gm, sgm) is { tossState: TossState.none } match) match.SetToss(TossState.won_batting);
        Globals.SetGameMode(gm, sgm);
        await Wait.NextFrame;
        InPlay.Match.ResetWaitBeforeStartMatch();
    }
}
