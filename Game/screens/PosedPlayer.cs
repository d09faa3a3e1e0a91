namespace DuridaRuvir;

/// <summary>
/// A player in the colours of the own nation who stands behind a screen in place of the match. He comes at the end of the frame, when the match has
/// done all it had to, and goes at once.
/// </summary>
public sealed class PosedPlayer : Component
{
    private Node striker = null!, keeper = null!;
    private bool here;

    /// <param name="pose">The backdrop for a striker; the keeper's has "Keeper" behind its name.</param>
    public static PosedPlayer Build(Scene scene, string pose)
    {
        PosedPlayer made = null!;
        scene.Add("PosedPlayer", n => made = n.Add<PosedPlayer>(p =>
        {
            (p.striker, p.keeper, p.Enabled) = (One(pose), One(pose + "Keeper"), false);

            Node One(string name)
            {
                var figure = Resources.Instantiate("Backdrops/" + name, n)!;
                figure.SetActive(false);
                return figure;
            }
        }));
        return made;
    }

    public void Come() => Enabled = true;

    public void Go()
    {
        Enabled = false;
        if (!here) return;
        here = false;
        striker.SetActive(false);
        keeper.SetActive(false);
        // The display comes back with the next kick.
        CutSceneAnimator.ShowMatch(true);
        Globals.match.EnableCam1(true);
    }

    protected override void LateUpdate()
    {
        Enabled = false;
        if (!Globals.match.Exists()) return;
        here = true;
        CutSceneAnimator.ShowMatch(false);
        Globals.EnableGameCam(false);
        var figure = Globals.IsPlayerStriking() ? striker : keeper;
        figure.SetActive(true);
        CharacterBase.Dress(figure, Globals.PlayerNation());
    }
}
