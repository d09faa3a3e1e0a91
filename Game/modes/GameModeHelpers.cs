namespace DuridaRuvir;

/// <summary>The cameras of one side of the pitch, and the ways on which the main one follows a kick.</summary>
public sealed class GameModeHelpers : Component
{
    private const float HighestUsual = 1.79f;

    public Camera cam1 = null!;
    public AnimHelperCamera camIntro = null!;
    private Vector3 cam1InitPos;
    private Quaternion cam1InitRot;
    /// <summary>From where a very high window sees the pitch; none for the usual place.</summary>
    private (Vector3 At, Quaternion Turn)? extraWide;
    private (Vector3 At, Quaternion Turn) home;
    private float cam1InitAngle;
    private Node? cam1InitParent;
    private readonly Dictionary<string, CameraTrack> ways = [];
    private CameraTrack? way;

    public void Init()
    {
        cam1 = Node.Find("CameraMain")!.Need<Camera>();
        (cam1InitPos, cam1InitRot, cam1InitParent, cam1InitAngle) =
            (cam1.Node.LocalPosition, cam1.Node.LocalRotation, cam1.Node.Parent, cam1.FieldOfView);
        home = (cam1.Node.Position, cam1.Node.Rotation);
        if (cam1.Node.Find("ExtraWideScreenTransform") is { } place) extraWide = (place.Position, place.Rotation);
        camIntro = Node.Find("CamIntro")!.Need<AnimHelperCamera>();
        foreach (var w in Node.GetAllBelow<CameraTrack>(includeInactive: true)) ways[w.Node.Name] = w;
    }

    public void Reset()
    {
        way?.Halt();
        cam1.Node.Parent = cam1InitParent;
        cam1.Node.LocalPosition = cam1InitPos;
        cam1.Node.LocalRotation = cam1InitRot;
        cam1.FieldOfView = cam1InitAngle;
        if (IsExtraWide) (cam1.Node.Position, cam1.Node.Rotation) = extraWide!.Value;
        camIntro.Node.SetActive(false);
    }

    private bool IsExtraWide => extraWide is not null && Util.GetScreenVAspect() > HighestUsual;

    /// <summary>A way back ends where the next kick is seen from.</summary>
    private void LeadHome(CameraTrack next)
    {
        if (extraWide is not { } place || next.Keys is not [.., var last]) return;
        bool ends = Vector3.Distance(last.From, home.At) < 0.01f || Vector3.Distance(last.From, place.At) < 0.01f;
        if (!ends) return;
        var (at, turn) = IsExtraWide ? place : home;
        var far = Vector3.Transform(Vector3.UnitZ, turn) * Vector3.Distance(last.From, last.At);
        next.Keys = [.. next.Keys[..^1], last with { From = at, At = at + far }];
    }

    /// <summary>Sends the main camera on a way; one that belongs to the clip that is played goes before the usual one.</summary>
    public void Follow(string usual, string clip = "", bool mirrored = false)
    {
        if (!ways.TryGetValue(clip, out var next) && !ways.TryGetValue(usual, out next) || ReferenceEquals(way, next) && next.Enabled)
            return;
        way?.Halt();
        way = next;
        LeadHome(way);
        way.Start(cam1, mirrored);
    }

    public void ActivateCam(bool active) => cam1.Node.SetActive(active);
}
