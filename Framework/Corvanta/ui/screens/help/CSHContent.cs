namespace DuridaRuvir;

/// <summary>A help topic: what one piece of the HUD is for.</summary>
public sealed class CSHContent : Component
{
    /// <summary>Keys of its title and of the sentence under its picture.</summary>
    public string Title { get; set; } = "";
    public string Text { get; set; } = "";
    /// <summary>Template of the moving picture, 716 x 372 units from its upper left corner.</summary>
    public string Picture { get; set; } = "";
    /// <summary>The game at whose start the topic opens by itself, once.</summary>
    public int autoShowAtGameNum { get; set; } = -1;
    public eCSHShowAt autoShowAt { get; set; }
    public bool bAutoShowDone { get; set; }
}
