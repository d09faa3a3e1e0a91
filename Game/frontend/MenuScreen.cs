/*
 * Runs the main menu once it is laid out: loads what play will need, resets the game when shown,
 * and keeps level, skills and balances up to date. DelayedLoads adds its work to the list of the
 * loading bar. Show leaves any mode before the base class brings the menu up, and the update
 * methods then write the services' current values into fields that the layout has set. Progress
 * index 0 is experience and 1 to 3 are the skills, an order that the texts, the buttons and the
 * tooltip share.
 */
namespace DuridaRuvir;

/// <summary>The main menu: home of the game. The start-up opens it, and every other screen leads back to it.</summary>
public sealed partial class MenuScreen : Menu
{
    private Sprite sprCountry = null!;
    private Label lblSMXP = null!;
    private ProgressBar sldXP = null!;
    private Confetti confetti = null!;
    /// <summary>By progress index.</summary>
    private static readonly string[] PointsOf =
        ["Experience Points", "Batting Skill Points", "Bowling Skill Points", "Fielding Skill Points"];
    /// <summary>
    /// Place i belongs to progress index i + 1. The length must stay one less than that of
    /// PointsOf, or UpdateSkills runs past the end.
    /// </summary>
    private readonly Button[] skills = new Button[3];
    private readonly Label[] lblSkills = new Label[3];

    /// <summary>What the loading bar waits for: everything that play needs at once.</summary>
    protected override void DelayedLoads(List<LoadOperation> lstProgressOps)
    {
        // A repeated call must not queue the same loads again.
        if (bDelayedLoadsDone) return;
        if (Scenes.Find("SoundList") is null) Splash.LoadSceneAsyncAdditive("SoundList", lstProgressOps);
        Have<GameScreen>();
        Have<SaveMeScreen>();
        Have<UIDialogNeedMoreDiamonds>();
        Have<PreGameScreen>();
        Have<LoadingAPScreen>();
        Have<PauseScreen>();
        MessageToast.Init();
        base.DelayedLoads(lstProgressOps);

        void Have<T>() where T : BaseScreen
        {
            // A screen that no scene lays out is passed over, so the bar gets no operation for it.
            if (Scenes.LaidOutBy(typeof(T)) is not null) BaseScreen.Preload<T>(lstProgressOps);
        }
    }

    public override void Show()
    {
        // Clears the mode first. corStartGameMode waits until the mode equals the wanted one; with
        // the old mode still set, playing it again would end that wait too early.
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        Splash.ShowFigures("Backdrops/menu");
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
        SoundList.StopCrowdBG();
        SoundList.StopCrowdMiscSound();
    }

    /// <summary>The player has neither taken nor faced a kick yet.</summary>
    protected override bool IsInitialMenuFlow() => StatsService.Get() is { } s && s.GetTotalKicks() + s.GetTotalKeeps() == 0;

    protected override bool IsTutorialCompleted(string afterCompletingTutorialKey) =>
        TutorialService.IsTutorialCompleted(afterCompletingTutorialKey);
    /// <summary>
    /// The toss and the stamina screen can lie over the menu; while either is active, the menu does
    /// not count as seen.
    /// </summary>
    public override bool IsAdImpressionForMenuScreen() => !TossScreen.IsActive() && !RefillStaminaScreen.IsActive();

    // ---- what the corners show

    public override void UpdateAllUI()
    {
        base.UpdateAllUI();
        UpdateGameModeButtonsUI();
        UpdateUpgradesUI();
    }

    protected override void UpdateXPHUD()
    {
        // Without progress the corner keeps what it shows. Past this line index 0 exists, which
        // the bar below relies on.
        if (PlayerProgressService.Get() is not { } progress || progress.GetTotalProgressIndices() == 0) return;
        sprCountry.Name = "flag/" + Globals.PlayerCountry();
        Splash.DressFigures();
        lblSMXP.textLoc = Util.FormatUI(Loc("LevelN"), LocNum(progress.GetProgressLevel(0)));
        sldXP.Value = PlayerProgressService.GetProgressIndexSafe(0)!.GetPartOfBand();
        UpdateSkills();
    }

    protected override void UpdateCurrencyHUD() => currUI!.UpdateUI();
    protected override void UpdateEnergyUI() => currUI!.UpdateEnergyUI();

    private void OnBtnFidget() => confetti.Burst();

    /// <summary>Tells how far the next level is, and what brings it nearer.</summary>
    private void OnBtnXPTip()
    {
        if (PlayerProgressService.Get() is not { } progress || Button.LastClicked is not { } place) return;
        // A skill button carries its index, so the second one gives 2, the bowling points. The
        // level corner carries none and falls back to 0.
        int index = place.Get<Button>()?.UserData is int skill ? skill : 0, needed = progress.GetPointsNeededToProgressToNextLevel(index);
        string name = Loc(PointsOf[index]), points = CurrencyBar.Written(progress.GetProgress(index));
        // A negative need means that there is no further level. Otherwise the text names the next
        // one: at level 4 it speaks of 5.
        UIToolTip.Show(needed < 0 ? Util.FormatUI("{0} {1}\n{2}", name, points, Loc("At Max Level"))
            : Util.FormatUI(Loc("needMorePointsToReachLvl"), name, points, CurrencyBar.Written(needed),
                LocNum(progress.GetProgressLevel(index) + 1), Loc(index == 0 ? "xpEarnBy" : "spEarnBy")), place);
    }

    /// <summary>Levels that nothing can raise are not shown.</summary>
    private void UpdateSkills()
    {
        // Starts at 1, because experience has its own label and bar.
        for (int i = 1; i < PointsOf.Length; i++)
        {
            // The index must exist and at least one upgrade must add to it. With no upgrade
            // service the comparison is false and the skill stays hidden.
            bool isFed = PlayerProgressService.GetProgressIndexSafe(i) is not null
                && UpgradesService.Get()?.GetUpgradablesEnumerable().Any(u => u.valueIncrAddToProgressIndx == i) == true;
            skills[i - 1].Node.SetActive(isFed);
            if (isFed) lblSkills[i - 1].textLoc =
                Util.FormatUI("{0} {1}", Loc(PointsOf[i]), LocNum(PlayerProgressService.GetProgressLevelSafe(i)));
        }
    }
}
