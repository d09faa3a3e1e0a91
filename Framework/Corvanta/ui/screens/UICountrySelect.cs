namespace DuridaRuvir;

/// <summary>
/// The country the player plays for. A first choice is free and must be made; a later one may cost diamonds, paid when it is made.
/// </summary>
public sealed partial class UICountrySelect : BaseScreen, MessageResponseReceiver, PlayerProgressService.Observer
{
    private const string All = "All", Top = "Top", MsgSelect = "CountrySelection", Referer = "ChangeCountry";

    private static bool bSelectionOptional;

    /// <summary>Codes under "Top", beside the player's own.</summary>
    public string strFilterTopCountryCodes { get; set; } = "AR,BE,BR,CO,HR,EN,FR,DE,IT,JP,MA,NL,NG,PT,SN,ES,SE";

    private string countrySelClickedCSV = "", strFilter = Top;
    private Purchase change = null!;

    /// <summary>Whether the player may leave without a choice. Say it before the screen opens.</summary>
    public static void SetData(bool selectionOptional) => bSelectionOptional = selectionOptional;

    /// <summary>Diamonds for another country than the one chosen; the first choice is free.</summary>
    public static int GetCountryChangeCost() => PlayerProgressService.Get()?.GetCountrySet() is null ? 0 : LaterCost;
    private static int LaterCost => AppSettingsService.GetIntVal("LeaderboardsService.CountryChangeCost", 90, false);

    /// <summary>
    /// From a screen with the player's country. Diamonds are only looked at here; they are taken for the choice itself. With too few he is
    /// asked nothing.
    /// </summary>
    public static void AskForAnother(BaseScreen from)
    {
        int cost = GetCountryChangeCost();
        if (cost == 0) Open();
        else if (!IsCovered()) Purchase.SayMissing(from, cost - CommodityService.GetHCBalance(), Referer, ComeBack);
        else
            DialogService.Get().ShowMessge(Loc("Change Country"),
                Util.FormatUI(Loc("msgChangeCountryBody"), LocNum(cost), Consequences()).TrimEnd(),
                MessageBoxType.YesNoCancel, r => { if (r == MessageResponse.Yes) CallAfter2Frames(Open); });

        static string Consequences() => string.Join(" ", ((string[])[
            PlayerProgressService.IsLoggedInToAnySocialNW() ? Loc("AlsoWillClearScores") : "",
            Util.HasWonCup() ? Loc("msgCupOpensAgain") : ""]).Where(static s => s.Length > 0));

        bool IsCovered() => CommodityService.GetHCBalance() >= cost;

        void ComeBack()
        {
            from.Show();
            // The shop's own message is still closing.
            if (IsCovered()) CallAfter2Frames(() => AskForAnother(from));
        }

        void Open()
        {
            from.Hide(false);
            SetData(selectionOptional: PlayerProgressService.Get()?.GetCountrySet() is not null);
            UICountrySelect.LoadAndShow(from);
        }
    }

