namespace DuridaRuvir;

// Friends the player has invited on the network's own page, and which of them have come since: the next list of friends tells.
public sealed partial class FacebookService : PlayerProgressService.Observer
{
    /// <summary>Everybody who was ever invited, or is a friend.</summary>
    private readonly List<string> invitedIDs = [];
    private readonly List<string> invitesOpen = [], invitesConnectedNew = [];
    private int invitesTotal, invitesAcceptedTotal;
    /// <summary>The lists as they are saved, which happens more often than they change.</summary>
    private string sOpen = NobodyOpen, sConnectedNew = "", sInvited = "";
    private const string NobodyOpen = "[]";

    private bool bInviteAfterLogin;

    /// <summary>The network has a page for it.</summary>
    public static bool CanInvite => Online.HasPage("Facebook", "Invite");

    /// <summary>They are all told at a sign-in, so another one with the same account asks for them. True when it has begun.</summary>
    public bool FetchFriends(bool bForceRefetch)
    {
        if (IsLoginInProgress()) return false;
        if (IsLoggedIn() && !bForceRefetch) observers.Tell(o => o.OnFetchFriendsSucceeded(GetCachedFriendIDs()));
        else if (IsLoggedIn() && Login())
        {
            LogEvent("Fetch_Friends_Start", "FB", "Refetch");
            return true;
        }
        else observers.Tell(static o => o.OnFetchFriendsFailed());
        return false;
    }

    private void OnFriendsCame()
    {
        LogEvent("Fetch_Friends_Success", "FS", "nFriends:" + Util.ToString(GetCachedFriendIDs().Count));
        CheckIfInvitesConnected();
        observers.Tell(o => o.OnFetchFriendsSucceeded(GetCachedFriendIDs()));
        if (bInviteAfterLogin) TimerService.Get()?.ExecuteOnNextUpdate(OpenInvitations);
        bInviteAfterLogin = false;
    }

    /// <summary>First the friends, so that nobody is missed who has come already.</summary>
    public void InviteFriends()
    {
        if (!UtilExt.IsInternetConnectedElsePrompt() || PlayerProgressService.IsAnyAccountChanging()) return;
        bInviteAfterLogin = true;
        UISignin.SignIn(Network);
    }

    private void OpenInvitations()
    {
        LogEvent("Invite_Start", "IB");
        Online.Visit(Network, "Invite", ReturnsToPagesOnly, Loc("msgSignInDone"),
            [("title", Loc("FBInviteTitle")), ("message", Loc("FBInviteMsg"))], answer => Run(corInvited(answer)));
    }

    private async Routine corInvited(PageAnswer answer)
    {
        // What comes from the server would take the place of what is noted now.
        while (PlayerProgressService.Get()?.bCloudSyncInProgress == true) await Wait.NextFrame;
        var fields = answer.Fields;
        if (IsCancelled(answer))
        {
            LogEvent("Invite_Cancel", "IC");
            return;
        }
        if (ErrorOf(answer) is { Length: > 0 } error)
        {
            LogEvent("Invite_Failed", "IF", error);
            await corSay(Loc("LBInviteFail"));
            return;
        }
        var people = fields.Where(static f => f.Key == "to" || f.Key.StartsWith("to[", StringComparison.Ordinal) && f.Key.EndsWith(']')
                && int.TryParse(f.Key[3..^1], NumberStyles.None, CultureInfo.InvariantCulture, out _))
            .SelectMany(static f => f.Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)).ToList();
        int before = invitedIDs.Count, total = invitesTotal;
        foreach (var id in people)
        {
            if (invitedIDs.Contains(id)) continue;
            invitedIDs.Add(id);
            invitesOpen.Add(id);
            invitesTotal++;
        }
        int added = invitedIDs.Count - before;
        InvitesChanged();
        observers.Tell(o => o.OnInvitationsSent(invitedIDs.Count));
        LogEvent("Invite_Success", "IS", Util.Format("invited:{0}, new:{1}", people.Count, added), added);
        if (invitesTotal != total)
        {
            PlayerProgressService.SaveNow();
            PlayerProgressService.Get()?.CloudSync("InviteFriends", false);
        }
        await corSay(people.Count > 0
            ? Util.FormatUI(Loc("LBInviteSuccess"), LocNum(people.Count), LocNum(added)) : Loc("LBInviteNoSel"));
    }

    /// <summary>Whoever signed in for it is thanked for that first.</summary>
    private static async Routine corSay(string answer)
    {
        await Wait.Until(static () => !DialogService.Get().IsDialogActive());
        DialogService.Get().ShowMessge(Loc("LBInviteFBFriends"), answer, MessageBoxType.OK);
    }

    private void CheckIfInvitesConnected()
    {
        bool changed = false;
        foreach (var id in GetCachedFriendIDs())
        {
            if (!invitedIDs.Contains(id))
            {
                invitedIDs.Add(id);
                changed = true;
            }
            if (!invitesOpen.Contains(id) || invitesConnectedNew.Contains(id)) continue;
            invitesConnectedNew.Add(id);
            invitesAcceptedTotal++;
            changed = true;
            LogEvent("Invite_Accepted", "IA", MyFBID());
        }
        if (changed) InvitesChanged();
    }

    /// <summary>Friends whom the player invited, who have come, and for whom nothing was paid yet.</summary>
    public int GetNewInvitesConnectedCount() => invitesConnectedNew.Count;

    public void ClearNewInvitesConnected()
    {
        invitesOpen.RemoveAll(invitesConnectedNew.Contains);
        invitesConnectedNew.Clear();
        InvitesChanged();
    }

    // ---- kept

    private void InvitesChanged()
    {
        var open = Json.NewArray();
        foreach (var id in invitesOpen) open.Add(id);
        (sOpen, sConnectedNew, sInvited) = (open.ToString(), string.Join(',', invitesConnectedNew), string.Join(',', invitedIDs));
    }

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l["FacebookService"];
        l.Keep("Invites_Open", ref sOpen, NobodyOpen);
        l.Keep("TotalInvited", ref invitesTotal);
        l.Keep("TotalAccepted", ref invitesAcceptedTotal);
        l.Keep("InvitesConnectedNew", ref sConnectedNew);
        l.Keep("InvitedIDs", ref sInvited);
        if (!l.Reads) return;
        Read(invitesOpen, (Json.Parse(sOpen)?.Items ?? []).Select(static i => i.AsText));
        Read(invitesConnectedNew, sConnectedNew.Split(','));
        Read(invitedIDs, sInvited.Split(','));

        static void Read(List<string> list, IEnumerable<string> ids)
        {
            list.Clear();
            list.AddRange(ids.Where(static i => i.Length > 0));
        }
    }

    /// <summary>Somebody may have come while another computer had the say.</summary>
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => CheckIfInvitesConnected();

    // ---- what pages answer

    /// <summary>The network's number for "the player closed the dialog".</summary>
    private const string Closed = "4201";

    private static bool IsCancelled(PageAnswer answer) =>
        answer.Error.Length > 0 || answer.Fields.GetValueOrDefault("error_code") == Closed;
    private static string ErrorOf(PageAnswer answer) => answer.Fields.GetValueOrDefault("error_message")
        ?? answer.Fields.GetValueOrDefault("error_code") ?? answer.Fields.GetValueOrDefault("error") ?? "";

    private static void LogEvent(string action, string code, string label = "", long value = 0) =>
        UtilExt.GA_LogEvent("Facebook", action, label, value, fullName: "Facebook" + action, evCode: "Fb" + code);
}
