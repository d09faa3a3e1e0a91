namespace DuridaRuvir;

// When the system gives the game another folder than last time, files that only the old one has come along.
public partial class Splash
{
    private const string KeyLastFolder = "LastUsedPersistentDataPath";
    /// <summary>Names of the files that move.</summary>
    public string[] persistentPathChangeFilesToCopy = [];

    private void ProcessPersistentPathChange()
    {
        string from = Prefs.GetText(KeyLastFolder), to = Platform.DataFolder;
        Prefs.SetText(KeyLastFolder, to);
        if (persistentPathChangeFilesToCopy.Length == 0 || from.Length == 0 || AnalyticsService.IsFirstLaunch()) return;
        if (string.Equals(from, to, StringComparison.OrdinalIgnoreCase)) return;
        UtilExt.GA_LogEvent("ProcessPersistentPathChange", "PathChanged", Util.Format("Old: {0}, New: {1}", from, to));
        foreach (var name in persistentPathChangeFilesToCopy)
            try
            {
                string old = Path.Combine(from, name), now = Path.Combine(to, name);
                if (!File.Exists(old)) UtilExt.GA_LogEvent("ProcessPersistentPathChange", "pathFromDoesNotExist", "pathFrom: " + old);
                // A folder that was copied by hand holds newer files than the one it came from: those stay.
                else if (!File.Exists(now)) File.Move(old, now);
            }
            catch (Exception e) when (SafeFile.IsRefusal(e))
            {
                UtilExt.GA_LogException(e);
            }
    }
}