    protected override void Wake()
    {
        change = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = GetCountryChangeCost, Referer = Referer,
            KeepsScreen = true, TakesPrice = TakePrice, Paid = _ => Change()
        };
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        LayOutFilters();
        goBtnClose.SetActive(bSelectionOptional);
        title.At(bSelectionOptional ? 112 : 40, 32);
        SetFilter(Top);
        // First stands the country whose shirt he has worn so far.
        if (list.Items.Count > 0) list.GoTo(list.Items[0]);
    }

    private void OnChkFilter(Button tab) => SetFilter((string)tab.UserData!);

    private void SetFilter(string filter)
    {
        strFilter = filter;
        filters[filter].Select();
        var own = GlobalsBase.PlayerCountry();
        list.Show(Countries().Where(c => IsInFilter(c.Code, c.Name, c.Shown, own))
            .OrderByDescending(c => c.Code == own).ThenBy(static c => c.Shown, Alphabet.Order));
        list.ToTop();
    }

    /// <param name="CSV">Code, name and flag, as the choice is kept.</param>
    /// <param name="Shown">The name in the player's language.</param>
    private sealed record Country(string Code, string Name, string Shown, string CSV);

    private static IEnumerable<Country> Countries() =>
        (Resources.Text("Text/CountryNames") ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(static line => PlayerProgressService.CountrySelCSVToStringArr(line)!)
        .Select(static c => new Country(c[0], c[1], LocHas(c[1]) ? Loc(c[1]) : c[1], string.Join(',', c)));

    private bool IsInFilter(string code, string name, string shown, string own) => strFilter switch
    {
        All => true,
        Top => code == own || strFilterTopCountryCodes.Split(',').Contains(code),
        _ => Alphabet.Letter(shown) == strFilter || name.StartsWith(strFilter, StringComparison.Ordinal),
    };

    private void OnBtnCountry(Button b)
    {
        var country = (Country)b.UserData!;
        countrySelClickedCSV = country.CSV;
        var question = Util.FormatUI(Loc("msgCountrySelectedBody"), country.Shown);
        bool pays = GetCountryChangeCost() > 0;
        if (PlayerProgressService.Get()?.GetCountrySet() is null && LaterCost is > 0 and var later)
            question += "\n\n" + Util.FormatUI(Loc("msgAnotherCountryLater"), LocNum(later));
        DialogService.Get().ShowMessge(Loc("Country Selected"), question, MessageBoxType.YesNoCancel, MsgSelect, this, bExpectsYes: !pays,
            bYesPays: pays);
    }

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (userObj is MsgSelect && mr == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(Choose);
    }

    private void Choose()
    {
        if (PlayerProgressService.Get() is not { } progress) return;
        bool another = countrySelClickedCSV.Split(',')[0] != progress.GetCountrySelectionStringArr()?[0];
        // A country that came from the cloud meanwhile is not overwritten by a choice that had to be made.
        if (another && (bSelectionOptional || progress.GetCountrySet() is null))
        {
            if (GetCountryChangeCost() > 0) change.Buy();
            else Change();
            return;
        }
        OnBtnClose();
    }

    private bool bScoresCleared;

    /// <summary>
    /// Scores stay with the country they were made for: they leave the lists before the diamonds go, and are back if they cannot.
    /// </summary>
    private bool TakePrice()
    {
        if (bScoresCleared || LeaderboardsService.Get() is not { } boards)
            return CommodityService.Pay(0, GetCountryChangeCost(), Referer);
        TouchDisable();
        UtilExt.StartActivityIndicator();
        boards.ClearSubmittedScoresFromServer(() =>
        {
            Ready();
            bScoresCleared = true;
            change.Buy();
            if (bScoresCleared) boards.RestoreClearedScores();
            bScoresCleared = false;
        }, error =>
        {
            Ready();
            UtilExt.GA_LogEvent("CountryChange", "Fail", error, evCode: "CCFl");
            DialogService.Get().ShowMessge(Loc("Change Country"), Util.FormatUI(Loc("msgOperationFail"), Loc(error switch
            {
                "NoInternet" => "msgNoInternet",
                "Save Failed" => "msgNoFreeSpaceOrWriteAccess",
                _ => "msgTryLater",
            })), MessageBoxType.OK);
        });
        return false;

        void Ready()
        {
            UtilExt.StopActivityIndicator();
            TouchEnable();
        }
    }

    private void Change()
    {
        if (PlayerProgressService.Get() is not { } progress) return;
        bScoresCleared = false;
        progress.SetCountrySelection(countrySelClickedCSV);
        progress.SaveDelayed();
        BrandPlacementService.OnCountrySelected();
        OnBtnClose();
    }

    private void OnBtnClose() => Hide(true);

    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json)
    {
        if (!bSelectionOptional && PlayerProgressService.Get()?.GetCountrySet() is not null) OnBtnClose();
    }
}
