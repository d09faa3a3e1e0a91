namespace DuridaRuvir;

/// <summary>What the settings say of one slot.</summary>
/// <param name="key">Its name in reports: "Native_Menu".</param>
/// <param name="placementIDNoMed">Asked for while no other networks serve through this one; empty for the same.</param>
/// <param name="indx">Its rank: 0 is the most wanted.</param>
public sealed record NativeAdPlace(string key, string placementID, string placementIDNoMed = "", bool bRewarded = true, int indx = -1)
{
    /// <summary>Reads "key:network,placement[,rewarded[,placement without mediation]]"; null for anything else.</summary>
    public static (string Network, NativeAdPlace Place)? Parse(string line, int indx)
    {
        if (line.Split(':', StringSplitOptions.TrimEntries) is not [var key, var rest, ..]
            || rest.Split(',', StringSplitOptions.TrimEntries) is not [var network, var id, .. var more]) return null;
        bool rewarded = true;
        if (more.Length > 0 && !bool.TryParse(more[0], out rewarded)) return null;
        return (network, new(key, id, more.Length > 1 ? more[1] : "", rewarded, indx));
    }
}
