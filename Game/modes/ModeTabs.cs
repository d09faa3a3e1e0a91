namespace DuridaRuvir;

/// <summary>A tab for each mode, over the whole width of a screen.</summary>
public sealed class ModeTabs : Component
{
    private TabRow row = null!;

    /// <param name="at">The screen's canvas.</param>
    /// <param name="click">The screen's method; it gets the button, and <see cref="Of"/> its mode.</param>
    /// <param name="common">What belongs to no mode comes first, under this name; nothing where there is none.</param>
    public static ModeTabs Build(Node at, string click, string common = "", float w = 1200)
    {
        GameMode[] modes = [.. common.Length > 0 ? [GameMode.None] : Array.Empty<GameMode>(), .. Modes.All.Select(static m => m.Id)];
        var row = at.Tabs(w, [.. modes.Select(gm =>
            (gm == GameMode.None ? common : gm.ToString(), Modes.Of(gm) is { } m ? m.IsTurbo ? "turbo" : "relax" : null, click))]);
        for (int i = 0; i < modes.Length; i++) row.Tabs[i].Button.UserData = modes[i];
        return row.Node.Add<ModeTabs>(t => t.row = row);
    }

    public static GameMode Of(Button tab) => (GameMode)tab.UserData!;

    /// <summary>Keys and pad start on the open one.</summary>
    public void Open(GameMode gm)
    {
        this[gm].Select();
        foreach (var t in row.Tabs) t.Button.FirstFocus = t.Selected;
    }

    public TabFace this[GameMode gm] => row.Tabs.Find(t => Of(t.Button) == gm)!;
}
