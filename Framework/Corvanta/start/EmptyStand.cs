namespace DuridaRuvir;

/// <summary>The player on the pitch steps aside for this screen: behind its cards he would look like a grey ghost.</summary>
public sealed class EmptyStand : Component
{
    private readonly List<Node> aside = [];

    protected override void WhenEnabled()
    {
        if (!Splash.Figures.Exists()) return;
        foreach (var n in Splash.Figures.Children)
            if (n.ActiveSelf && n.Get<Camera>() is null) aside.Add(n);
        foreach (var n in aside) n.SetActive(false);
    }

    protected override void WhenDisabled()
    {
        foreach (var n in aside)
            if (n.Exists()) n.SetActive(true);
        aside.Clear();
    }
}
