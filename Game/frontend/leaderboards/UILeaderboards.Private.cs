/*
 * Lets the player hand out his id, paste the ids of others, remove them and tell others of the
 * list. Ids are kept in their real form and pass through Swapped whenever they are shown, copied
 * or shared; ReadIDs turns pasted ones back. A change is confirmed by Question, made in Service,
 * and then saved, logged and fetched again by Changed. Edit mode is a single flag, which
 * ShowPrivateHead and the making of the rows both read.
 */
namespace DuridaRuvir;

// The private list: players give each other their ids.
public sealed partial class UILeaderboards
{
    /// <summary>
    /// Counted in characters; a longer piece of a pasted text is dropped, not cut.
    /// </summary>
    private const int LongestID = 128;
    /// <summary>Whatever is in the clipboard, the progress has to stay of a size that the server takes.</summary>
    private const int MostAtOnce = 50;
    /// <summary>
    /// An id is shown with these signs exchanged, the same on every computer, and entered as it is shown.
    /// </summary>
    private static readonly string[] Pairs = ["ar", "eo", "_-", "17", "29", "46"];

    /// <summary>
    /// Set by Edit and taken back by ShowPrivateHead. The crosses on the rows follow it at the next
    /// Draw.
    /// </summary>
    private bool bPrivateLBEditMode;

    /// <summary>From an id to what is shown of it, and back.</summary>
    private static string Swapped(string id) => string.Concat(id.Select(static c =>
        Array.Find(Pairs, p => p.Contains(c)) is { } pair ? pair[0] == c ? pair[1] : pair[0] : c));

