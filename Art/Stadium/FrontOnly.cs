namespace DuridaRuvir;

/// <summary>Nobody reads it from behind: there it would be the wrong way round.</summary>
internal sealed class FrontOnly : Component
{
    public Node Front = null!;
    private readonly Action _turn;

    public FrontOnly() => _turn = () => { if (StadiumView.Scene() is { } camera) Front.SetActive(camera.Node.Forward.Z < 0); };

    protected override void LateUpdate() => World.OncePlaced(_turn);
}
