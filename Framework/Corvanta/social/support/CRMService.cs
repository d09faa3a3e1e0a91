namespace DuridaRuvir;

/// <summary>
/// Asks now and then for commands of the support, takes them off the server and carries them out, in this order: none is ever carried out
/// twice. Without a server there are none.
/// </summary>
public sealed partial class CRMService : Service<CRMService, CRMService.Observer>
{
    public interface Observer;

    private const float SecsUntilNextTry = 30, SecsUntilNextDelete = 60, LongestWait = 3600;

    public static int CommandsFetchPeriodSecs = 7200;

    private int nSuccessiveFetchFails;

    protected override void FirstFrame()
    {
        if (Online.IsThere) Run(corFetchCommands());
    }

    private async Routine corFetchCommands()
    {
        await Wait.Until(PlayerProgressService.IsInitialized);
        float pause = AppSettingsService.GetIntVal("CRMService.CommandsFetchInitDelaySecs", 30, false);
        while (true)
        {
            await Yielders.WaitUnscaledTime(pause);
            await Yielders.PerformanceCriticalSecEnd;
            bool ended = false;
            List<string>? texts = null, times = null;
            var id = PlayerProgressService.GetCachedIdentityId();
            if (LeaderboardsService.Get()?.FetchCRMCommands(id, (t, s) => (texts, times, ended) = (t, s, true), () =>
                ended = true) != true)
            {
                pause = SecsUntilNextTry;
                continue;
            }
            while (!ended) await Wait.NextFrame;
            pause = texts is null ? SecsAfterFailure() : CommandsFetchPeriodSecs;
            if (texts is null) continue;
            nSuccessiveFetchFails = 0;
            if (times!.Count > 0) await corTake(id, texts, times);
        }
    }

    /// <summary>Twice as long each time, up to an hour; not all players at once.</summary>
    private float SecsAfterFailure() =>
        Math.Min(LongestWait, SecsUntilNextTry + 5 * (MathF.Pow(2, Math.Min(nSuccessiveFetchFails++, 12)) - 1) + Rng.Range(0f, 2f));

    private async Routine corTake(string id, List<string> texts, List<string> times)
    {
        for (bool deleted = false; !deleted;)
        {
            bool ended = false;
            LeaderboardsService.m_Instance.ClearCRMCommands(id, times, () => deleted = ended = true, () => ended = true);
            while (!ended) await Wait.NextFrame;
            if (!deleted) await Yielders.WaitUnscaledTime(SecsUntilNextDelete);
            // Somebody else plays here by now; the records are still his.
            if (PlayerProgressService.GetCachedIdentityId() != id) return;
        }
        // The oldest first, so that the latest word holds.
        for (int i = texts.Count - 1; i >= 0; i--)
            foreach (var command in Read(texts[i], id)) await corApply(command);
    }

    /// <summary>What cannot be read is reported and holds up nothing else.</summary>
    private static List<CRMCommand> Read(string text, string id)
    {
        var commands = new List<CRMCommand>();
        if (text.Length == 0) return commands;
        if (Json.Parse(text) is not { IsArray: true } list) Report(text);
        else
            foreach (var jn in list.Items)
                if (CRMCommand.Read(jn) is { } command && command.awsID == id) commands.Add(command);
                else Report(jn.ToString());
        return commands;

        static void Report(string what) =>
            UtilExt.GA_LogEvent("CRMApplyCommand_Fail", what, "", evCode: "CCAF");
    }

    private async Routine corApply(CRMCommand command)
    {
        await Yielders.PerformanceCriticalSecEnd;
        UtilExt.GA_LogEvent("CRMApplyCommand", command.GetFullName(), command.val, evCode: "CCAp");
        // A message is not lost to another one, and nobody else writes the progress anew meanwhile.
        while (command.type == eCRMCommandType.Message && DialogService.Get().IsDialogActive()
            || PlayerProgressService.Get() is { bCloudSyncInProgress: true }) await Wait.NextFrame;
        try
        {
            Apply(command);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            UtilExt.GA_LogExceptionFormat("CRMSerice.ApplyCommands fail. cmd:{0}", false, command);
        }
    }
}
