namespace DuridaRuvir;

/// <summary>
/// A mine that digs up a currency over time, until it is full. New settings replace the object: fetch it by name each time, never hold it
/// across a wait.
/// </summary>
public sealed partial class Collector
{
    /// <summary>Long before anybody played: a mine that nobody has seen yet is full.</summary>
    private const int LongAgo = -864000;
    private const int Day = 86400;

    public readonly string name, keyUpgradableCapacity, keyUpgradableRate;
    public readonly eCurrency currency;
    public readonly int unlocksAt;

    public int currCount;
    /// <summary>When the unit that is being dug was begun, on the game's clock.</summary>
    private int genStartTime = LongAgo;
    /// <summary>The same moment on the trusted clock, when it was known.</summary>
    private DateTime? genStartServerTime;
    /// <summary>It was full, so the time until it gets room does not count.</summary>
    private bool rests;

    /// <summary>An empty mine by its entry in the settings.</summary>
    public Collector(Json entry)
    {
        name = entry["Name"].AsText;
        keyUpgradableCapacity = entry["keyUpgradableCapacity"].AsText;
        keyUpgradableRate = entry["keyUpgradableRate"].AsText;
        unlocksAt = entry["UnlocksAt"].AsInt;
        var text = entry["Currency"].AsText;
        currency = text == "SC1" ? eCurrency.SC1 : eCurrency.HC;
        if (text is not ("SC1" or "HC")) Log.Error("Unknown eCurrency: " + text);
    }

    private static float Track(string key) =>
        UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key)!.value : 0;

    public int capacity => (int)Track(keyUpgradableCapacity);
    public float aDay => Track(keyUpgradableRate);
    /// <summary>0 while nothing is dug.</summary>
    public int secsPerGeneration => aDay > 0 ? Math.Max(1, (int)(Day / aDay)) : 0;

    public int UnlocksAt => unlocksAt;
    /// <summary>Also where new settings left less room than it holds: that stays the player's.</summary>
    public bool IsFull() => currCount >= capacity;
    public int GetBalance() => currCount;
    public int GetCapacity() => capacity;
    public int GetSecsPerGeneration() => secsPerGeneration;
    public int GetGenSecsElapsed() => Now - genStartTime;
    public int GetSecsLeftToNextGen() => secsPerGeneration - GetGenSecsElapsed();
    public int GetSecsLeftToAutoFill() => (capacity - currCount) * secsPerGeneration - GetGenSecsElapsed();
    public bool StartServerTimeSet() => genStartServerTime is not null;

    // ---- digging

    private static int Now => (int)(TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0);

    /// <summary>
    /// Whichever clock saw more time decides. The unit that is begun goes on; a mine that was full begins one when it gets room.
    /// </summary>
    public void Update()
    {
        // Nobody knows how much fits in; the hours until somebody does are not lost.
        if (UpgradesService.Get() is null) return;
        int room = capacity, secs = secsPerGeneration;
        if (currCount >= room || room <= 0 || secs <= 0)
        {
            rests = true;
            return;
        }
        if (rests) SetGenStartTimeToCurr(0);
        rests = false;
        int elapsed = Elapsed();
        if (genStartServerTime is { } began && TimerService.Get()?.GetServerTime() is { } now)
            elapsed = (int)Math.Clamp((now - began).TotalSeconds, elapsed, int.MaxValue);
        if (elapsed <= secs) return;
        currCount = (int)Math.Min((long)currCount + elapsed / secs, room);
        SetGenStartTimeToCurr(-(elapsed % secs));
        rests = currCount >= room;
    }

    /// <summary>The clock is earlier than the start when it was set back, or when the progress came from elsewhere.</summary>
    private int Elapsed()
    {
        if (Now < genStartTime) genStartTime = Now;
        return Now - genStartTime;
    }

    public void SetGenStartTimeToCurr(int delta)
    {
        genStartTime = Now + delta;
        genStartServerTime = TimerService.Get()?.GetServerTime()?.AddSeconds(delta);
        if (genStartServerTime is null) TimerService.Get()?.RequestServerTime();
    }

    /// <summary>Ties the unit that is begun to the trusted clock once that is known.</summary>
    public void OnServerTimeFetched(DateTime serverTime)
    {
        if (!IsFull()) genStartServerTime ??= serverTime.AddSeconds(-Elapsed());
    }

    // ---- collecting

    /// <summary>
    /// Pays out so much, or all of it below 1, and answers what the purse took: only that has left the mine.
    /// </summary>
    public int Collect(int amtToCol)
    {
        int amount = Math.Min(amtToCol < 1 ? currCount : amtToCol, currCount);
        if (amount <= 0) return 0;
        bool coins = currency == eCurrency.SC1, wasFull = rests || IsFull();
        int before = CurrencyBar.Balance(currency);
        if (coins) CommodityService.CreditSC1(amount, "Collector_" + name, false);
        else CommodityService.CreditHC(amount, "Collector_" + name);
        int taken = CurrencyBar.Balance(currency) - before;
        if (taken <= 0) return 0;
        currCount -= taken;
        if (wasFull) SetGenStartTimeToCurr(0);
        rests = false;
        AchievementsService.Get()?.IncrementProgress(GameMode.None, Star, taken);
        return taken;
    }

    /// <summary>The achievement that counts what was ever taken out of it.</summary>
    private string Star => currency == eCurrency.SC1 ? GlobalsBase.kStrAchComGoldMiningTycoon : GlobalsBase.kStrAchComGemMiningTycoon;

    /// <summary>The player has taken something out of it.</summary>
    public bool WasVisited => AchievementsService.bEnabled
        && AchievementsService.Get()?.GetAchievements(GameMode.None).GetValueOrDefault(Star) is { progress: > 0 };

    /// <summary>A reminder for the moment when it is full, unless that is soon.</summary>
    public void ScheduleNotification(int minSecsForFillNotification)
    {
        int delay = GetSecsLeftToAutoFill();
        if (delay >= minSecsForFillNotification)
            NotificationsService.Get()?.ScheduleNotification(name, Loc(Util.Format("notifCollFull{0}Title", name)),
                Loc("notifCollFullMineBody"), delay, null);
    }

    // ---- state

    public void Clear() => Keep(Ledger.Empty);

    public void Keep(Ledger l)
    {
        l.Keep("currCount", ref currCount);
        if (l.Reads) currCount = Math.Max(0, currCount);
        l.Keep("genStartTime", ref genStartTime, otherwise: LongAgo);
        l.Keep("genStartServerTime", ref genStartServerTime);
        l.Keep("rests", ref rests);
    }
}
