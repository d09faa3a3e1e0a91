namespace DuridaRuvir;

/// <summary>Help during play: shows a question mark beside each piece of the HUD. Time stands still while they are there.</summary>
public sealed class CSHMasterButton : Component
{
    private static CSHMasterButton? inst;
    private static bool cshEnbled = true;

    private readonly List<Tween?> twHighlight = [];
    private bool bBtnsActive;

    public List<CSHButton> buttons { get; } = [];
    /// <summary>Seconds between one question mark and the next.</summary>
    public float tweenDelay { get; set; } = 0.5f;
    /// <summary>Moves the button while help is on.</summary>
    public Tween? tsHighlight { get; set; }

    protected override void Wake()
    {
        inst = this;
        SetCSHEnabled(cshEnbled);
        foreach (var b in buttons) twHighlight.Add(b.Node.GetBelow<Tween>(includeInactive: true));
        ShowButtons(false);
    }

    protected override void WhenDestroyed()
    {
        TimePause.Release(this);
        if (inst == this) inst = null;
    }

    /// <summary>Switches the whole feature.</summary>
    public static void SetCSHEnabled(bool enabled)
    {
        if (inst.Exists())
        {
            if (!enabled && inst.bBtnsActive) inst.OnBtnToggleHelp();
            inst.Node.SetActive(enabled);
        }
        cshEnbled = enabled;
    }

    /// <summary>Every kick starts without help.</summary>
    public static void Reset()
    {
        if (inst.Exists() && inst.bBtnsActive) inst.OnBtnToggleHelp();
    }

    /// <summary>Opens the topic that is due at the start of this game.</summary>
    public static void TryAutoShow()
    {
        if (!inst.Exists() || !cshEnbled) return;
        int gameNum = PlayerProgressService.GetProgressIndexSafe(0)?.GetProgress() ?? 0;
        foreach (var b in inst.buttons) b.TryAutoShow(gameNum, Util.IsPlayerBatting());
    }

    public void OnBtnToggleHelp()
    {
        bBtnsActive = !bBtnsActive;
        if (bBtnsActive) TimePause.Hold(this, 0);
        else TimePause.Release(this);
        ShowButtons(bBtnsActive);
        if (bBtnsActive) tsHighlight?.Restart();
        else tsHighlight?.ToStart();
    }

    private void ShowButtons(bool show)
    {
        foreach (var b in buttons) b.Node.SetActive(show);
        if (!show) return;
        int shown = 0;
        foreach (var tween in twHighlight)
        {
            if (tween is not { Node.ActiveInTree: true }) continue;
            tween.Delay = tweenDelay * shown++;
            tween.Restart();
            SoundList.PlaySoundVariationRT(tween.Delay, "CSHBtnPopup");
        }
    }
}
