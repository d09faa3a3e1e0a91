namespace DuridaRuvir;

// Two computers, two sets of progress: the one online counts. Only if something was done at both since they were the same, what was here
// is kept until the player has chosen.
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
    public bool LoadConflictedLocalProgress()
    {
        playerType = ePlayerType.Unknown;
        return ProgressFromString(UtilExt.FileReadAllText(ConflictPath), store.PutBack);
    }

    /// <returns>The other computers will learn of it.</returns>
    public bool KeepProgressFromElsewhere() => store.TellChoice();

    private int takeOvers;

    /// <summary>Something was done here since this and the copy were the same.</summary>
    private bool IsNewsHere => IsNewsSince(store.Had);
    private static bool IsNewsSince(string had) => had.Length > 0 ? had != PlayerHas.Now.Code : !PlayerHas.Now.IsNewcomer;

    private void TakeOver(ProgressStore.Copy theirs)
    {
        SaveToDatasetLocal(false);
        Disk.Finish();
        var (ours, clock) = (store.Get() ?? "{}", TimerService.Get()!.m_TotalTimeSinceFirstLaunch);
        if (ours == theirs.Document)
        {
            store.TakeOver(theirs, clock);
            store.NoteHad(PlayerHas.Now.Code);
            return;
        }
        prevProgressNum = funcGetProgressNum?.Invoke() ?? 0;
        float spent = totalIAPSpend;
        // Of two that are the same in all that the player would see, one will do.
        bool asks = theirs.IsErased ? !PlayerHas.Now.IsNewcomer : IsNewsSince(theirs.Parted) && theirs.Has != PlayerHas.Now.Code;
        if (theirs.IsErased) LogSync("Dataset deleted", SyncedDataset, "CSDD");
        if (asks) UtilExt.GA_LogEvent("SyncConflict", theirs.IsErased ? "Dataset deleted" : SyncedDataset,
            evCode: theirs.IsErased ? "SCDD" : "SyCn");
        callbackOnConflictsResolved?.Invoke();
        // Kept first: a kill at any moment leaves one of the two, or both. What was paid for is never given up unasked.
        if ((asks || spent > 0) && !UtilExt.FileWriteAllText(ConflictPath, ours))
            throw new IOException("What is here could not be set aside");
        if (!store.TakeOver(theirs, clock)) throw new IOException("What is online could not be kept");
        takeOvers++;
        bSyncConflictDetected = true;
        LoadFromDatasetLocal();
        store.NoteHad(PlayerHas.Now.Code);
        if (asks || totalIAPSpend < spent) return;
        DeleteConflictedLocalProgress();
        ClearSyncConflictDetectedFlag();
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
