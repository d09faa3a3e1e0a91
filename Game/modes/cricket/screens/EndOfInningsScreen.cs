namespace DuridaRuvir;

/// <summary>The score after an innings.</summary>
public sealed partial class EndOfInningsScreen : BaseScreen
{
    /// <summary>Lowest level of experience at which it may show an advert.</summary>
    public static int AdMinLevel;

    public void OnBtnStats() { }
    public void OnBtnUndoDelivery() { }
    public static void ResetTweenScale(Button button) { }
    public static void HighlightButton(Button? highlight, Button btn1, Button btn2, Button btn3, Button btn4) { }
}
