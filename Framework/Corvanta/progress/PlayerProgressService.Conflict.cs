namespace DuridaRuvir;

// Two computers, two sets of progress: the one online counts, and what was here is kept until the player has chosen, if it was more.
public sealed partial class PlayerProgressService
{
    /// <summary>The document has changed under the game: nothing is saved until that has dealt with it.</summary>
    public volatile bool bSyncConflictDetected;
    /// <summary>Told while the player still has what was here.</summary>
    public static Action? callbackOnConflictsResolved { get; set; }
    private bool bBeingDeleted;

    private static string ConflictPath => Path.Combine(Platform.DataFolder, "localProgress.txt");

    public void ClearSyncConflictDetectedFlag() => bSyncConflictDetected = false;
    public bool HasConflictedLocalProgress() => File.Exists(ConflictPath);
    public void DeleteConflictedLocalProgress() => UtilExt.FileDelete(ConflictPath);

    /// <returns>It is on the disk, and what was set aside is needed no more.</returns>
    public bool LoadConflictedLocalProgress() => LoadProgressFromFile(ConflictPath);

    private void TakeOver(ProgressStore.Copy theirs)
    {
        SaveToDatasetLocal(false);
        Disk.Finish();
        var ours = store.Get() ?? "{}";
        if (ours == theirs.Document)
        {
            store.TakeOver(theirs);
            return;
        }
        prevProgressNum = funcGetProgressNum?.Invoke() ?? 0;
        float spent = totalIAPSpend;
        if (!store.IsSameAsCopy) UtilExt.GA_LogEvent("SyncConflict", SyncedDataset, evCode: "SyCn");
        callbackOnConflictsResolved?.Invoke();
        // Kept first: a kill at any moment leaves one of the two, or both.
        if ((prevProgressNum > 0 || spent > 0) && !UtilExt.FileWriteAllText(ConflictPath, ours))
            throw new IOException("What is here could not be set aside");
        if (!store.TakeOver(theirs)) throw new IOException("What is online could not be kept");
        bSyncConflictDetected = true;
        LoadFromDatasetLocal();
        if ((funcGetProgressNum?.Invoke() ?? 0) >= prevProgressNum && totalIAPSpend >= spent) DeleteConflictedLocalProgress();
    }

    /// <summary>
    /// Empties the copy online. From here on nothing is saved or sent, or it would come back: only a failure lets the game go on.
    /// </summary>
    public void ClearFromServer(Action callbackClearSuccess, Action<string> callbackClearFail)
    {
        bBeingDeleted = true;
        corTrySaveProgressToS3.Stop(); // a backup that still waits
        store.Empty(failure =>
        {
            if (failure is null)
            {
                callbackClearSuccess();
                return;
            }
            bBeingDeleted = false;
            callbackClearFail(failure);
        });
    }
}
