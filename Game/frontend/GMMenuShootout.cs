namespace DuridaRuvir;

/// <summary>A shoot-out is played in tournaments: its menu leads to their choice, not straight into a match.</summary>
public sealed class GMMenuShootout : GMMenu
{
    protected override void OnShown()
    {
        base.OnShown();
        if (TournamentSelectScreen.IsThere()) TournamentSelectScreen.LoadAsync();
    }

    protected override void OnBtnPlay() => GoTo(() => TournamentSelectScreen.LoadAndShow(gameMode, null, this));
}
