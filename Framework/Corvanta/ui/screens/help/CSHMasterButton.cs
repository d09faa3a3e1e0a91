namespace DuridaRuvir;

/// <summary>
/// Help during play: shows a question mark beside each piece of the HUD that is to be seen. Time stands still while they are there, and no
/// press counts for the kick.
/// </summary>
public sealed class CSHMasterButton : Component
{
    private static CSHMasterButton? inst;
    private static bool cshEnbled = true;

    /// <summary>Seconds between one question mark and the next.</summary>
    public float tweenDelay { get; set; } = 0.5f;
    /// <summary>Dims the match behind the HUD.</summary>
    public Node? Veil { get; set; }
    private readonly List<CSHButton> buttons = [];
    private bool bBtnsActive;

    /// <summary>The marks are there.</summary>
    public static bool IsOpen => inst is { bBtnsActive: true };

    protected override void Wake()
    {
        inst = this;
        SetCSHEnabled(cshEnbled);
    }

    protected override void WhenDestroyed()
    {
        TimePause.Release(this);
        if (inst == this) inst = null;
    }

    /// <summary>It comes and goes with the pause button.</summary>
    protected override void WhenDisabled() => Reset();

    /// <summary>F1, or the pad's left button, for those who have no pointer in the hand.</summary>
    protected override void Update()
    {
        if ((Input.Pressed(Key.F1) || Input.Pressed(Key.PadX)) && Node.Need<Button>() is var b && (bBtnsActive || b.IsInReach()))
            b.Click();
    }

    /// <summary>Switches the whole feature.</summary>
    public static void SetCSHEnabled(bool enabled)
    {
        cshEnbled = enabled;
        if (!inst.Exists()) return;
        if (!enabled) Reset();
        inst.Node.SetActive(enabled);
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
        foreach (var b in inst.FindMarks()) b.TryAutoShow(gameNum, Util.IsPlayerBatting());
    }

    public void OnBtnToggleHelp()
    {
        bBtnsActive = !bBtnsActive;
        if (bBtnsActive) TimePause.Hold(this, 0);
        else TimePause.Release(this);
        Veil.OrNull()?.SetActive(bBtnsActive);
        Node.Get<ButtonFace>()?.Lead(bBtnsActive);
        if (bBtnsActive) ShowButtons();
        else foreach (var b in buttons) b.OrNull()?.Node.SetActive(false);
    }

    private readonly List<CSHButton> marks = [];

    /// <summary>Each mode brings its own display with marks on it.</summary>
    private List<CSHButton> FindMarks()
    {
        marks.Clear();
        Node.Root.GetAllBelow(marks, includeInactive: true);
        marks.RemoveAll(static b => !b.Piece.IsSeen());
        return marks;
    }

    private void ShowButtons()
    {
        buttons.Clear();
        buttons.AddRange(FindMarks());
        for (int i = 0; i < buttons.Count; i++)
        {
            buttons[i].Node.SetActive(true);
            if (buttons[i].Node.GetBelow<TweenScale>() is not { } tween) continue;
            tween.ToStart();
            tween.Delay = tweenDelay * i;
            tween.Restart();
            SoundList.PlaySoundVariationRT(tween.Delay, "CSHBtnPopup");
        }
    }
}
