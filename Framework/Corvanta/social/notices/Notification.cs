namespace DuridaRuvir;

/// <summary>A reminder for a player who has been away for some days.</summary>
public sealed class Notification
{
    public string data = "", title = "", body = "", icon = "", returnAction = "";
    public int delaySecs, delaySecsUsed;
    public uint iconARGB;
    public bool bWeekendAlign;
    public string ReturnAction => returnAction;
}
