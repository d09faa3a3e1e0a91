namespace DuridaRuvir;

/// <summary>Statistics of a shoot-out mode: its five tournaments.</summary>
public abstract partial class GMMatchesStatsBase(Mode mode) : GMStatsBase(mode)
{
    public override int GetCurrStat1() => 0;
    public override int GetCurrStat2() => 0;
    public override int GetTotalStat1() => GetTotalGoals() + GetTotalSaves();
    public override int GetTotalStat2() => GetTotalKicks() + GetTotalKeeps();
    public override void OnNewMatchStart() { }
    public override void OnMatchResume() { }
    public override bool IsMatchInProgress() => false;
    public override void UpdateFromAppSettings(Json jn) { }

    public void KickResult(bool bGoal, GoalRegion gr) { }
    public TournamentStats? GetTournamentStats(SubGameMode sgm) => null;
    public MatchStats? GetCurrMatchStats() => GetTournamentStats(Globals.subGameMode)?.currMatchStats;
}
