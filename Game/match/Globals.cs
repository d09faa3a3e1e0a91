namespace DuridaRuvir;

/// <summary>
/// What the match needs at hand from anywhere: the mode being played and the objects of the game scene, found once by their fixed paths.
/// </summary>
public sealed partial class Globals : GlobalsBase
{
    public float ballRad = 0.55f, goalLineZMin = -95, goalLineZMax = 95;
    /// <summary>The mouth of goal 1 between the posts and under the bar, half its width and its height: what counts as a goal.</summary>
    public float goalHalfWidth = 18.3f, goalHeight = 12.2f;
    /// <summary>Power-ups that a purse can hold: a penalty needs none.</summary>
    public static readonly string[] kStrAllPowerups = [];
    public Node? goGoalCells;
    public Goal? goal1, goal2;
    public Collider? floorCollider;

    public static new Globals inst { get; private set; } = null!;
    public static Node transGame = null!, transUIRootHUD = null!, goHUDMain = null!, goMBs = null!;
    public static Striker striker = null!;
    public static Keeper keeper = null!;
    /// <summary>With the match it comes and goes. Inside of one ask <see cref="InPlay"/>.</summary>
    public static Match? match;
    public static CricketSceneScript? cricketSceneScript;
    public static Ball? ball;
    public static HUD? hud;
    /// <summary>Draws the HUD and takes its touches.</summary>
    public static UICamera? hudUICam;
    public static FadeEffect fadeEffect = null!;
    public static CutSceneManager cutsceneManager = null!;
    public static Node mainLight = null!;
    public static TapToSkip tapToSkip = null!;
    public static SlowMoManager SlowMKeeper = null!, SlowMStriker = null!;
    public static Panel pnlMain = null!, pnlCutScene = null!;
    public static TweenAlpha twHUDMain = null!;
    public static GameModeHelpers gmhStriking = null!, gmhKeeping = null!;
    public static Material matPoles = null!;
    public static Color clrPolesInit;
    /// <summary>The striking main camera; set by the kick flow when it wakes.</summary>
    public static Camera mainCam = null!;
    public static GE ge = null!;

    protected override void Wake()
    {
        base.Wake();
        inst = this;
        ge = new GE();
        transGame = Scenes.FindNode("/Game") ?? throw new InvalidOperationException("The game scene has no root \"/Game\"");
        transUIRootHUD = At(transGame, "UIRootHUD");
        striker = At(transGame, "Players/striker").Need<Striker>();
        keeper = At(transGame, "Players/keeper").Need<Keeper>();
        ball = At(transGame, "d_Ball").Need<Ball>();
        fadeEffect = At(transGame, "FadeEffect").Need<FadeEffect>();
        cutsceneManager = At(transGame, "CutSceneManager").Need<CutSceneManager>();
        mainLight = At(transGame, "Light");
        goHUDMain = At(transUIRootHUD, "UIPanel - 2D UI/Main");
        goMBs = At(transGame, "Behaviours");
        tapToSkip = At(transUIRootHUD, "pnlTapToSkip/Bottom/TapToSkip").Need<TapToSkip>();
        hud = At(transGame, "HUD").Need<HUD>();
        match = goMBs.Need<Match>();
        cricketSceneScript = goMBs.Need<CricketSceneScript>();
        SlowMKeeper = keeper.Node.Need<SlowMoManager>();
        SlowMStriker = striker.Node.Need<SlowMoManager>();
        hudUICam = transUIRootHUD.Need<UICamera>();
        pnlMain = goHUDMain.Parent!.Need<Panel>();
        twHUDMain = pnlMain.Node.Need<TweenAlpha>();
        pnlCutScene = At(transUIRootHUD, "pnlCutScene").Need<Panel>();
        gmhStriking = At(transGame, "striking").Need<GameModeHelpers>();
        gmhKeeping = At(transGame, "keeping").Need<GameModeHelpers>();
        gmhStriking.Init();
        gmhKeeping.Init();
        matPoles = goal1!.goGoalPoles.Need<Renderer>().Material;
        clrPolesInit = matPoles.Color;
        cutsceneManager.Node.SetActive(true);
        goGoalCells?.SetActive(false);
    }

