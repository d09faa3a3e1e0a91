namespace DuridaRuvir;

// How a run grows harder, read from the settings and applied before every kick.
public abstract partial class GMContPenaltyStrSavBase
{
    /// <summary>Nobody can stop a highlight that moves faster, whatever the settings say.</summary>
    private const float ShortestCellSecs = 0.03f;
    private int probCellSpecial = 100, cellSeqRepeatSecs = 7, nScoresNoGameOver = 3, rewardCellsUnlockAt = 10;
    private float difficultyDeltaPer, sineDifficultyPercentDrop = 40, sineDifficultyDropEveryN = 5;
    private readonly List<LevelData> lvlData = [];
    private readonly Dictionary<string, RewardCellConfig> mapRewCellConfigs = [];
    private List<List<string>> levelRewConfigKeysArr = [];
    public LevelData currLvlData { get; private set; }
    /// <summary>The first level with a chance meter; -1 for none.</summary>
    public int iLevelFirstChanceArrow { get; private set; } = -1;

    public override int GetLevelNum() => currLvlData.iLevel + 1;
    public bool IsNewControlAtCurrLevel() => currLvlData.iLevel == 0 || currLvlData.iLevel == iLevelFirstChanceArrow;
    private static int Score => RunStats?.innStats.GetStat1() ?? 0;

    public override void UpdateFromAppSettings(Json jnSettings)
    {
        var slow = Setting("SlowMo");
        slowMoProbStrikerUser = AppSettingsService.GetIntVal("Striker.Prob.User", 40, false, slow);
        slowMoProbStrikerAI = AppSettingsService.GetIntVal("Striker.Prob.AI", 40, false, slow);
        slowMoProbKeeperUser = AppSettingsService.GetIntVal("Keeper.Prob.User", 40, false, slow);
        slowMoProbKeeperAI = AppSettingsService.GetIntVal("Keeper.Prob.AI", 40, false, slow);
        bAntiCheatOn = Setting("AntiCheatOn").AsBool;
        alwaysScoreMinProb = Setting("AlwaysScoreMinProb").AsInt;
        nScoresNoGameOver = Setting("nScoresNoGameOver").AsInt;
        rewardCellsUnlockAt = Setting("RewardCellsUnlockAt").AsInt;
        sineDifficultyPercentDrop = Setting("SineDifficulty")["PercentDrop"].AsInt;
        sineDifficultyDropEveryN = Setting("SineDifficulty")["DropEveryN"].AsInt;
        RewardCellConfig.ReadAll(Setting("RewardCellConfigs"), mapRewCellConfigs);
        var cpu = Setting("CpuLevel");
        difficultyDeltaPer = AppSettingsService.GetFloatVal("DifficultyDela%", 0, false, cpu);
        cellSeqRepeatSecs = cpu["cellSeqRepeatSecs"].AsInt;
        probCellSpecial = cpu["probCellSpecial"].AsInt;
        BuildLadder(Setting("CpuLevels"), cpu["Scores"]["Init"].AsInt, UtilExt.JsonArrToIntArr(cpu["Scores"], "Diffs"));
        levelRewConfigKeysArr = RewardCellConfig.ReadKeyLists(cpu["RewCellConfigArr"]);
        ReadHeadStart(Setting("HeadStart"));

        Json Setting(string key) => mode.Setting(key, jnSettings);
    }

    /// <summary>A document without levels keeps those in force.</summary>
    private void BuildLadder(Json levels, int init, int[] diffs)
    {
        if (levels.Count == 0 || diffs.Length == 0) return;
        lvlData.Clear();
        iLevelFirstChanceArrow = -1;
        for (int i = 0, score = init; i < levels.Count; score += diffs[Math.Min(i, diffs.Length - 1)], i++)
        {
            lvlData.Add(new LevelData(i, score, levels[i]));
            if (iLevelFirstChanceArrow < 0 && lvlData[i].arrowSelPeriod > 0) iLevelFirstChanceArrow = i;
        }
    }

    /// <summary>Chooses the level of the coming kick by the score and gives its pace to the selector.</summary>
    public void SetLevelConfig()
    {
        if (lvlData.Count == 0) return;
        int score = Score, i = 0;
        while (i < lvlData.Count - 1 && lvlData[i].nScores <= score) i++;
        var l = currLvlData = lvlData[i];

        // Single precision throughout: a last digit decides over a pass of the highlight or a score at which the pace changes.
        bool usualPace = sineDifficultyDropEveryN != 0 && MathF.Sin(score * 3.1415927f / sineDifficultyDropEveryN) >= 0;
        float m = (1 - difficultyDeltaPer / 100) * (usualPace ? 1 : 1 - sineDifficultyPercentDrop / 100);
        hud.cellSeqLength = Math.Clamp(l.cellSeqLength, 2, IsPlayerStriking() ? GoalCells.Count : 13);
        hud.delaySeqCell = Math.Max(ShortestCellSecs, l.delaySeqCell * m);
        hud.seqRepeatCount = Math.Max(1, (int)MathF.Ceiling(cellSeqRepeatSecs / (hud.delaySeqCell * hud.cellSeqLength)));
        hud.arrowPeriod = l.arrowSelPeriod * m;
        specialCellProb = probCellSpecial;
        otherCellProb = l.probCellOther;
        hud.ShowPace(fast: m != 1);

        var reward = score >= rewardCellsUnlockAt ? l.GetRewardCellConfig(GetLevelNum(), mapRewCellConfigs, levelRewConfigKeysArr) : null;
        if (reward is { rewards.Count: 0 }) reward = null;
        hud.rewCellShowProb = reward is null ? 0 : l.rewCellShowProb;
        hud.rewCellProb = reward?.rewCellProb ?? 0;
        hud.rewCellRewards = reward?.rewards;
    }

    /// <summary>The first scores of the first level, and of the first with a chance meter, forgive a failed kick.</summary>
    public override bool CanShowSaveMe()
    {
        int l = currLvlData.iLevel;
        if (l == 0) return Score >= nScoresNoGameOver;
        return l != iLevelFirstChanceArrow || Score - lvlData[l - 1].nScores >= nScoresNoGameOver;
    }

    public override float GetSavemeCostF()
    {
        if (currLvlData.savemeCostF == 0) SetLevelConfig();
        return currLvlData.savemeCostF;
    }
}
