namespace DuridaRuvir;

// How hard a kick is: what the settings say for all, and what a level makes of it.
public abstract partial class GMContPenaltyBase
{
    /// <summary>Nobody can stop a highlight that moves faster, whatever the settings say.</summary>
    private const float ShortestCellSecs = 0.03f;
    private int probCellSpecial = 100, cellSeqRepeatSecs = 7;
    protected float difficultyDeltaPer { get; private set; }
    private readonly Dictionary<string, RewardCellConfig> mapRewCellConfigs = [];
    private List<List<string>> levelRewConfigKeysArr = [];

    public override void UpdateFromAppSettings(Json jnSettings)
    {
        var slow = Setting("SlowMo");
        slowMoProbStrikerUser = AppSettingsService.GetIntVal("Striker.Prob.User", 40, false, slow);
        slowMoProbStrikerAI = AppSettingsService.GetIntVal("Striker.Prob.AI", 40, false, slow);
        slowMoProbKeeperUser = AppSettingsService.GetIntVal("Keeper.Prob.User", 40, false, slow);
        slowMoProbKeeperAI = AppSettingsService.GetIntVal("Keeper.Prob.AI", 40, false, slow);
        bAntiCheatOn = Setting("AntiCheatOn").AsBool;
        alwaysScoreMinProb = Setting("AlwaysScoreMinProb").AsInt;
        RewardCellConfig.ReadAll(Setting("RewardCellConfigs"), mapRewCellConfigs);
        var cpu = Setting("CpuLevel");
        difficultyDeltaPer = AppSettingsService.GetFloatVal("DifficultyDela%", 0, false, cpu);
        cellSeqRepeatSecs = cpu["cellSeqRepeatSecs"].AsInt;
        probCellSpecial = cpu["probCellSpecial"].AsInt;
        levelRewConfigKeysArr = RewardCellConfig.ReadKeyLists(cpu["RewCellConfigArr"]);

        Json Setting(string key) => mode.Setting(key, jnSettings);
    }

    /// <summary>Gives the coming kick the pace of a level.</summary>
    /// <param name="slower">Factor on the level's times; below 1 is faster.</param>
    /// <param name="rewards">A cell may pay.</param>
    protected void Play(LevelData l, float slower, bool rewards)
    {
        // Single precision throughout: a last digit decides over a pass of the highlight.
        float m = (1 - difficultyDeltaPer / 100) * slower;
        Hud.cellSeqLength = Math.Clamp(l.cellSeqLength, 2, IsPlayerStriking() ? GoalCells.Count : 13);
        Hud.delaySeqCell = Math.Max(ShortestCellSecs, l.delaySeqCell * m);
        Hud.seqRepeatCount = Math.Max(1, (int)MathF.Ceiling(cellSeqRepeatSecs / (Hud.delaySeqCell * Hud.cellSeqLength)));
        Hud.arrowPeriod = l.arrowSelPeriod * m;
        specialCellProb = probCellSpecial;
        otherCellProb = l.probCellOther;

        var reward = rewards ? l.GetRewardCellConfig(GetLevelNum(), mapRewCellConfigs, levelRewConfigKeysArr) : null;
        if (reward is { rewards.Count: 0 }) reward = null;
        Hud.rewCellShowProb = reward is null ? 0 : l.rewCellShowProb;
        Hud.rewCellProb = reward?.rewCellProb ?? 0;
        Hud.rewCellRewards = reward?.rewards;
    }
}
