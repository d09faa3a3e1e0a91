namespace DuridaRuvir;

/// <summary>A short notice that comes and goes by itself; one at a time.</summary>
public sealed partial class MessageToast : Component
{
    public static MessageToast? inst { get; private set; }
    public static void Init() { }
    /// <summary>Texts are finished ones. The second line has a colour of its own; 0 s means the usual time.</summary>
    public static void Show(string msg, string msg2 = "", string msg2Clr = "[ffff00]", float aHoldSecs = 0) { }
    public static void ShowCommodityFull(string accountName) => Show(BaseScreen.Loc("toast" + accountName + "Full"), "", "", 3);
    public static void Hide() { }
    public static float GetTweenSecs() => 0;
}