    /// <summary>The ids in a pasted text, which may be a friend's whole message; whatever else stands there is left out.</summary>
    private static List<string> ReadIDs(string text) =>
        [.. text.Split([',', '\n'], StringSplitOptions.TrimEntries).Where(static t => t.Length is > 0 and <= LongestID
            && t.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-')).Select(Swapped).Distinct()];

    private void ShowPrivateHead(eLeaderboardType type)
    {
        // Without a valid id of his own the player gets none of the private buttons, even on this
        // tab.
        bool isMine = type == eLeaderboardType.Private && PlayerProgressService.IsSocialIdValid();
        bool hasOthers = isMine && Service.GetPrivateLBParticipantIDs(s_lbGameMode).Count > 0;
        // Editing ends by itself when another list is shown or the last participant is gone, so
        // the mode is not still on when the player comes back.
        bPrivateLBEditMode &= hasOthers;
        goPrivateView.SetActive(hasOthers && !bPrivateLBEditMode);
        goPrivateEdit.SetActive(hasOthers && bPrivateLBEditMode);
        goHelp.SetActive(isMine && !bPrivateLBEditMode);
        // Here the passes are just hidden. Whether they appear is decided by Draw, once an answer
        // is there.
        if (!isMine) goSwap.SetActive(false);
        // Each sign stands in one pair at most, so swapping twice gives the id again: "a1x" is
        // shown as "r7x", and "r7x" is read as "a1x".
        lblPlayerID.Text = Swapped(PlayerProgressService.GetSocialId());
    }

    /// <summary>
    /// Called by Draw while the list has no participants; the friend's name and id keep the texts
    /// from the layout.
    /// </summary>
    private void ShowSwap(string me)
    {
        faceMe.Show("player");
        faceFriend.Show("friend");
        lblSwapName.Text = OwnName;
        lblSwapID.Text = Swapped(me);
    }

    private void OnBtnPrivateLBHelp()
    {
        DialogService.Get().ShowMessge(Loc("LB_Private"), Loc("LBPrHelpBody"), MessageBoxType.OK);
        Log("Info", "PLIn");
    }

    private void OnBtnPrivateLBEdit() => Edit(true);
    private void OnBtnPrivateLBEBack() => Edit(false);

    /// <summary>
    /// Asking again is what redraws: the head changes with the new request, the crosses when its
    /// answer is drawn. Nothing in the list itself changed, so no fresh fetch is demanded.
    /// </summary>
    private void Edit(bool on)
    {
        bPrivateLBEditMode = on;
        Ask(again: false);
    }

    private void OnBtnPrivateLBIDCopy()
    {
        Util.CopyToClipboard(Swapped(PlayerProgressService.GetSocialId()));
        MessageToast.Show(Loc("Copied"));
    }

    // ---- who is on it

    private void OnBtnPrivateLBEAdd()
    {
        var me = PlayerProgressService.GetSocialId();
        // ReadIDs gives real ids, so they can be compared with the player's own. His own is taken
        // out before the limit is applied and uses up none of the 50 places. From "see
        // you\nr7x,r7x" comes "a1x" once: the first piece has a space, the third is a double.
        var ids = ReadIDs(Util.GetClipboardString()).Where(id => id != me).Take(MostAtOnce).ToList();
        if (ids.Count == 0) DialogService.Get().ShowMessge(Loc("LBPrAdd"), Loc("LBPrAddNone"), MessageBoxType.OK);
        else
            Question("LBPrAdd", Util.FormatUI(Loc("LBPrAddBody"), string.Join(", ", ids.Select(Swapped))), () =>
            {
                foreach (var id in ids) Service.AddPrivateLBParticipantID(id, s_lbGameMode);
                Changed("Added", "PLAd", ids.Count);
            }, bExpectsYes: true);
    }

    private void OnBtnPrivateLBRemove(Button cross)
    {
        // The button has to carry its Row in UserData; otherwise the press does nothing. The line
        // is captured here, so a redraw while the question is open does not change who is removed.
        if (cross.UserData is not Row { Line: var line }) return;
        Question("LBPrRemove", Util.FormatUI(Loc("LBPrRemoveBody"), UtilExt.LocAjustForLiveText(line.Name)), () =>
        {
            Service.RemovePrivateLBParticipantID(line.Id, s_lbGameMode);
            Changed("Removed", "PLRm");
        });
    }

    /// <summary>
    /// With the last one gone, the request that follows ends edit mode and brings the two passes
    /// back.
    /// </summary>
    private void OnBtnPrivateLBEClear() => Question("LBPrClear", Loc("LBPrClearBody"), () =>
    {
        Service.ClearPrivateLBParticipantIDs(s_lbGameMode);
        Changed("Cleared", "PLCl");
    });

    /// <summary>
    /// Common end of adding, removing and clearing, to be called after Service has changed. It
    /// saves first and then demands a fresh fetch, because the list at hand is that of the old
    /// participants.
    /// </summary>
    private void Changed(string action, string evCode, int count = 0)
    {
        PlayerProgressService.SaveNow();
        Log(action, evCode, count);
        Ask(again: true);
    }

    /// <summary>
    /// The action runs on the next update and not inside the dialog's callback. Any response but
    /// Yes drops it.
    /// </summary>
    private static void Question(string title, string body, Action yes, bool bExpectsYes = false) =>
        DialogService.Get().ShowMessge(Loc(title), body, MessageBoxType.YesNoCancel, null, null, bExpectsYes: bExpectsYes,
            callback: r => { if (r == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(yes); });

    private static void Log(string action, string evCode, int value = 0) =>
        UtilExt.GA_LogEvent("PrivateLB", action, "", value, evCode: evCode);

    // ---- telling others

    private void OnBtnPrivateLBInvite() =>
        ShareMessage(Message("LBPrInviteMsg", Swapped(PlayerProgressService.GetSocialId())), "Invite", "PIn");

    /// <summary>With the player's own id first.</summary>
    private void OnBtnPrivateLBEShare()
    {
        // The own id is filtered out before it is put in front, so that it cannot stand there
        // twice.
        var me = PlayerProgressService.GetSocialId();
        var ids = Service.GetPrivateLBParticipantIDs(s_lbGameMode).Where(id => id != me).Prepend(me).Select(Swapped);
        ShareMessage(Message("LBPrShareMsg", string.Join(',', ids)), "ShareLB", "PSL");
    }

    /// <summary>
    /// The text behind the key gets the app's name as its first argument and the ids as its second.
    /// </summary>
    private static string Message(string key, string ids) => Util.FormatUI(Loc(key), Util.GetAppName(), ids);

    private static void ShareMessage(string msg, string action, string evCodePrefix)
    {
        Log("Start");
        ShareSheet.Open($"{msg}\n{UtilExt.GetHomePageURL()}", null, _ => Log("Finished"));

        // Hides the class's Log inside this method. The label's first letter ends the code: "PIn"
        // becomes "PInS" at the start and "PInF" when the sheet calls back, whatever its result.
        void Log(string label) =>
            UtilExt.GA_LogEvent("PrivateLB", action, label, fullName: $"PrivateLB{action}{label}", evCode: evCodePrefix + label[0]);
    }
}
