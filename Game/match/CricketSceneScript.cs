namespace DuridaRuvir;

/// <summary>Stands among the scripts of the match, and takes the waiting sign away when the match is there.</summary>
public sealed class CricketSceneScript : Component
{
    protected override void FirstFrame() => UtilExt.StopActivityIndicator();
}
