namespace DuridaRuvir;

/// <summary>
/// The two mystery boxes: one fills while the player strikes, the other while he keeps goal. In a shoot-out each kick counts for the box
/// of its side.
/// </summary>
public sealed partial class APMysteryBoxManager
    : Service<APMysteryBoxManager, Service.Nobody>, PlayerProgressService.Observer, AppSettingsService.Observer
{
    public readonly MysteryBox mysBxStriking = new("mysBxStrking"), mysBxKeeping = new("mysBxKeeping");

    private bool bFeatureEnabled;
    private int activatesAt, stPtsPerKick = 1, stPtsPerGoalScored = 1, kpPtsPerKeep = 1, kpPtsPerGoalSaved = 1;

    public static APMysteryBoxManager? Inst => Get();

    public int GetPtsPerKick() => stPtsPerKick;
    public int GetPtsPerGoalScored() => stPtsPerGoalScored;
    public int GetPtsPerKeep() => kpPtsPerKeep;
    public int GetPtsPerGoalSaved() => kpPtsPerGoalSaved;

    /// <summary>Boxes come once the player knows the mode.</summary>
    public bool IsFeatureEnabled() =>
        bFeatureEnabled && (StatsService.Get()?.GetCurrGMStats() is not { } mode || mode.GetTotalStat1() >= activatesAt);

    public MysteryBox Box(bool striking) => striking ? mysBxStriking : mysBxKeeping;

    /// <summary>There is one for the side that the player has now.</summary>
    public bool HasBox() => IsFeatureEnabled() && Box(Globals.IsPlayerStriking()).IsThere;

    /// <summary>The player has opened none yet, and may wonder.</summary>
    public bool IsNews => HasBox() && mysBxStriking.GetCurrMilestoneIndx() + mysBxKeeping.GetCurrMilestoneIndx() == 0;

    public void KickResult(in SettledKick kick)
    {
        if (!IsFeatureEnabled()) return;
        var (always, more) = kick.Struck ? (stPtsPerKick, stPtsPerGoalScored) : (kpPtsPerKeep, kpPtsPerGoalSaved);
        Box(kick.Struck).Progress(kick.Success ? always + more : always);
    }

    /// <summary>The box of the side that the player has now.</summary>
    public bool IsRewardReady(out float progressF)
    {
        var box = Box(Globals.IsPlayerStriking());
        progressF = box.GetProgressF(out _, out _);
        return box.IsRewardReady();
    }

    public void OnBtnMysteryBox(bool bPlayerBatting) => APMysteryBoxScreen.LoadAndShow(null, Box(bPlayerBatting), bPlayerBatting);

    // ---- keeping

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l["MysteryBox"];
        mysBxStriking.Keep(l["Batting"]);
        mysBxKeeping.Keep(l["Bowling"]);
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => UpdateAppSettings(jnSettings);

    public void UpdateAppSettings(Json jn)
    {
        bFeatureEnabled = AppSettingsService.GetBoolVal("APMysteryBox.Enabled", false, false, jn);
        activatesAt = Int("APMysteryBox.ActivatesAt", 0);
        stPtsPerKick = Int("APMysteryBox.Striking.PtsPerKick", 1);
        stPtsPerGoalScored = Int("APMysteryBox.Striking.PtsPerGoalScored", 1);
        kpPtsPerKeep = Int("APMysteryBox.Keeping.PtsPerKeep", 1);
        kpPtsPerGoalSaved = Int("APMysteryBox.Keeping.PtsPerGoalSaved", 1);
        mysBxStriking.UpdateAppSettings(jn["APMysteryBox"]["Striking"]);
        mysBxKeeping.UpdateAppSettings(jn["APMysteryBox"]["Keeping"]);

        int Int(string key, int otherwise) => AppSettingsService.GetIntVal(key, otherwise, false, jn);
    }
}
