namespace DuridaRuvir;

/// <summary>Beside a button whose message is <see cref="OnBtnTip"/>: a press explains it.</summary>
public sealed class ToolTipHelper : Component
{
    /// <summary>Key of the text.</summary>
    public string tip { get; set; } = "";
    /// <summary>Game time stands still while it is read.</summary>
    public bool bPauseUnpause { get; set; }

    public void OnBtnTip()
    {
        if (tip.Length > 0) UIToolTip.Show(Loc(tip), Node, bPauseUnpause);
    }
}