    private static Node At(Node from, string path) =>
        from.Find(path) ?? throw new InvalidOperationException($"The game scene lacks \"{from.Path}/{path}\"");

    protected override void Update() => ge.Update(Time.DeltaTime);

    protected override void FocusChanged(bool focus)
    {
        if (!focus) match?.StopCatchSkipHack();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (!ReferenceEquals(inst, this)) return;
        (match, ball, hud, hudUICam, currGMController) = (null, null, null, null, null);
        ForgetCricket();
    }

    // ---- what the framework asks

    /// <summary>Every mode that was played has its rivals ready, also those that rest.</summary>
    public override void OnCountryChanged()
    {
        foreach (var controller in dicGMContollers.Values)
            if (controller.Exists()) controller.OnCountryChanged();
    }

    public override int GetGameModeInt() => (int)gameMode;
    public override int GetLastPlayedGameModeInt() => (int)gameModeLast;
    public override bool vIsTutorialActiveAndStarted() => TutorialService.IsTutorialActiveAndStarted();

    public static void EnableGameCam(bool enable)
    {
        if (match is null) return;
        match.EnableCam1(enable);
        if (GameScreen.instance is { } screen) screen.EnableCam(enable);
    }

    public static Camera? GetGameCam() => practice is { } p ? p.GetGameCam() : match is null ? Camera.Main : match.GetGameCam();
    public static (Camera, Camera) GetCam1Cam2() => InPlay.Match.GetCam1Cam2();

    /// <summary>What the player's men wore last: the progress is read while they stand there already.</summary>
    private const string ShirtKey = "Shirt";

    public static CricketPlayingNations.Data PlayerNation() => WorldCupModeConfig.Get().cpn.GetNationData(PlayerCountry());

    /// <summary>The player's own men on a stage wear the shirt of his nation. Coach and rivals go by other names.</summary>
    public static void DressTeam(Node stage)
    {
        string last = Prefs.GetText(ShirtKey, Localization.instance.DeviceCountryCode), country = last;
        if (PlayerProgressService.IsInitialized()) country = PlayerCountry();
        if (country != last) Prefs.SetText(ShirtKey, country);
        var nation = WorldCupModeConfig.Get().cpn.GetNationData(country.Length > 0 ? country : "US");
        foreach (var n in stage.Children)
            if (n.Name == "Player") CharacterBase.Dress(n, nation);
    }

    /// <summary>The same beside a match: who had to change his shirt for it still wears the other one.</summary>
    public static void DressTeamOfMatch(Node stage)
    {
        DressTeam(stage);
        stage.Find("Player")?.Send("ChangeLike", IsPlayerStriking() ? striker.Node : keeper.Node);
    }

    /// <summary>Both sides wear their nations' colours.</summary>
    public static void SetOutfits()
    {
        string country = PlayerCountry();
        var nations = WorldCupModeConfig.Get().cpn;
        string rival = (practice is null ? StatsService.Get()?.GetCurrMatchStats() : null)?.VSCountryCode
            ?? WorldCupModeConfig.GetRivalCountryCode(country);
        var (own, other) = (nations.GetNationData(country), nations.GetNationData(rival));
        bool strikes = IsPlayerStriking();
        striker.SetOutfitColor(strikes ? own : other);
        keeper.SetOutfitColor(strikes ? other : own);
        batsman.OrNull()?.SetOutfitColor(own);
        bowler.OrNull()?.SetOutfitColor(other);
    }

    public static void ShowStaminaToolTip()
    {
        if (EnergyService.Get() is not { } energy) return;
        if (Button.LastClicked is { } place)
            UIToolTip.Show(Util.FormatUI(Loc(energy.GetBalance() < energy.GetCapacity() ? "StaminaToolTip" : "StaminaToolTipFull"),
                CurrencyBar.Written(energy.GetBalance()), CurrencyBar.Written(energy.GetCapacity()),
                LocNum(Match.GetStaminaUsedPerStrokeOrBall()), LocNum((int)Math.Round(energy.GetSecsPerEnergyRegeneration()))), place);
    }
}
