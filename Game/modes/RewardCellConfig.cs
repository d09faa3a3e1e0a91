namespace DuridaRuvir;

/// <summary>A kind of reward cell: what it may pay, and what taking it costs in chance.</summary>
public sealed class RewardCellConfig
{
    public string key = "";
    public int minLevel, rewCellProb;
    /// <summary>Type (0 diamonds, 1 coins) and amount; one of them is shown.</summary>
    public List<(int type, int amount)> rewards = [];

    public static void ReadAll(Json configs, Dictionary<string, RewardCellConfig> into)
    {
        into.Clear();
        foreach (var jn in configs.Items)
        {
            var c = new RewardCellConfig
            {
                key = jn["key"].AsText, minLevel = jn["MinLevel"].AsInt,
                rewCellProb = jn["RewCellProb"].AsInt
            };
            var r = jn["Rewards"];
            for (int i = 0; i + 1 < r.Count; i += 2)
                if (r[i].AsText is "0" or "1") c.rewards.Add((r[i].AsInt, r[i + 1].AsInt));
                else Log.Error($"Reward cell '{c.key}' pays something unknown: {r[i].AsText}");
            into[c.key] = c;
        }
    }

    public static List<List<string>> ReadKeyLists(Json arr)
    {
        var lists = new List<List<string>>();
        foreach (var jn in arr.Items)
        {
            List<string>? keys = null;
            Util.CSVToList_string(jn.AsText, ref keys);
            lists.Add(keys);
        }
        return lists;
    }
}
