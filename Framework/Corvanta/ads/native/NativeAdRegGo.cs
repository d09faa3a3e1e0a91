namespace DuridaRuvir;

/// <summary>The parts of a place that only a network's own views need.</summary>
public sealed class NativeAdRegGo : Component
{
    public Node? goIcon, goCover, goAdChoices, goTitle, goBody, goCTA, goRoot;

    public void SetActive(bool bActive)
    {
        foreach (var part in (Node?[])[goIcon, goCover, goAdChoices, goTitle, goBody, goCTA, goRoot]) part.OrNull()?.SetActive(bActive);
    }
}
