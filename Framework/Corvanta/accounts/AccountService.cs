namespace DuridaRuvir;

public enum AccountNews { Init, LoggedIn, LoggedOut, LoginFailed, LogoutFailed }

/// <summary>
/// What the sign-in services of all networks have in common. Who is signed in is kept in the installation's file and counts at once at
/// the start; the server confirms it later, and no frame waits for that.
/// </summary>
public abstract class AccountService<T, TObserver> : Service<T, TObserver>
    where T : AccountService<T, TObserver>, new() where TObserver : class
{
    /// <summary>As the deployment and the server call it; titles, events and questions are made of it.</summary>
    protected abstract string Network { get; }
    /// <summary>Preferences that remember the account, so that the player can be asked to come back.</summary>
    protected abstract string KeyId { get; }
    protected abstract string KeyName { get; }
    /// <summary>Begins the short codes of events.</summary>
    protected abstract string Code { get; }
    protected virtual bool ReturnsToPagesOnly => false;
    protected virtual bool AsksForFriends => false;
    protected virtual string LostReport => Network + "Service.ValidateID, not logged in anymore";
    /// <summary>For whoever wants to come back, but is offline.</summary>
    protected virtual string OfflineBody => "msgNoInternetLoginSettings";
    protected abstract void Tell(AccountNews news);

    private bool bLogoutInProgress, bLoginInProgress, bValidated;

    protected Online.Account? Account => Online.GetAccount(Network);
    protected bool IsAvailable => Online.HasNetwork(Network);

    protected override bool Start() => false;

    protected override void FirstFrame()
    {
        m_Initialized = true;
        if (Account is not null) Remember();
        Tell(AccountNews.Init);
    }

    public bool IsLoggedInWithValidToken() => Account is not null;
    /// <summary>Sessions renew themselves silently.</summary>
    public bool IsTokenRefreshing() => false;
    public bool IsLogoutInProgress() => bLogoutInProgress;
    public bool IsLoginInProgress() => bLoginInProgress;
    /// <summary>There was an account, and nobody signed out of it.</summary>
    public bool WasSignedIn() => IsAvailable && CachedId.Length > 0 && Account is null;

    protected string CachedId => Prefs.GetText(KeyId);
    protected string CachedName => Account is { Name.Length: > 0 } known ? known.Name : Prefs.GetText(KeyName);

    private void Remember()
    {
        Prefs.SetText(KeyId, Account!.SocialId);
        if (Account.Name.Length > 0) Prefs.SetText(KeyName, PlayerProgressService.playerName = Account.Name);
        else Prefs.Delete(KeyName);
    }

    /// <summary>Forgets the player.</summary>
    public virtual void Clear()
    {
        Prefs.Delete(KeyId);
        Prefs.Delete(KeyName);
    }

    private void Log(string action, string code, string label = "") =>
        UtilExt.GA_LogEvent(Network, action, label, fullName: Network + action, evCode: Code + code);

    // ---- in

    /// <summary>Opens the network's page in the browser. False: nothing was started.</summary>
    public bool Login()
    {
        if (PlayerProgressService.IsAnyAccountChanging() || !IsAvailable || !UtilExt.IsNetworkReachable()) return false;
        Log("Login_Start", "LB");
        bLoginInProgress = true;
        // The game is behind the browser from now on.
        PlayerProgressService.SaveNow();
        Online.SignIn(Network, ReturnsToPagesOnly, AsksForFriends, Loc("msgSignInDone"), OnLoginAnswered);
        return true;
    }

    /// <summary>The player no longer waits for the browser.</summary>
    public void CancelLogin()
    {
        if (bLoginInProgress) Platform.Accounts.Cancel();
    }

    private void OnLoginAnswered(Online.SignInOutcome outcome)
    {
        if (outcome.Error == Online.OtherProgress)
        {
            AccountQuestions.AskToLink(Network, outcome, OnLoginAnswered);
            return;
        }
        if (outcome.Error == Online.OtherAccount)
        {
            AccountQuestions.MoveProgress(Network, outcome, OnLoginAnswered);
            return;
        }
        bLoginInProgress = false;
        if (outcome.Error.Length > 0)
        {
            if (outcome.Cancelled) Log("Login_Cancel", "LC", outcome.Error);
            else
            {
                Log("Login_Fail", "LF", outcome.Error);
                DialogService.Get().ShowMessge(Loc(Network + " Login"), Loc("msgLoginFailed"), MessageBoxType.OK);
            }
            Tell(AccountNews.LoginFailed);
            return;
        }
        Log("Login_Success", "LS");
        Remember();
        Tell(AccountNews.LoggedIn);
    }

    // ---- out

    /// <summary>Leaving the last network leaves an empty game, so what is not online yet goes there first.</summary>
    public bool Logout()
    {
        if (PlayerProgressService.IsAnyAccountChanging() || Account is null || !UtilExt.IsNetworkReachable()) return false;
        Log("LogOut_Start", Code == "Fb" ? "OB" : "Lo");
        bLogoutInProgress = true;
        if (PlayerProgressService.IsLoggedInToMultipleSocialNWs()) LogoutNow();
        else
            PlayerProgressService.Get()!.BringOnline(done =>
            {
                if (done) LogoutNow();
                else
                {
                    bLogoutInProgress = false;
                    Tell(AccountNews.LogoutFailed);
                }
            });
        return true;
    }

    /// <summary>
    /// Without a look at what is online. A server that does not answer holds nobody back who leaves his last account: then the secret is
    /// thrown away, which nobody else has. One account of several can only be left with the server, which would bring it back.
    /// </summary>
    /// <param name="leavesAll">The others follow.</param>
    public void LogoutNow(Action? then = null, bool leavesAll = false)
    {
        bLogoutInProgress = true;
        Online.SignOut(Network, done =>
        {
            bLogoutInProgress = false;
            if (!done && !leavesAll && PlayerProgressService.IsLoggedInToMultipleSocialNWs())
            {
                DialogService.Get().ShowMessge(Loc(Network + " Logout"), Loc("msgLoginFailed"), MessageBoxType.OK);
                Tell(AccountNews.LogoutFailed);
                return;
            }
            if (!done) Online.Forget();
            Clear();
            Tell(AccountNews.LoggedOut);
            then?.Invoke();
        });
    }

    // ---- back

    /// <summary>Asks, once a run, whoever is no longer signed in but never signed out. In a menu that has nothing else to say.</summary>
    protected bool StartValidate()
    {
        if (bValidated || !WasSignedIn() || bLoginInProgress || bLogoutInProgress) return false;
        bValidated = true;
        UtilExt.GA_LogException(LostReport, false);
        if (!AppSettingsService.GetBoolVal($"{Network}Service.ShowIDValidationMsg", true, false)) return false;
        DialogService.Get().ShowMessge(Loc(Network + " Login"),
            Util.FormatUI(Loc("msgPreviouslyLoggedin"), Loc(Network)), MessageBoxType.YesNo, answer =>
            {
                if (answer == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(ComeBack);
            });
        return true;
    }

    private void ComeBack()
    {
        if (UtilExt.IsNetworkReachable()) UISignin.SignIn(Network);
        else DialogService.Get().ShowMessge(Loc("No Internet"), Loc(OfflineBody), MessageBoxType.OK);
    }
}
