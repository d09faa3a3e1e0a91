namespace DuridaRuvir;

// What a new player has.
public partial class Splash
{
    public const string keyCommodities = "Commodities", keyDiamonds = "Diamonds", keyLives = "Lives",
        keyProgressIndices = "ProgressIndices";

    private static readonly int[] BandsOfBalances =
        [0, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000, 50000, 100000, 200000, 500000, 1000000, 2000000, 5000000, 10000000];
    private static readonly int[] BandsOfIndices = [0, 50, 100, 200, 500, 1000, 2000, 5000, 10000];

    private static IReadOnlyList<Json> IndicesOfSettings =>
        AppSettingsService.Get()?.GetJson()?["ProgressService"]["ProgressIndices"].Items ?? [];

    /// <summary>
    /// Rebuilds the diamond and coin accounts and the progress indices from a document; a new player's gets its starting values first.
    /// </summary>
    public static void InitCommodityService(Json jn)
    {
        CheckAndLoadInitComodityAndProgressIndicesValues(jn);
        foreach (var name in (ReadOnlySpan<string>)[keyDiamonds, keyLives])
            CommodityService.m_Instance.AddOrUpdateCommodityAccount(name, jn[keyCommodities][name].AsInt, BandsOfBalances, true);
        foreach (var index in IndicesOfSettings)
            AddOrUpdateProgressIndex(index["Name"].AsText, jn[keyProgressIndices][index["Name"].AsText].AsInt, index["BandThresholds"]);
    }

    /// <summary>Fills in what is missing, and only that, when the document holds no diamonds.</summary>
    public static void CheckAndLoadInitComodityAndProgressIndicesValues(Json jn)
    {
        DropDebts(jn[keyCommodities]);
        if (jn[keyCommodities].Has(keyDiamonds)) return;
        if (jn.Has(keyCommodities))
            UtilExt.GA_LogException(Util.Format("PlayerProgress {0} node exists but {1} node does not exist. This should never happen.",
                keyCommodities, keyDiamonds), false);
        var balances = jn.ObjectAt(keyCommodities);
        balances[keyDiamonds] = AppSettingsService.GetStringVal("ProgressService.InitDiamonds", "20");
        if (!balances.Has(keyLives)) balances[keyLives] = AppSettingsService.GetStringVal("ProgressService.InitLives", "5");
        var indices = jn.ObjectAt(keyProgressIndices);
        foreach (var index in IndicesOfSettings)
            if (index["Name"].AsText is var name && !indices.Has(name)) indices[name] = index["InitVal"].AsInt;
    }

    /// <summary>Nobody can owe anything: such a balance is a fault, and as good as none.</summary>
    private static void DropDebts(Json balances)
    {
        foreach (var (name, otherwise) in ((string, string)[])[(keyDiamonds, "20"), (keyLives, "5")])
            if (balances[name].AsInt < 0) balances[name] = AppSettingsService.GetStringVal("ProgressService.Init" + name, otherwise);
    }

    public static void AddOrUpdateProgressIndex(string indexName, int progress, Json jnBands) =>
        PlayerProgressService.Get()?.AddOrUpdateProgressIndex(indexName, progress,
            jnBands.IsArray ? [.. jnBands.Items.Select(static b => b.AsInt)] : BandsOfIndices);
}
