namespace DuridaRuvir;

/// <summary>One level of the computer's difficulty.</summary>
public readonly record struct LevelData
{
    public int iLevel { get; init; }
    /// <summary>The score below which it applies.</summary>
    public int nScores { get; init; }
    public int cellSeqLength { get; init; }
    /// <summary>Chance of every cell but the best.</summary>
    public int probCellOther { get; init; }
    /// <summary>Seconds the highlight stays on a cell.</summary>
    public float delaySeqCell { get; init; }
    /// <summary>Seconds of one sweep of the arrow; 0 for no meter.</summary>
    public float arrowSelPeriod { get; init; }
    /// <summary>Factor on the price of going on.</summary>
    public float savemeCostF { get; init; }
    public int rewCellShowProb { get; init; }
    public int rewCellConfigIndx { get; init; }
    public float lossesDeltaCenti { get; init; }

    /// <summary>
    /// [cells, 1/100 s a cell, other chance, 1/100 s a sweep, price factor, [reward chance, reward list], after a loss].
    /// </summary>
    public LevelData(int i, int score, Json arr)
    {
        iLevel = i;
        nScores = score;
        cellSeqLength = arr[0].AsInt;
        delaySeqCell = (float)(arr[1].AsInt * 0.01);
        probCellOther = arr[2].AsInt;
        arrowSelPeriod = (float)(arr[3].AsInt * 0.01);
        savemeCostF = arr[4].AsFloat;
        rewCellShowProb = arr[5][0].AsInt;
        rewCellConfigIndx = arr[5][1].AsInt;
        lossesDeltaCenti = arr[6].AsFloat;
    }

    private static readonly List<RewardCellConfig> lstTmpRCC = [];

    /// <summary>One of the kinds of reward cell that this level may show; none when no kind fits.</summary>
    public RewardCellConfig? GetRewardCellConfig(int levelNum,
        Dictionary<string, RewardCellConfig> mapRewCellConfigs, List<List<string>> levelRewConfigKeysArr)
    {
        lstTmpRCC.Clear();
        if (rewCellConfigIndx >= 0 && rewCellConfigIndx < levelRewConfigKeysArr.Count)
            foreach (var key in levelRewConfigKeysArr[rewCellConfigIndx])
                if (mapRewCellConfigs.TryGetValue(key, out var c) && levelNum >= c.minLevel) lstTmpRCC.Add(c);
        return lstTmpRCC.Count == 0 ? null : lstTmpRCC.PickRandom();
    }
}
