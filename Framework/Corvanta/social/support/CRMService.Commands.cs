/*
 * Carries out one support command: it shows a message, sets or raises a preference, changes one
 * value of the progress, or has the progress saved. The progress commands differ only in the
 * function they hand to ChangeProgress. A number that cannot be read, or a whole sum that
 * overflows, throws out of Apply into corApply, which reports the command and goes on with the
 * next.
 */
namespace DuridaRuvir;

// What each command does.
public sealed partial class CRMService
{
    private static void Apply(CRMCommand c)
    {
        var key = string.Join('.', c.keys);
        switch (c.type)
        {
            case eCRMCommandType.Message:
                DialogService.Get().ShowMessge(Loc("Customer Support"), c.val, MessageBoxType.OK, null, null,
                    bPauseResumeTimeScale: true);
                break;
            case eCRMCommandType.SetPlayerPrefs:
                // A bool is stored as an int, and only the exact text "true" gives 1. An unknown
                // valType changes no value.
                if (c.valType == "int") Prefs.SetInt(key, Whole(c.val));
                else if (c.valType == "bool") Prefs.SetInt(key, c.val == "true" ? 1 : 0);
                else if (c.valType == "float") Prefs.SetFloat(key, Real(c.val));
                else if (c.valType == "string") Prefs.SetText(key, c.val);
                Prefs.FlushLater();
                break;
            case eCRMCommandType.AddPlayerPrefs:
                if (c.valType == "int") Prefs.SetInt(key, checked(Prefs.GetInt(key) + Whole(c.val)));
                else if (c.valType == "float") Prefs.SetFloat(key, Prefs.GetFloat(key) + Real(c.val));
                Prefs.FlushLater();
                break;
            case eCRMCommandType.SetPlayerProgress:
                ChangeProgress(c.keys, _ => c.val);
                break;
            case eCRMCommandType.AddPlayerProgress when c.valType == "int":
                // Read before ChangeProgress starts, so a bad number throws before anything is
                // saved or changed.
                int more = Whole(c.val);
                ChangeProgress(c.keys, old => checked(old.AsInt + more));
                break;
            case eCRMCommandType.AddPlayerProgress when c.valType == "float":
                float part = Real(c.val);
                ChangeProgress(c.keys, old => old.AsFloat + part);
                break;
            case eCRMCommandType.SaveProgressToS3:
                PlayerProgressService.Get()?.SaveProgressToS3();
                break;
        }
    }

    private static int Whole(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
    /// <summary>
    /// The invariant culture reads "1.5" alike on a machine whose decimal sign is a comma.
    /// </summary>
    private static float Real(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Everybody writes what he has, one value is changed, and everybody reads again.</summary>
    private static void ChangeProgress(IReadOnlyList<string> path, Func<Json, Json> change)
    {
        // An empty path has no last key, and path[^1] would throw.
        if (path.Count == 0 || PlayerProgressService.Get() is not { } progress) return;
        progress.Save(bLastSaveFrameCheckON: false);
        var node = PlayerProgressService.GetProgressJson()!;
        // For the keys a, b, c this goes down to a, then b; c is the value replaced below.
        foreach (var key in path.SkipLast(1)) node = node.ObjectAt(key);
        node[path[^1]] = change(node[path[^1]]);
        progress.OnJsonUpdatedFromDataset();
        PlayerProgressService.SaveNow();
    }
}
