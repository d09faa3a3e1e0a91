namespace DuridaRuvir;

// Messages and corrections from the support to this player. Only the server's own tool writes them.
public sealed partial class LeaderboardsService
{
    /// <summary>False when no request may begin now. The texts and times of the records come as two lists, newest first.</summary>
    public bool FetchCRMCommands(string awsID, Action<List<string>, List<string>> successCallback, Action failCallback)
    {
        if (awsID.Length == 0 || PlayerProgressService.CheckAWSFail(null, false)) return false;
        bFetchingScoresInProcess = true;
        Online.Ask("GET", "/commands", null, answer =>
        {
            bFetchingScoresInProcess = false;
            if (answer.Ok)
            {
                var records = answer.Body["commands"].Items;
                successCallback([.. records.Select(static r => r["cmds"].AsText)], [.. records.Select(static r => r["tStmp"].AsText)]);
                return;
            }
            UtilExt.GA_LogEvent("FetchCRMCommands", "Fail", Util.ToString(answer.Status), fullName: "FetchCRMCommandsFail",
                evCode: "FCCF");
            failCallback();
        });
        return true;
    }

    /// <summary>Takes the records away. One of the callbacks runs later.</summary>
    public void ClearCRMCommands(string awsID, List<string> cmdTimeStamps, Action callbackSuccess, Action callbackFail)
    {
        if (PlayerProgressService.CheckAWSFail(null, false))
        {
            TimerService.Get()?.ExecuteOnNextUpdate(callbackFail);
            return;
        }
        bSubmittingInProcess = true;
        Event("Start", "", "CCCB");
        var times = Json.NewArray();
        foreach (var t in cmdTimeStamps) times.Add(t);
        var body = Json.NewObject();
        body["tStmps"] = times;
        Online.Ask("DELETE", "/commands", body, answer =>
        {
            bSubmittingInProcess = false;
            if (answer.Ok) Event("Success", "awsID: " + awsID, "CCCS");
            else Event("Fail", Util.Format("awsID: {0}, {1}", awsID, answer.Status), "CCCF", "ClearCRMCommandFail");
            (answer.Ok ? callbackSuccess : callbackFail)();
        });

        static void Event(string action, string label, string evCode, string fullName = "") =>
            UtilExt.GA_LogEvent("ClearCRMCommand", action, label, fullName: fullName, evCode: evCode);
    }
}
