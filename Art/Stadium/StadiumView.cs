namespace DuridaRuvir;

/// <summary>
/// Arranges the stadium for the camera that looks: from behind the goal the stand there is left out and the lamps change sides; near
/// cameras see real blades of grass. How the crowd feels is in <c>StadiumView.Crowd.cs</c>.
/// </summary>
internal sealed partial class StadiumView : Component
{
    public Node Lights = null!, Lines = null!, FlatLines = null!, LongLines = null!, Blades = null!, MenuBlades = null!;
    public Node[] Behind = [], FarLamps = [];
    public Texture OwnBoards = null!;
    /// <summary>Seven rows of lamps behind the goal.</summary>
    public LampRow[] Rows = [];
    public readonly record struct LampRow(Node Off, Node On, Node Halo);

    private int _view = -1, _lit = Lamps.Count;
    private readonly Action _arrange;

    public StadiumView() => _arrange = () => { if (Scene() is { } camera) Arrange(camera); };

    /// <summary>Lamps go on from the left, 0 to 1, and the light grows with them: <c>Broadcast("LightLamps", 0.5f)</c>.</summary>
    public void LightLamps(float part)
    {
        _lit = (int)MathF.Ceiling(Math.Clamp(part, 0, 1) * Rows.Length);
        Graphics.LampsLit = part;
        Floodlight.Dim(Lights, part);
        ShowRows();
    }

    private void ShowRows()
    {
        for (int i = 0; i < Rows.Length; i++)
        {
            bool on = i < _lit;
            Rows[i].Off.SetActive(!on);
            Rows[i].On.SetActive(on);
            Rows[i].Halo.SetActive(on);
        }
    }

    public static StadiumView? Current { get; private set; }
    protected override void WhenEnabled() => Current = this;
    protected override void WhenDisabled() { if (Current == this) Current = null; }
    protected override void FirstFrame() => ShowRows();

    protected override void LateUpdate()
    {
        // A page that opens in this frame may still put another camera there.
        World.OncePlaced(_arrange);
        MoveCrowd(inMatch: Scene() is { Order: <= 0 });
    }

    /// <summary>The camera whose picture of the stadium is seen; others draw the interface.</summary>
    public static Camera? Scene()
    {
        for (int i = Camera.Active.Count - 1; i >= 0; i--)
            if (Camera.Active[i].Sky is not null) return Camera.Active[i];
        return null;
    }

    /// <summary>For a picture that another camera takes now: <c>Broadcast("Arrange", camera)</c>.</summary>
    public void Arrange(Camera camera)
    {
        float z = (camera.Node.Position.Z - Metres.GoalLine) / Metres.Units;
        float high = camera.Node.Position.Y / Metres.Units;
        bool toPitch = camera.Node.Forward.Z > 0, keeping = z < 0, close = z is > 0 and < 16, far = z > 30, low = high < 0.4f,
            flat = z > 8 && high < 0.085f * z;
        int view = (toPitch ? 1 : 0) | (keeping ? 2 : 0) | (close ? 4 : 0) | (far ? 8 : 0) | (low ? 16 : 0) | (flat ? 32 : 0);
        if (view == _view) return;
        _view = view;
        Floodlight.Turn(Lights, toPitch);
        foreach (var n in Behind) n.SetActive(!toPitch);
        foreach (var n in FarLamps) n.SetActive(toPitch && !keeping);
        // From far off or down in the grass they would be dots.
        Lines.SetActive(!far && !low && !flat && !keeping);
        FlatLines.SetActive(!far && !low && flat);
        LongLines.SetActive(keeping);
        Blades.SetActive(close);
        MenuBlades.SetActive(far);
    }
}
