namespace DuridaRuvir;

/// <summary>
/// The second sport, to be tried: <c>--scene Nets</c>. It lays a pitch into the stadium of the match and puts on it who plays there. Only
/// here are they made; no mode and no menu knows of them.
/// </summary>
public sealed partial class Nets : Component
{
    [Scene("Nets")]
    private static void Layout(Scene scene) => scene.Add("Nets").Add<Nets>();

    /// <summary>All that came with the nets, below the root of the match. Null until they are ready.</summary>
    public static Node? Pitch { get; private set; }

    protected override void Wake()
    {
        Pitch = null;
        if (!TimerService.IsInitialized()) GameServices.Start();
        Run(corEnter());
    }

    private async Routine corEnter()
    {
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        AddContent();
        foreach (var name in (ReadOnlySpan<string>)["SoundList", "Game"])
            if (Scenes.Find(name) is null) Scenes.Load(name);
        GameScreen.LoadAndShow(null);

        // All of them stand in the registry before the first of them wakes: each may look for the others.
        var pitch = new Node("Cricket");
        AddGround(pitch);
        AddBall(pitch);
        AddBatsman(pitch);
        AddBowler(pitch);
        AddDisplays(pitch);
        AddField(pitch);
        AddReplayCameras(pitch);
        pitch.Parent = Globals.transGame;
        Pitch = pitch;
        Open();
    }
}
