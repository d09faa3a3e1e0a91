namespace DuridaRuvir;

/// <summary>The question mark beside a piece of the HUD.</summary>
public sealed class CSHButton : Component
{
    public CSHContent content { get; set; } = null!;

    public void OnBtnHelp() => CSHScreen.LoadAndShow(UtilExt.GetGameScreen(), content);

    public void TryAutoShow(int gameNum, bool bPlayerBatting)
    {
        bool now = content.autoShowAt == eCSHShowAt.any || content.autoShowAt == eCSHShowAt.batting == bPlayerBatting;
        if (!now || content.bAutoShowDone || gameNum != content.autoShowAtGameNum) return;
        content.bAutoShowDone = true;
        OnBtnHelp();
    }
}
