namespace DuridaRuvir;

// Copies that the player does not see: the progress of players who pay without an account, and pictures for whoever looks into a fault.
public sealed partial class PlayerProgressService
{
    private Routine corTrySaveProgressToS3;

    /// <summary>A burst of requests becomes one backup, of what is there in the end.</summary>
    public void SaveProgressToS3()
    {
        if (!Online.IsThere) return;
        corTrySaveProgressToS3.Stop();
        corTrySaveProgressToS3 = Run(TrySaveProgressToS3());
    }

    private async Routine TrySaveProgressToS3()
    {
        await Wait.RealSeconds(2);
        while (HUDFPS.IsInPerformanceCriticalSection() || !UtilExt.IsNetworkReachable()) await Wait.RealSeconds(0.5f);
        var body = Json.NewObject();
        body["document"] = json.ToString();
        PutObject("/backups", body, static done =>
        {
            var action = done ? "Success" : "Fail";
            UtilExt.GA_LogEvent("SaveProgressToS3", action, fullName: "SaveProgressToS3" + action, evCode: done ? "SPSS" : "SPSF");
        });
    }

    /// <summary>Only after the player has agreed: a picture shows whatever is on the screen.</summary>
    /// <param name="picture">PNG or JPEG.</param>
    public void PostPublicObject(byte[] picture, string note, Action<bool>? callback)
    {
        var body = Json.NewObject();
        (body["picture"], body["note"]) = (Convert.ToBase64String(picture), note);
        PutObject("/pictures", body, callback);
    }

    /// <summary>On any thread, also while the main one hangs.</summary>
    /// <param name="report">An ASCII text, compressed.</param>
    public static void PostReport(byte[] report, string note)
    {
        var body = Json.NewObject();
        (body["report"], body["note"]) = (Convert.ToBase64String(report), note);
        Online.SendAtOnce("PUT", "/reports", body);
    }

    private static void PutObject(string path, Json body, Action<bool>? callback)
    {
        UtilExt.GA_LogEvent("UploadToS3", "Start", path, evCode: "USBg");
        Online.Ask("PUT", path, body, a =>
        {
            if (a.Ok) UtilExt.GA_LogEvent("UploadToS3", "Success", evCode: "USSu");
            else UtilExt.GA_LogEvent("UploadToS3", "Fail", $"{a.Status} {a.Error}", fullName: "UploadToS3Failed", evCode: "USFl");
            callback?.Invoke(a.Ok);
        });
    }
}
