namespace DuridaRuvir;

/// <summary>
/// Arranges the stadium for the camera that looks: from behind the goal the stand there is left out and the lamps change sides; near
/// shots get solid spectators where others see pictures.
/// </summary>
internal sealed class StadiumView : Component
{
    private const float HopHeight = 0.25f * Metres.Units, HopTime = 2;

    public Node Lights = null!, Foot = null!, RoofShafts = null!, GoalShafts = null!, SideRows = null!;
    public Node[] Behind = [], FarLamps = [];
    public InstancedRenderer MiddleSeats = null!, SideSeats = null!;

    private int _view = -1;
    private float _hop;

    /// <summary>The crowd jumps for two seconds: <c>Broadcast("Cheer")</c>.</summary>
    public void Cheer() => _hop = HopTime;

    protected override void LateUpdate()
    {
        _hop = Math.Max(0, _hop - Time.DeltaTime);
        MiddleSeats.Hop = SideSeats.Hop = HopHeight * Math.Min(1, _hop * 2);
        if (Scene() is { } camera) Arrange(camera);
    }

    /// <summary>The camera whose picture of the stadium is seen; others draw the interface.</summary>
    public static Camera? Scene()
    {
        for (int i = Camera.Active.Count - 1; i >= 0; i--)
            if (Camera.Active[i].Sky is not null) return Camera.Active[i];
        return null;
    }

    private void Arrange(Camera camera)
    {
        float z = (camera.Node.Position.Z - Metres.GoalLine) / Metres.Units;
        bool toPitch = camera.Node.Forward.Z > 0, keeping = z < 0, close = z is > 0 and < 16, far = z > 30;
        int view = (toPitch ? 1 : 0) | (keeping ? 2 : 0) | (close ? 4 : 0) | (far ? 8 : 0);
        if (view == _view) return;
        _view = view;
        Floodlight.Turn(Lights, toPitch);
        foreach (var n in Behind) n.SetActive(!toPitch);
        foreach (var n in FarLamps) n.SetActive(toPitch && !keeping);
        Foot.SetActive(keeping);
        RoofShafts.SetActive(!toPitch && (far || close));
        GoalShafts.SetActive(!toPitch && !far && !close);
        SideRows.SetActive(!toPitch && !close);
        SideSeats.Enabled = !toPitch && close;
        MiddleSeats.Enabled = !toPitch;
    }
}
