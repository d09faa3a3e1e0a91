namespace DuridaRuvir;

// The progress indices: index 0 is the player's experience level. An index's id is its place in the list.
public sealed partial class PlayerProgressService
{
    private readonly List<ProgressIndex> progressIndices = new(4);

    /// <summary>
    /// An index of that name is replaced in its place: the others keep theirs, also when the settings no longer name all of them.
    /// </summary>
    public void AddOrUpdateProgressIndex(string name, int progress, IReadOnlyList<int> bandThresholds)
    {
        int i = progressIndices.FindIndex(p => p.GetName() == name);
        var index = new ProgressIndex(name, progress, bandThresholds);
        if (i < 0) progressIndices.Add(index);
        else progressIndices[i] = index;
    }

    public void IncrementProgressIndex(int progressIndexId, int increment, bool bTrack)
    {
        if (GetProgressIndexSafe(progressIndexId) is not { } index)
        {
            Log.Error($"Progress index {progressIndexId} does not exist");
            return;
        }
        index.Increment(increment);
        if (!bTrack) return;
        UtilExt.GA_AddMetric_ProgressIncrement(progressIndexId, increment);
        UtilExt.GA_LogEvent("Transaction_Increment", "Progress ID: " + Util.ToString(progressIndexId),
            Util.Format("prog:{0}", index.GetProgress()), increment);
    }

    public int GetTotalProgressIndices() => progressIndices.Count;
    public int GetProgress(int id) => progressIndices[id].GetProgress();
    public string GetProgressName(int id) => progressIndices[id].GetName();
    public int GetProgressBandIndex(int id) => progressIndices[id].GetBandIndx();
    public int GetProgressLevel(int id) => progressIndices[id].GetBandIndx() + 1;
    public int GetProgressBandThreshold(int id) => progressIndices[id].GetBandThreshold();
    public int GetProgressNextBandThreshold(int id) => progressIndices[id].GetNextBandThreshold();
    public int GetPointsNeededToProgressToNextLevel(int id) => progressIndices[id].GetPointsNeededToProgressToNextLevel();
    public void AddProgressIndexObserver(int id, ProgressIndex.Observer o) => progressIndices[id].AddObserver(o);

    public static ProgressIndex? GetProgressIndexSafe(int id) =>
        m_Instance is { } s && id >= 0 && id < s.progressIndices.Count ? s.progressIndices[id] : null;

    /// <summary>0 when there is no such index.</summary>
    public static int GetProgressLevelSafe(int id) => GetProgressIndexSafe(id) is { } p ? p.GetBandIndx() + 1 : 0;

    public static string? GetProgressBandString(int id) =>
        GetProgressIndexSafe(id)?.GetBandThreshold().ToString(CultureInfo.InvariantCulture);
}
