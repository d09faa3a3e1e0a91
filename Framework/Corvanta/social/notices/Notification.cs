namespace DuridaRuvir;

/// <summary>Greets a player who has been away for some days, and may bring a present.</summary>
public sealed class Notification
{
    public string data = "", title = "", body = "", icon = "", returnAction = "";
    /// <summary>As the settings say, and as it was counted last: the start of the weekend may be nearer.</summary>
    public int delaySecs, delaySecsUsed;
    public uint iconARGB;
    public bool bWeekendAlign;
    public string ReturnAction => returnAction;

    private string Pref => "0." + Util.ToString(delaySecs);

    public static Notification Read(Json row)
    {
        var n = new Notification
        {
            data = row["body"].AsText, title = Loc(row["title"].AsText), body = Loc(row["body"].AsText),
            delaySecs = (int)(row["delayDays"].AsFloat * 24 * 60 * 60), icon = row["icon"].AsText,
            iconARGB = AppSettingsService.GetUintVal("iconARGB", 0xFF0000FF, false, row), returnAction = row["returnAction"].AsText,
            bWeekendAlign = row["alignToWeekend"].AsBool,
        };
        n.delaySecsUsed = Prefs.GetInt(n.Pref, n.delaySecs);
        return n;
    }

    /// <summary>
    /// Moves the day onto the start of a weekend near it: the one before, or the next. One that has neither near enough keeps its own.
    /// </summary>
    public void AlignToWeekend(DayOfWeek weekendStartDay, int weekendStartHour, int deltaDaysBack, int deltaDaysForward)
    {
        if (!bWeekendAlign) return;
        DateTime now = Time.UtcNow.ToLocalTime(), due = now.AddSeconds(delaySecs), sameDay = due.Date.AddHours(weekendStartHour);
        var back = sameDay.AddDays(-(((int)sameDay.DayOfWeek - (int)weekendStartDay + 7) % 7));
        var forward = back.AddDays(7);
        delaySecsUsed = delaySecs;
        if (back > now && (due - back).TotalDays <= deltaDaysBack) delaySecsUsed = (int)(back - now).TotalSeconds;
        else if ((forward - due).TotalDays <= deltaDaysForward) delaySecsUsed = (int)(forward - now).TotalSeconds;
        Prefs.SetInt(Pref, delaySecsUsed);
    }
}
