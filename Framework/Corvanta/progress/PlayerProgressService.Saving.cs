using System.Buffers;

namespace DuridaRuvir;

// Saving. The document is written between two frames, into letters that are there already, which takes no time to speak of and no memory;
// it reaches the disk beside them.
public sealed partial class PlayerProgressService : TimerService.TimerCallback
{
    private const int MinFramesBetweenSaves = 120;
    private const string SaveDelayedTimer = "SAVEDELAYED";

    private int lastSaveFrame = -MinFramesBetweenSaves;
    private double lastSaveUnscaledTime = double.NegativeInfinity;
    private int SecsBetwDelayedSaves = 300;

    // ---- when

    private bool saveDue;

    /// <summary>
    /// Something happened that must not be lost: it is saved at the end of this frame, together with all that belongs to it. So a payment
    /// and what was paid for are on the disk both or neither, as long as both happen in one frame.
    /// </summary>
    public static void SaveNow()
    {
        if (m_Instance is not { } service) return;
        service.saveDue = true;
        // Whoever looks away gets no further frame.
        if (!World.HasFocus) service.SaveWhatIsDue();
    }

    protected override void LateUpdate()
    {
        HearOfTheDisk();
        SaveWhatIsDue();
    }

    private void SaveWhatIsDue()
    {
        if (saveDue && m_Initialized) SaveToDatasetLocal(false);
    }

    /// <summary>At once, with everything as it is now. With the check on, at most once in 120 frames.</summary>
    public void Save(bool bLastSaveFrameCheckON = true)
    {
        if (m_Initialized) SaveToDatasetLocal(bLastSaveFrameCheckON);
    }

    public void SaveToDataset() => SaveToDatasetLocal(true);

    /// <summary>Skips the saves with the check of the next 120 frames. From any thread.</summary>
    public void SetLastSaveFrameToNow() => Volatile.Write(ref lastSaveFrame, Time.FrameCount);

    /// <summary>
    /// A save some time later, outside the timing-critical phases of a kick; dropped when the last one was not long ago.
    /// </summary>
    public void SaveDelayed(float delaySecs = 0.65f)
    {
        if (Time.UnscaledTime - lastSaveUnscaledTime >= SecsBetwDelayedSaves)
            TimerService.Get()?.StartRealTimer(delaySecs, this, SaveDelayedTimer);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        if (userString == SaveDelayedTimer) HUDFPS.ExecuteInNonPerformanceCriticalSection(() => Save());
    }

    // ---- what

    private void SaveToDatasetLocal(bool bLastSaveFrameCheckON)
    {
        if (bLastSaveFrameCheckON && Time.FrameCount - Volatile.Read(ref lastSaveFrame) < MinFramesBetweenSaves) return;
        SetLastSaveFrameToNow();
        if (!bLoadFromDatasetLocalDone || !m_Initialized || bSyncConflictDetected || bBeingDeleted) return;
        saveDue = false;
        Keep(Ledger.To(json));
        CommodityService.m_Instance.Keep(Ledger.To(json));
        WriteObservers();
        TimerService.Get()?.StoreTotals();
        lock (written)
        {
            written.ResetWrittenCount();
            json.Write(written);
            bIdentified = GetCachedIdentityId().Length > 0;
            has = PlayerHas.Now;
            saves++;
        }
        Disk.Later(write ??= Write);
    }

    /// <summary>As it was last saved; empty: as it was loaded. Shared with whoever writes beside the frames.</summary>
    private readonly ArrayBufferWriter<char> written = new(1 << 16);
    private bool bIdentified;
    /// <summary>By what was last saved, and by what is on the disk.</summary>
    private PlayerHas has;
    private string hasKept = "";
    private Action? write;

