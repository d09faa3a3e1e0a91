namespace DuridaRuvir;

/// <summary>
/// Short hints that teach the two choices. The game stands still while one shows; it goes after some seconds or at a tap.
/// </summary>
public class GMHintsPenaltyStrSavBase : Component
{
    public enum HintType { StopInGreenCell = 0, StopArrowMiddle = 1, NoGameOver = 2, InGameMysteryBox = 3, RewardCells = 4, HeadStart = 5 }

    /// <summary>Sooner a press was still meant for what stood there before; as long as this the card is there to be read.</summary>
    private const float SecsToNotice = 0.45f, SecsToRead = 1.2f;

    public float duration = 3;
    /// <summary>One panel a hint, in the order of <see cref="HintType"/>.</summary>
    public Node[] panels = [];
    public TweenPosition twHint = null!;
    /// <summary>Dims the scene behind.</summary>
    public TweenAlpha background = null!;
    /// <summary>Says how to go on. It would slide over the match's own prompt, so it goes at once.</summary>
    public Node prompt = null!;
    private bool bTapped, shows;
    private double cameAt, pressedAt, goneAt = double.MinValue;
    /// <summary>Groups and pieces that have stepped aside for it.</summary>
    private readonly List<Tween> groups = new(5);
    private readonly List<Node> aside = new(5);

    /// <summary>
    /// The press that sent it away, and the second of a double tap, are not meant for the field. Nor is one that came too late: the card
    /// had just gone by itself.
    /// </summary>
    public bool HasPresses => Time.RealTime - (bTapped ? pressedAt : goneAt) < SecsToNotice;

    /// <summary>Ends a hint that was cut short and gives back what it had taken, nothing else.</summary>
    public void Reset()
    {
        if (!shows) return;
        Util.SetActive(aside, true);
        GiveBack();
    }

    /// <summary>A calm press sends it away at once. Whoever is still tapping from play is heard when it was there to be read.</summary>
    protected override void Update()
    {
        if (!(Input.Released(Key.MouseLeft) && !TapKeys.AreTaken || TapKeys.Pressed() || Input.Released(Key.Escape))) return;
        double now = Time.RealTime, there = now - cameAt;
        bTapped |= there >= SecsToRead || there >= SecsToNotice && now - pressedAt >= SecsToRead;
        pressedAt = now;
    }

    public Routine corShowHint(HintType hType, ReadOnlySpan<Tween> tweenersToDeactivate, ReadOnlySpan<Node> gosToDeactivate)
    {
        if (!UserSettings.TimingHint) return default;
        groups.Clear();
        groups.AddRange(tweenersToDeactivate);
        aside.Clear();
        aside.AddRange(gosToDeactivate);
        return corShow(hType);
    }

    private async Routine corShow(HintType hType)
    {
        while (PauseScreen.IsActive()) await Wait.NextFrame;
        for (int i = 0; i < panels.Length; i++) panels[i].SetActive(i == (int)hType);
        Node.SetActive(true);
        Spot.Top.Claim(Node);
        TimePause.Hold(this, 0);
        InPlay.HudUICam.Enabled = false;
        shows = true;
        ShowTweeners(false);
        Util.SetActive(aside, false);
        PlaceCard();
        background.Duration = twHint.Duration;
        UtilExt.TWResetAndPlay(background, true);
        UtilExt.TWResetAndPlay(twHint, true);
        (cameAt, pressedAt, bTapped) = (Time.RealTime, TapKeys.LastPress, false);
        await Wait.For(twHint);
        prompt.SetActive(true);
        double start = Time.RealTime;
        while (!bTapped && Time.RealTime - start < duration) await Wait.NextFrame;
        TimePause.Release(this);
        prompt.SetActive(false);
        ShowTweeners(true);
        Util.SetActive(aside, true);
        UtilExt.TWResetAndPlay(background, false);
        UtilExt.TWResetAndPlay(twHint, false);
        await Wait.For(twHint);
        GiveBack();
    }

    /// <summary>From outside the window to where it leaves the goal in sight: under the striker's, over the keeper's.</summary>
    private void PlaceCard()
    {
        bool below = Globals.IsPlayerStriking();
        var (from, to) = below ? (-760 - HighWindow.Room, -560) : (HighWindow.Room + 100, -170);
        (twHint.From, twHint.To) = (new Vector3(640, from, 0), new Vector3(640, to, 0));
        // From above it would slide over the chance, which is still going.
        prompt.SetActive(below);
    }

    private void GiveBack()
    {
        (shows, goneAt) = (false, Time.RealTime);
        TimePause.Release(this);
        InPlay.HudUICam.Enabled = true;
        Node.SetActive(false);
    }

    private void ShowTweeners(bool bShow)
    {
        foreach (var tw in groups)
            if (bShow) UtilExt.TWResetAndPlay(tw, true);
            else UtilExt.TWPlayOut(tw);
    }
}
