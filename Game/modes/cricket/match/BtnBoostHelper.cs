namespace DuridaRuvir;

/// <summary>A power-up beside the controls of a delivery: how many there are, and for how many balls one still works.</summary>
public sealed class BtnBoostHelper : Component, MessageResponseReceiver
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

    public void Init(string key) => uKey = key;
    public void PopulateUI() { }
    public void UpdateUIActiveFor(Upgradable u) { }
    public void UpdateHighlightState() { }
    public bool IsActivated() => false;
    /// <summary>True when the ball counted against it.</summary>
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) => false;
    public void ActivatePowerup() { }
    public void DeActivatePowerup() { }
    public void OnMessageResponse(MessageResponse mr, object? userObj) { }
    public void OnClosed() { }
}
