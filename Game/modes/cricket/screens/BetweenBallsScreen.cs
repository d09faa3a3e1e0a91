namespace DuridaRuvir;

/// <summary>Stands between two balls. Each way out leads on: to the next ball over a match, else to where it came from.</summary>
public abstract class BetweenBallsScreen : BaseScreen
{
    /// <summary>What stands in play at the edge is full of numbers and buttons too: none is read or pressed through it.</summary>
    internal static void Ground(Node at)
    {
        at.Veil(0.94f);
        at.Dim();
    }

    protected void Leave(Action<Match> goOn) => Leave(this, goOn);

    internal static void Leave(BaseScreen screen, Action<Match>? goOn = null)
    {
        bool overMatch = screen.screenBack is { IsMatch: true } && Globals.match.Exists();
        screen.Hide(!overMatch);
        if (!overMatch) return;
        screen.GALogBackScreen();
        goOn?.Invoke(InPlay.Match);
    }
}
