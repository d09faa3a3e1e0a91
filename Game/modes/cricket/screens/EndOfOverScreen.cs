namespace DuridaRuvir;

/// <summary>The score after an over: what each one brought, and who bowls the next.</summary>
public sealed partial class EndOfOverScreen : BetweenBallsScreen
{
    /// <summary>Lowest level of experience at which it may show an advert.</summary>
    public static int AdMinLevel;
    /// <summary>Who opened it: told when two screens want the same moment.</summary>
    public static string stackTraceLoadAndShow { get; private set; } = "";

    /// <summary>What it shows, from the first over on. Whoever keeps the score sets it.</summary>
    public static IReadOnlyList<int> Runs { get; set; } = [];
    public static IReadOnlyList<int> Wickets { get; set; } = [];
    /// <summary>The nation that bats, how the next man bowls, and the last six balls.</summary>
    public static (string Country, string Bowler, string LastSix) Innings { get; set; } = ("", "", "");

    protected override bool SavesOnShow => true;
    protected override bool AdsEnabled() => base.AdsEnabled() && PlayerProgressService.Get()?.GetProgressLevel(0) >= AdMinLevel;

    public static void LoadAndShow(BaseScreen? scrBack, Action? onPreShow = null)
    {
        stackTraceLoadAndShow = Environment.StackTrace;
        Open<EndOfOverScreen>(scrBack, null, onPreShow);
    }

    public override void Show()
    {
        if (SaveMeScreen.instance is { IsOffering: true })
        {
            UtilExt.LogDoubleScreenActiveException(SaveMeScreen.stackTraceLoadAndShow, stackTraceLoadAndShow);
            return;
        }
        PopulateUI();
        base.Show();
    }

    public void PopulateUI()
    {
        manhattanD6.PopulateUI(sAxisY, lblYAxisMax, Runs, Wickets);
        var (country, bowler, lastSix) = Innings;
        texFlag.Node.SetActive(country.Length > 0);
        texFlag.Name = "flag/" + country;
        lblCountry.textLoc = country.Length > 0 ? Loc(WorldCupModeConfig.Get().cpn.GetCountryName(country), true, false) : "";
        transBowlerTypeIcon.SetActive(bowler.Length > 0);
        lblBowlerType.textLoc = bowler.Length > 0 ? Loc(bowler) : "";
        lblLast6Score.Text = lastSix;
    }

    protected override void OnBack() => OnBtnClose();

    public void OnBtnClose() => Leave(static m => m.ContinueFromEndOfOverScreen());
}
