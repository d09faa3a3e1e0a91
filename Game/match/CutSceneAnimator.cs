namespace DuridaRuvir;

/// <summary>One result scene: its camera, and the player of the match who acts in it.</summary>
public sealed class CutSceneAnimator : Component
{
    public eCutSceneAnimType type = eCutSceneAnimType.saveSimple;
    /// <summary>The clip the player plays.</summary>
    public string fielderAnimation = "";
    /// <summary>Seconds after which the scene ends; 0 for the length of the clip.</summary>
    public float fadeOutIn;
    /// <summary>Where he stands while it runs.</summary>
    public Node trCharacterParent = null!;
    /// <summary>(seconds, volume, sound).</summary>
    public List<(float time, float vol, string svKey)> sfxList = [];

    private TimeScaleAnimator? tsa;
    private CharacterBase? character;
    private (Node? parent, Vector3 place, Quaternion turn) home;

    protected override void Wake() => tsa = Get<TimeScaleAnimator>();

    public float GetAnimLength() => Actor().GetAnimLength(fielderAnimation);

    private static CharacterBase Actor() => Globals.IsPlayerStriking() ? Globals.striker : Globals.keeper;

    public void Play()
    {
        character = Actor();
        var n = character.Node;
        home = (n.Parent, n.LocalPosition, n.LocalRotation);
        n.Position = trCharacterParent.Position;
        n.Rotation = trCharacterParent.Rotation;
        Other().Node.SetActive(false);
        Globals.ball.Hide();
        tsa?.Play();
        character.Reset();
        character.PlayAnimation(character.LoadAnimation(fielderAnimation), 0, 0, true);
        foreach (var (time, vol, svKey) in sfxList) SoundList.PlaySoundVariation(time, svKey, vol);
    }

    private CharacterBase Other() => ReferenceEquals(character, Globals.striker) ? Globals.keeper : Globals.striker;

    public void Skip() => tsa?.Skip();

    /// <summary>Everybody goes back to his place when the scene is put away, whichever way it ended.</summary>
    protected override void WhenDisabled()
    {
        if (!character.Exists()) return;
        character.Node.LocalPosition = home.place;
        character.Node.LocalRotation = home.turn;
        Other().Node.SetActive(true);
        Globals.ball.Node.SetActive(true);
        character = null;
    }
}
