namespace DuridaRuvir;

/// <summary>Shows the one of several things that belongs to a mode.</summary>
public sealed class DisplayGamemodeSpecific : Component
{
    public List<GamemodeGameobject> gmgos = [];
    /// <summary>For a mode that has none of its own.</summary>
    public Node? defaultGO;

    public void UpdateUI(GameMode gm)
    {
        foreach (var entry in gmgos) entry.go.OrNull()?.SetActive(false);
        defaultGO.OrNull()?.SetActive(false);
        var own = gmgos.Find(entry => entry.gamemode == gm);
        (own is null ? defaultGO : own.go).OrNull()?.SetActive(true);
    }
}
