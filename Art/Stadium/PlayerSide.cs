namespace DuridaRuvir;

/// <summary>Sits on a camera set and tells the players whose side is shown.</summary>
internal sealed class PlayerSide : Component
{
    public bool Keeps;
    protected override void WhenEnabled() => MatchFigure.SetSide(Keeps);
}
