namespace DuridaRuvir;

/// <summary>The statistics of one game mode: the game in progress and the player's whole history in it.</summary>
public abstract class GMStatsBase(Mode mode)
{
    protected readonly Mode mode = mode;
    protected GameMode gm => mode.Id;
    /// <summary>The highest difficulty level that was reported; each is reported once in the player's life.</summary>
    public int lastLogLevelEventlvl;

    /// <summary>Points and attempts of the game in progress, and of all games ever.</summary>
    public abstract int GetCurrStat1();
    public abstract int GetCurrStat2();
    public abstract int GetTotalStat1();
    public abstract int GetTotalStat2();
    public abstract void OnNewMatchStart();
    public abstract void OnMatchResume();
    public abstract bool IsMatchInProgress();
    public abstract void UpdateFromAppSettings(Json jn);

    /// <summary>The player's own kicks and those he faced, and how many of each were good.</summary>
    public virtual int GetTotalGoals() => 0;
    /// <summary>Those that went to one third of the goal.</summary>
    public virtual int GetTotalGoals(GoalRegion gr) => 0;
    public virtual int GetTotalKicks() => 0;
    public virtual int GetTotalSaves() => 0;
    public virtual int GetTotalKeeps() => 0;

    public string GetAppSettingsKey() => mode.Name;
    public GameMode GetGameMode() => gm;
    public int GetTotalStat1Stat2() => GetTotalStat1() + GetTotalStat2();

    public virtual void Keep(Ledger l) => l.Keep("lastLogLevelEventlvl", ref lastLogLevelEventlvl);

    protected void Reached(string achievement, int progress) => AchievementsService.Get()?.UpdateProgress(gm, achievement, progress);

    private readonly string[] goalsIn = [.. Enum.GetNames<GoalRegion>().Select(static r => r + "Goals")],
        savesIn = [.. Enum.GetNames<GoalRegion>().Select(static r => r + "Saves")];

    /// <summary>Goals, or saves, in one third of the goal.</summary>
    protected void ReachedIn(GoalRegion gr, bool struck, int progress)
    {
        if ((int)gr >= 0 && (int)gr < goalsIn.Length) Reached((struck ? goalsIn : savesIn)[(int)gr], progress);
    }

    protected void Again(string achievement) => AchievementsService.Get()?.IncrementProgress(gm, achievement, 1);

    protected void TellOfChance(in SettledKick kick)
    {
        if (kick.WasSure) Again("Perfectionist");
        else if (kick.WasLucky) Again("LuckyLuke");
    }

    public void LogLevelReachedEvent(int lvl)
    {
        if (lastLogLevelEventlvl >= lvl) return;
        lastLogLevelEventlvl = lvl;
        UtilExt.GA_LogEvent("LevelReached", $"{gm}",
            $"cStats:{GetCurrStat1()}:{GetCurrStat2()}, tStats:{GetTotalStat1()}:{GetTotalStat2()}", lvl);
    }
}
