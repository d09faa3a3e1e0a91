namespace DuridaRuvir;

// How a run grows harder, read from the settings and applied before every kick.
public abstract partial class GMContPenaltyStrSavBase
{
    private int nScoresNoGameOver = 3, rewardCellsUnlockAt = 10;
    private float sineDifficultyPercentDrop = 40, sineDifficultyDropEveryN = 5;
    private readonly List<LevelData> lvlData = [];
    public LevelData currLvlData { get; private set; }
    /// <summary>The first level with a chance meter; -1 for none.</summary>
    public int iLevelFirstChanceArrow { get; private set; } = -1;

    public override int GetLevelNum() => currLvlData.iLevel + 1;
    public bool IsNewControlAtCurrLevel() => currLvlData.iLevel == 0 || currLvlData.iLevel == iLevelFirstChanceArrow;
    private static int Score => RunStats?.innStats.GetStat1() ?? 0;

    public override void UpdateFromAppSettings(Json jnSettings)
    {
        base.UpdateFromAppSettings(jnSettings);
        nScoresNoGameOver = Setting("nScoresNoGameOver").AsInt;
        rewardCellsUnlockAt = Setting("RewardCellsUnlockAt").AsInt;
        sineDifficultyPercentDrop = Setting("SineDifficulty")["PercentDrop"].AsInt;
        sineDifficultyDropEveryN = Setting("SineDifficulty")["DropEveryN"].AsInt;
        var scores = Setting("CpuLevel")["Scores"];
        BuildLadder(Setting("CpuLevels"), scores["Init"].AsInt, UtilExt.JsonArrToIntArr(scores, "Diffs"));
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
        float m = usualPace ? 1 : 1 - sineDifficultyPercentDrop / 100;
        Play(l, m, rewards: score >= rewardCellsUnlockAt);
        hud.ShowPace(fast: m * (1 - difficultyDeltaPer / 100) != 1);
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
