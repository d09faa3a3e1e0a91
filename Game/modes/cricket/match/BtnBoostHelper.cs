namespace DuridaRuvir;

/// <summary>A power-up beside the controls of a delivery: how many there are, and for how many balls one still works.</summary>
public sealed partial class BtnBoostHelper : Component, MessageResponseReceiver, UIPowerupShop.Observer
{
    public string uKey = "";
    public Label lblCount = null!, lblActiveFor = null!;
    public Node? goBan;
    public TweenScale? tsHighlight;
    public bool bHighlightingEnabled;
    /// <summary>Whether it would help now.</summary>
    public Func<bool>? highlightCheckFunc;
    /// <summary>Pace of the game to go back to after a question or the shop.</summary>
    public float prevTimeScale = 1;

    /// <summary>Null where the settings have no such power-up.</summary>
    private Upgradable? Track => UpgradesService.Get() is { } s && s.HasUpradable(uKey) ? s.GetUpradable(uKey) : null;

    public void Init(string key)
    {
        uKey = key;
        PopulateUI();
    }

    public void PopulateUI()
    {
        var u = Track;
        Node.SetActive(u is not null && u.IsUnlocked() && Globals.gameMode != GameMode.Practice);
        goBan?.SetActive(false);
        if (u is null) return;
        lblCount.Text = BaseScreen.LocNum(u.GetBalance());
        UpdateUIActiveFor(u);
        UpdateHighlightState();
    }

    public void UpdateUIActiveFor(Upgradable u)
    {
        lblActiveFor.Node.Parent!.SetActive(u.nActivated != 0);
        lblActiveFor.Text = BaseScreen.LocNum(u.nActivated);
    }

    public void UpdateHighlightState()
    {
        if (!Node.ActiveSelf || tsHighlight is null) return;
        tsHighlight.ToStart();
        if (bHighlightingEnabled && highlightCheckFunc?.Invoke() == true) tsHighlight.PlayForwards();
    }

    public bool IsActivated() => Track is { nActivated: > 0 };

    /// <summary>True when the ball counted against it.</summary>
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting)
    {
        if (InPlay.Match.bIsReplaying) return false;
        if (bPlayerBatting && (deliveryType != ePitchType.Legal || IsSpared)) return false;
        if (Track is not { nActivated: > 0 } u) return false;
        u.OnDeliveryFinished();
        UpdateUIActiveFor(u);
        return true;
    }

    /// <summary>Where the settings say so, only a true stroke takes of what helps with strokes.</summary>
    private bool IsSpared => !Batsman.defenceOrLeaveAloneConsumesPowerup && uKey is "BattingPowerupTiming" or "BattingPowerupGaps"
        && (InPlay.Batsman.IsPlayingDefense() || InPlay.Batsman.IsPlayingLeaveAlone() || !InPlay.Batsman.UserStrokePlayed());

    public void ActivatePowerup() { }
    public void DeActivatePowerup() { }

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (mr == MessageResponse.Yes) UIPowerupShop.LoadAndShow(GameScreen.instance, this);
        else TimerService.SetTimeScale(prevTimeScale);
    }

    public void OnClosed()
    {
        TimerService.SetTimeScale(prevTimeScale);
        Globals.battingController.OrNull()?.GetHUD().UpdateBoosterHUD();
        Globals.bowlingController.OrNull()?.GetHUD().UpdateBoosterHUD();
    }
}
