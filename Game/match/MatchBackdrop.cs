namespace DuridaRuvir;

/// <summary>
/// What stands behind a screen in place of the match: a player in the colours of the own nation, or the goal alone. It comes at the end of
/// the frame, when the match has done all it had to, and goes at once.
/// </summary>
public sealed class MatchBackdrop : Component
{
    private Node striking = null!, keeping = null!;
    private bool wanted, here;
    private readonly List<Renderer> unseen = [];

    /// <summary>The match only stands still behind it, and goes on as it was: it is not seen, but nothing in it ends.</summary>
    public bool MatchGoesOn { get; set; }

    /// <summary>What is shown now, or was last.</summary>
    public Node Current => Globals.IsPlayerStriking() ? striking : keeping;

    /// <param name="keeping">Another one for a player who keeps goal.</param>
    public static MatchBackdrop Build(Scene scene, string name, string? keeping = null)
    {
        MatchBackdrop made = null!;
        scene.Add("Backdrop", n => made = n.Add<MatchBackdrop>(b =>
        {
            b.striking = One(name);
            b.keeping = keeping is null ? b.striking : One(keeping);

            Node One(string template)
            {
                var stage = Resources.Instantiate("Backdrops/" + template, n)!;
                stage.SetActive(false);
                return stage;
            }
        }));
        return made;
    }

    public void Come() => wanted = true;

    public void Go()
    {
        wanted = false;
        if (!here) return;
        here = false;
        striking.SetActive(false);
        keeping.SetActive(false);
        if (Globals.match is not { } match) return;
        // The display comes back with the next kick, or with this one.
        if (MatchGoesOn) ShowAgain();
        else CutSceneAnimator.ShowMatch(true);
        // A run that was over when the game began has had no kick, and so no view yet.
        if (match.GetKickCam() is null && Globals.currGMController is { } mode) match.SetCurrentCamera(mode.GetMainCam());
        match.EnableCam1(true);
    }

    protected override void LateUpdate()
    {
        if (!wanted || here || Globals.match is null) return;
        here = true;
        if (MatchGoesOn) HideStill();
        else CutSceneAnimator.ShowMatch(false);
        Globals.EnableGameCam(false);
        Current.SetActive(true);
        Globals.DressTeamOfMatch(Current);
    }

    private void HideStill()
    {
        foreach (var n in (ReadOnlySpan<Node?>)[Globals.striker.Node, Globals.keeper.Node, InPlay.Ball.Node, InPlay.Ball.goBallShadow,
            Globals.inst.goGoalCells]) n?.GetAllBelow(unseen);
        unseen.RemoveAll(static r => !r.Enabled);
        foreach (var r in unseen) r.Enabled = false;
    }

    private void ShowAgain()
    {
        foreach (var r in unseen) r.Enabled = true;
        unseen.Clear();
        GameScreen.instance?.EnableCam(true);
    }
}
