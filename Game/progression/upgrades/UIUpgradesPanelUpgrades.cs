namespace DuridaRuvir;

/// <summary>The list: a tile for each track. What was done since the player last looked is celebrated here, one after the other.</summary>
public sealed partial class UIUpgradesPanelUpgrades : UIUpgradesPanel
{
    private static readonly string[] Keys =
        ["HCCapacity", "SC1Capacity", "GemMineCapacity", "GemMineRate", "GoldMineCapacity", "GoldMineRate", "EnergyCapacity",
            "EnergyRate"];

    /// <summary>The row to bring into view when the list next opens: "GemMine_Capacity", "GoldMine_Rate" ...</summary>
    public static string strScrollTo = "";

    private readonly HashSet<string> timeSkips = [];
    private List<string> shown = [];
    /// <summary>Key of the tile that is celebrated now.</summary>
    private string? celebrated;
    /// <summary>Experience that has not landed yet.</summary>
    private int flyingXP;
    private int levelShown;
    private Routine celebrating;
    /// <summary>Keys and pad lead out, not on to the next price.</summary>
    public bool HasPaid { get; set; }

    /// <summary>Wide tiles while all of them can be seen: four, or more in a high window.</summary>
    private ItemList<string> List => (shown.Count + 1) / 2 * (UIUpgradesItem.Height + 16) > ListHeight + 16 + 2 * HighWindow.Room
        ? lstMany : lstFew;
    private static Upgradable? TrackOf(string key) => UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key) : null;

    public override void Show(string uKey)
    {
        timeSkips.Clear();
        foreach (var key in Keys)
            if (UIUpgrades.DrawTimeSkip()) timeSkips.Add(key);
        levelShown = 0;
        base.Show(uKey);
        doScroll();
        celebrating.Stop();
        celebrating = Run(corCelebrate());
    }

    /// <summary>The focus is on what led away, a tile or the way to another coach, unless that is done with.</summary>
    public void ComeBack(string from, bool paid)
    {
        HasPaid |= paid;
        if (HasPaid) btnBack.TakeFocus();
        else if (shown.Contains(from)) List.GoTo(from);
        else btnPlusCoach.TakeFocus();
    }

    public override void Rest()
    {
        celebrating.Stop();
        EndCelebration();
    }

    /// <summary>Those that the player can see now.</summary>
    public static IEnumerable<string> TracksShown => Keys.Where(IsShown);

    private static bool IsShown(string key)
    {
        if (TrackOf(key)?.IsUnlocked() != true) return false;
        if (key.StartsWith("GemMine", StringComparison.Ordinal)) return ServicesMediator.Get()?.IsGemMineUnlocked() == true;
        if (key.StartsWith("GoldMine", StringComparison.Ordinal)) return ServicesMediator.Get()?.IsGoldMineUnlocked() == true;
        return !key.StartsWith("Energy", StringComparison.Ordinal) || EnergyService.Get()?.IsEnabled() == true;
    }

    public override void PopulateUI()
    {
        shown = [.. TracksShown];
        lstFew.Node.SetActive(List == lstFew);
        lstMany.Node.SetActive(List == lstMany);
        // With nothing to start, keys lead out, not to another coach.
        btnBack.FirstFocus = FirstToStart() is null;
        List.Show(shown);
        ShowCoaches();
        ShowLevel();
    }

    /// <summary>What a lesson asks for comes first.</summary>
    private string? FirstToStart() => shown.Find(static key => TutorialService.PointsAt(key) && CanStart(key)) ?? shown.Find(CanStart);

    private static bool CanStart(string key) => TrackOf(key) is { } u && !u.HasNews()
        && ServicesMediator.Get()?.CanStartUpgrade(u) == true && CommodityService.GetSC1Balance() >= u.GetUpgradeCoinsReq();

    private void ShowTile(UIUpgradesItem tile, string key)
    {
        if (key != celebrated) tile.PopulateUI(key, key == FirstToStart(), timeSkips.Contains(key));
    }

    private void ShowCoaches()
    {
        var coaches = CoachesManager.Get()?.Coaches ?? [];
        for (int i = 0; i < faces.Count; i++)
        {
            faces[i].Node.SetActive(i < coaches.Count);
            if (i < coaches.Count) faces[i].Alpha = coaches[i].IsBusy ? 0.38f : 1;
        }
        btnPlusCoach.Node.SetActive(CoachesManager.Get()?.HasWorkForOneMore() == true);
    }

    /// <summary>Without the experience of what is still to be celebrated.</summary>
    private void ShowLevel()
    {
        if (PlayerProgressService.GetProgressIndexSafe(0) is not { } xp) return;
        var now = xp.With(xp.GetProgress() - flyingXP
            - shown.Sum(static key => TrackOf(key) is { } u && u.HasNews() ? u.BeforeNews().XP : 0));
        int level = now.GetBandIndx() + 1;
        barXP.Value = now.GetPartOfBand();
        lblXP.textLoc = Util.FormatUI(Loc("LevelN"), LocNum(level));
        if (levelShown > 0 && level > levelShown)
        {
            SoundList.PlaySoundVariation("LevelUp");
            lblXP.Bump();
        }
        levelShown = level;
    }

    private void doScroll()
    {
        if (strScrollTo.Length == 0) return;
        string key = strScrollTo.Replace("_", "", StringComparison.Ordinal);
        strScrollTo = "";
        if (shown.Contains(key)) List.GoTo(key);
    }

    // ---- buttons of the tiles

    public void OnBtnUpgrade(Button pressed)
    {
        if (pressed.UserData is not string key || TrackOf(key) is not { } u) return;
        if (PriceButton.TooSmallChest(eCurrency.SC1, u.GetUpgradeCoinsReq()) is { } chest && chest != u) screen.LeadTo(chest);
        else screen.ShowPanelDetails(key);
    }

    public void OnBtnFinishNow(Button pressed)
    {
        if (pressed.UserData is string key) screen.ShowPanelFinishNow(key);
    }

    public void OnBtnRewAd(Button pressed)
    {
        if (pressed.UserData is string key) screen.AdBasedSkipTime(key);
    }

    // ---- the rewards

    public override void OnUpgradeCompleted(Upgradable u)
    {
        PopulateUI();
        if (!celebrating.IsRunning) celebrating = Run(corCelebrate());
    }

    private async Routine corCelebrate()
    {
        // The screen comes in first.
        while (screen.IsTweening()) await Wait.NextFrame;
        while (shown.Find(static key => TrackOf(key)?.HasNews() == true) is { } key)
        {
            if (List.Node.GetAllBelow<UIUpgradesItem>().Find(t => t.uKey == key && t.Node.Parent!.LocalScale.X > 0) is not { } tile)
            {
                List.GoTo(key);
                await Wait.NextFrame;
                if (List.Node.GetAllBelow<UIUpgradesItem>()
                    .Find(t => t.uKey == key && t.Node.Parent!.LocalScale.X > 0) is not { } scrolled) return;
                tile = scrolled;
            }
            var u = TrackOf(key)!;
            var (from, xp) = u.BeforeNews();
            (celebrated, flyingXP) = (key, xp);
            u.OnNewsSeen();
            PlayerProgressService.Get()?.SaveDelayed();
            SoundList.PlaySoundUpgradeComplete();
            goSkip.SetActive(true);
            var jump = Run(tile.corCelebrate(from, u.GetValue(), u.GetLevel(), FreeCoach()));
            var flight = Run(corFlyXP(tile, xp));
            for (double end = Time.RealTime + CelebrationSecs; Time.RealTime < end && goSkip.ActiveSelf;) await Wait.NextFrame;
            jump.Stop();
            flight.Stop();
            EndCelebration();
            PopulateUI();
            if (HasPaid) btnBack.TakeFocus();
            else screen.LeadAnew();
        }
    }

    /// <summary>The coach who was at work has time now.</summary>
    private static int FreeCoach() => Math.Max(0, CoachesManager.Get()?.Coaches.ToList().FindIndex(static c => !c.IsBusy) ?? 0);

    public void OnBtnSkip() => goSkip.SetActive(false);

    private void EndCelebration()
    {
        if (celebrated is null) return;
        (celebrated, flyingXP) = (null, 0);
        goSkip.SetActive(false);
        foreach (var s in stars) s.SetActive(false);
        foreach (var t in List.Node.GetAllBelow<UIUpgradesItem>(includeInactive: true)) t.EndCelebration();
    }

    /// <summary>The experience flies from the tile to the level, as five stars.</summary>
    private async Routine corFlyXP(UIUpgradesItem tile, int xp)
    {
        var from = tile.Node.Position + new Vector3(tile.Node.GetBelow<Box>()!.Width / 2, -UIUpgradesItem.Height / 2, 0);
        double start = Time.RealTime;
        for (int landed = 0; landed < stars.Count;)
        {
            for (int i = landed; i < stars.Count; i++)
            {
                float f = (float)((Time.RealTime - start - i * StarGap) / StarSecs);
                stars[i].SetActive(f is > 0 and < 1);
                if (f <= 0) continue;
                if (f >= 1)
                {
                    landed++;
                    flyingXP = xp - xp * landed / stars.Count;
                    icoXP.Bump(1.3f);
                    ShowLevel();
                    continue;
                }
                stars[i].Position = Vector3.Lerp(from, icoXP.Node.Position + new Vector3(14, -14, 0), f * f * (3 - 2 * f));
                stars[i].LocalScale = Vector3.One * (0.55f + 0.45f * f);
            }
            await Wait.NextFrame;
        }
    }
}
