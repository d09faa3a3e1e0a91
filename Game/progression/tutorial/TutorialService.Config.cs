/*
 * Keeps the list of lessons: read from a text resource, then changed by operations that come with
 * the settings. OnAppSettingsUpdating fills the list if it is empty and hands the operations to
 * UpdateConfig, which runs them in their order. A reset among them swaps in lessons as built, and
 * operations after it work on those. Lessons are found by key and messages by their text.
 */
namespace DuridaRuvir;

// The list of the lessons, and what the settings change in it.
public sealed partial class TutorialService
{
    /// <summary>
    /// Parses anew at each call, so a reset gets lessons that no operation has touched.
    /// </summary>
    private static List<Tutorial> GetBuildConfig() =>
        Tutorial.Read(Json.Parse(Resources.Text("Text/TutorialConfig") ?? "[]") ?? Json.NewObject());

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        // The operations look lessons up by key, so the list must be there before them.
        if (tutorials.Count == 0) tutorials = GetBuildConfig();
        UpdateConfig(jnSettings[keyStrTut]["Config"]);
    }

    /// <summary>
    /// Being the current lesson is not enough: its showing must be running or a message must be up.
    /// </summary>
    private bool IsOnScreen(Tutorial t) => t == currTutorial && (showing.IsRunning || UITutorial.HasMessage);

    /// <summary>
    /// Every update of the settings runs all operations again, on the list as it is. The lesson on the screen is left alone.
    /// </summary>
    public void UpdateConfig(Json operations)
    {
        foreach (var op in operations.Items)
        {
            if (op["RootOperation"].AsText == "ResetToBuildState")
            {
                ResetConfigToBuildState();
                continue;
            }
            string key = op["Key"].AsText, text = op["MsgStr"].AsText, after = op["AddAfterMsgStr"].AsText,
                operation = op["Operation"].AsText;
            // A key that is not found is logged, and the other operations still run.
            if (tutorials.Find(t => t.key == key) is not { } tutorial)
            {
                UtilExt.GA_LogExceptionFormat("TutorialConfig Key not found: {0}", false, key);
                continue;
            }
            if (IsOnScreen(tutorial)) continue;
            var msg = tutorial.msgs.Find(m => m.Message == text);
            int place = tutorial.msgs.FindIndex(m => m.Message == after);
            // A message that exists is changed by any operation but Remove, even by Add. So an Add
            // that comes again with the next settings does not insert it twice.
            if (msg is not null && operation == "Remove") tutorial.msgs.Remove(msg);
            else if (msg is not null) msg.UpdateConfig(op["KVP"]);
            else if (operation != "Add")
                UtilExt.GA_LogExceptionFormat("TutorialConfig MsgStr:{0} not found for Key:{1}", false, text, key);
            else if (after.Length == 0)
                UtilExt.GA_LogExceptionFormat(
                    "TutorialConfig MsgStr:{0} has operation 'Add' but 'AddAfterMsgStr' is not specified for Key:{1}", false, text, key);
            else if (place < 0)
                UtilExt.GA_LogExceptionFormat("TutorialConfig MsgStr:{0} 'AddAfterMsgStr':{2} not found for Key:{1}", false, text,
                    key, after);
            else
            {
                var added = new TutorialMessage { Message = text };
                added.UpdateConfig(op["KVP"]);
                // Right behind the named message: with A and B, adding X after A gives A, X, B. A
                // later Y after A comes before X.
                tutorial.msgs.Insert(place + 1, added);
            }
        }
        // A lesson that has begun but is not on the screen goes on with what it has now.
        tutorials.RemoveAll(static t => t.msgs.Count == 0);
        // A reset may have put another object in the list under the same key, or the messages may
        // have moved.
        if (currTutorial is not null && !IsOnScreen(currTutorial)) InitCurrentTutorial();
    }

    public void ResetConfigToBuildState()
    {
        foreach (var built in GetBuildConfig())
        {
            int i = tutorials.FindIndex(t => t.key == built.key);
            // Brings back a lesson that was dropped when it had no messages left. Lessons whose
            // key is not in the built list stay as they are.
            if (i < 0) tutorials.Add(built);
            else if (!IsOnScreen(tutorials[i]))
            {
                (built.bCompleted, built.nAttempts) = (tutorials[i].bCompleted, tutorials[i].nAttempts);
                // What the player has done was carried over just before, so a completed lesson
                // stays completed; the messages are those of the build again.
                tutorials[i] = built;
            }
        }
    }
}
