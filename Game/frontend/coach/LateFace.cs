namespace DuridaRuvir;

/// <summary>His photo is taken when it is first seen: a start with a dozen screens waits for none.</summary>
public sealed class LateFace : Component
{
    protected override void WhenEnabled() => Node.Need<Picture>().Show(0);
}
