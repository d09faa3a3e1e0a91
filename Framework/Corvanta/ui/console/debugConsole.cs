/*
 * Keeps a short coloured log of messages and shows it over the game. Take, Log, LogWarning and
 * LogError may come from any thread: they append the first line of a message to strLog under gate,
 * errors without asking the filters. Update then copies the text to the label, but only when it
 * has changed and the console is open. Wake restores the open state and the filter words from
 * Prefs; SetActive and OnInpSubmitFilter save them.
 */
using System.Text;

namespace DuridaRuvir;

/// <summary>
/// The log over the running game, for whoever started it with <c>--console</c>. Closed, only its icon is there. Words in its settings say
/// which lines it shows; errors always come.
/// </summary>
public sealed partial class debugConsole : Component
{
    private const string KPrevState = "debugConsole.prevstate", KeyInclude = "debugConsole.FiltersInclude",
        KeyExclude = "debugConsole.FiltersExclude";
    private const int STRLOG_MAX_LEN = 15000, MostWords = 100;
    private const string White = "[ffffff]", Yellow = "[ffff00]", Red = "[ff0000]";

    public static debugConsole? inst { get; private set; }

    public int maxCharsPerLine { get; set; } = 60;

    /// <summary>Any thread writes.</summary>
    private readonly Lock gate = new();
    private readonly StringBuilder strLog = new();
    /// <summary>
    /// bError stays set until Clear, even when the line that caused it has been trimmed away.
    /// </summary>
    private bool bChanged, bError;
    /// <summary>Replaced as a whole, never changed.</summary>
    private volatile string[] lstFilterInclude = [], lstFilterExclude = [];

    /// <summary>Makes it, once.</summary>
    public static void Open()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/Corvanta/debugConsole");
    }

    protected override void Wake()
    {
        inst = this;
        lstFilterInclude = Restore(KeyInclude, chkFilterInclude, inpFilterInclude);
        lstFilterExclude = Restore(KeyExclude, chkFilterExclude, inpFilterExclude);
        goError.SetActive(false);
        SetActive(Prefs.GetInt(KPrevState) == 1);
        // SetActive hides the settings only when closing, so a console restored as open needs
        // this.
        goSettings.SetActive(false);
    }

    private static string[] Restore(string key, CheckBox check, TextField input)
    {
        input.Text = Prefs.GetText(key);
        // A notification that reached OnChkFilter here could save both filters before the exclude
        // words are read back.
        check.SetWithoutNotify(input.Text.Length > 0);
        return WordsOf(check, input);
    }

    protected override void WhenDestroyed()
    {
        if (inst == this) inst = null;
    }

    protected override void Update() => UpdateLabel();

    public void Show()
    {
        Node.SetActive(true);
        SetActive(true);
    }

    /// <summary>
    /// Node itself stays active, so Update goes on and the error mark can appear while the console
    /// is closed.
    /// </summary>
    public void SetActive(bool bShow)
    {
        lbl.Node.SetActive(bShow);
        transBkg.SetActive(bShow);
        transIcon.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, bShow ? MathF.PI : 0);
        Prefs.SetInt(KPrevState, bShow ? 1 : 0);
        btnSettings.Node.SetActive(bShow);
        btnClear.Node.SetActive(bShow);
        if (!bShow) goSettings.SetActive(false);
        bChanged = true;
    }

    private void OnBtnConsole() => SetActive(!lbl.Node.ActiveSelf);
    private void OnBtnSettings() => goSettings.SetActive(!goSettings.ActiveSelf);
    private void OnBtnClear() => Clear();

    public void Clear()
    {
        lock (gate)
        {
            strLog.Clear().Append("cleared");
            (bChanged, bError) = (true, false);
        }
        UpdateLabel();
    }

    // ---- what it leaves out

    private void OnChkFilter() => OnInpSubmitFilter();

    private void OnInpSubmitFilter()
    {
        // An unticked box gives an empty list, and that is saved, not the words still in its
        // field.
        lstFilterInclude = WordsOf(chkFilterInclude, inpFilterInclude);
        lstFilterExclude = WordsOf(chkFilterExclude, inpFilterExclude);
        Prefs.SetText(KeyInclude, Util.ListToCSV_string(lstFilterInclude));
        Prefs.SetText(KeyExclude, Util.ListToCSV_string(lstFilterExclude));
    }

    /// <summary>
    /// Ticked, "net, ,ui" gives net and ui. Empty pieces must go, as every message contains the
    /// empty string.
    /// </summary>
    private static string[] WordsOf(CheckBox check, TextField input) => !check.Checked ? []
        : [.. input.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Take(MostWords)];

    /// <summary>
    /// Include words win: while there are any, the exclude words are not looked at. Case counts.
    /// </summary>
    private bool FilterOut(string str) => lstFilterInclude is { Length: > 0 } include ? !Array.Exists(include, str.Contains)
        : Array.Exists(lstFilterExclude, str.Contains);

    // ---- what it is told, on any thread

    public void Take(string msg, LogKind kind)
    {
        if (kind == LogKind.Info) Log(msg);
        else if (kind == LogKind.Warning) LogWarning(msg);
        else LogError(msg);
    }

    public void Log(string msg)
    {
        if (!FilterOut(msg)) Add(White, msg, false);
    }

    public void LogWarning(string msg)
    {
        if (!FilterOut(msg)) Add(Yellow, msg, false);
    }

    public void LogError(string msg) => Add(Red, msg, true);

    private void Add(string color, string msg, bool error)
    {
        lock (gate)
        {
            strLog.Append('\n').Append(color).Append(GetFirstLine(msg));
            if (strLog.Length > STRLOG_MAX_LEN) strLog.Remove(0, StartOfLast(STRLOG_MAX_LEN));
            (bChanged, bError) = (true, bError || error);
        }
    }

    private ReadOnlySpan<char> GetFirstLine(string str)
    {
        int end = str.AsSpan().IndexOfAny('\r', '\n');
        return str.AsSpan(0, Math.Min(end < 0 ? str.Length : end, maxCharsPerLine));
    }

    /// <summary>Where the first whole entry of the last so many characters begins.</summary>
    private int StartOfLast(int characters)
    {
        // At 15010 characters from is 10; the cut moves on to the next line break, so the log
        // starts with a whole entry and its colour tag. Without a break it cuts at 10.
        int from = strLog.Length - characters, at = from;
        while (at < strLog.Length && strLog[at] != '\n') at++;
        return at < strLog.Length ? at : from;
    }

    private void UpdateLabel()
    {
        string text;
        lock (gate)
        {
            if (goError.ActiveSelf != bError) goError.SetActive(bError);
            // Leaves bChanged set while closed, so what came meanwhile is written on opening.
            if (!bChanged || !lbl.Node.ActiveSelf) return;
            bChanged = false;
            text = strLog.ToString();
        }
        // Outside the lock, so that writers need not wait for the label.
        lbl.Text = text;
    }
}