    /// <summary>
    /// When one of them throws, the document is put back and the others write again: half a node is worse than the one from before.
    /// </summary>
    private void WriteObservers()
    {
        List<Observer>? failed = null;
        while (true)
        {
            int failures = failed?.Count ?? 0;
            foreach (var o in observers.All)
            {
                if (failed?.Contains(o) == true) continue;
                try
                {
                    o.Keep(Ledger.To(json));
                }
                catch (Exception e)
                {
                    UtilExt.GA_LogException(e);
                    (failed ??= []).Add(o);
                    break;
                }
            }
            if (failed is null || failed.Count == failures) return;
            var before = Json.Parse(written.WrittenCount > 0 ? new string(written.WrittenSpan) : jsonStringLast)!;
            json.Clear();
            foreach (var key in before.Keys) json[key] = before[key];
        }
    }

    // ---- beside the frames

    /// <summary>Saves are numbered: the last one asked for, the last one that the disk took or refused, and whether it refused.</summary>
    private int saves, answered;
    private volatile bool refused, changed;
    /// <summary>Saves asked for since the start.</summary>
    public int Saves => saves;

    /// <summary>The newest: it holds all that was asked for before.</summary>
    private void Write()
    {
        string text;
        int number;
        bool identified, kept;
        string code;
        lock (written)
        {
            (number, identified, code) = (saves, bIdentified, has.Code);
            if (number == answered) return;
            kept = code == hasKept && written.WrittenSpan.SequenceEqual(jsonStringLast);
            text = kept ? jsonStringLast : new string(written.WrittenSpan);
        }
        if (!kept)
        {
            kept = store.Put(text, code);
            if (kept) (jsonStringLast, hasKept) = (text, code);
            if (!identified) UtilExt.FileWriteAllText(GetProgressDumpPath(), text);
            else if (kept && File.Exists(GetProgressDumpPath())) UtilExt.FileDelete(GetProgressDumpPath());
            changed = true;
        }
        refused = !kept;
        // The clock of the time away and the player's options go with it.
        Prefs.Flush();
        Volatile.Write(ref answered, number);
    }

    // ---- and then

    private static readonly List<(int Save, Action Action)> onceSaved = [];
    private int heard;
    private bool bSaveFailedShown;

    /// <summary>Runs the action once the disk holds everything as it is now.</summary>
    public static void OnceSaved(Action action) => onceSaved.Add(((m_Instance?.saves ?? 0) + 1, action));

    /// <summary>Waits for the disk: for the end of the program, where no frame follows.</summary>
    public void FinishSaving()
    {
        Disk.Finish();
        HearOfTheDisk();
    }

    private void HearOfTheDisk()
    {
        // On stepped clocks two runs must be equal, however fast the disk is.
        if (heard != saves && Scenes.WaitForWorkers) Disk.Finish();
        int number = Volatile.Read(ref answered);
        // What may be replaced by another copy in a moment is not safe yet.
        if (!refused && !bCloudSyncInProgress && onceSaved.Count > 0 && onceSaved[0].Save <= number) RunOnceSaved(number);
        if (number == heard) return;
        heard = number;
        if (changed) lastSaveUnscaledTime = Time.UnscaledTime;
        changed = false;
        if (refused && !bSaveFailedShown) HUDFPS.ExecuteInNonPerformanceCriticalSection(ShowProgressSaveFailedMsg);
        // Every save tries again; the player is told once until one succeeds.
        bSaveFailedShown = refused;
    }

    private static void RunOnceSaved(int number)
    {
        while (onceSaved.Count > 0 && onceSaved[0].Save <= number)
        {
            // Taken out first: nothing is done twice, and what one of them asks for waits for the next save.
            var action = onceSaved[0].Action;
            onceSaved.RemoveAt(0);
            try { action(); } catch (Exception e) { Log.Exception(e); }
        }
    }

    public static void ShowProgressSaveFailedMsg() =>
        DialogService.Get().ShowMessge(Loc("Save Failed"), Loc("msgNoFreeSpaceOrWriteAccess"), MessageBoxType.OK);
}
