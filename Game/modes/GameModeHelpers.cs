namespace DuridaRuvir;

/// <summary>The cameras of one side of the pitch, and the ways on which the main one follows a kick.</summary>
public sealed class GameModeHelpers : Component
{
    public Camera cam1 = null!;
    public AnimHelperCamera camIntro = null!;
    private Vector3 cam1InitPos;
    private Quaternion cam1InitRot;
    private float cam1InitAngle;
    private Node? cam1InitParent;
    private readonly Dictionary<string, CameraTrack> ways = [];
    private CameraTrack? way;

    public void Init()
    {
        cam1 = Node.Find("CameraMain")!.Need<Camera>();
        (cam1InitPos, cam1InitRot, cam1InitParent, cam1InitAngle) =
            (cam1.Node.LocalPosition, cam1.Node.LocalRotation, cam1.Node.Parent, cam1.FieldOfView);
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
        camIntro.Node.SetActive(false);
    }

    /// <summary>Sends the main camera on a way; one that belongs to the clip that is played goes before the usual one.</summary>
    public void Follow(string usual, string clip = "", bool mirrored = false)
    {
        if (!ways.TryGetValue(clip, out var next) && !ways.TryGetValue(usual, out next) || ReferenceEquals(way, next) && next.Enabled)
            return;
        way?.Halt();
        way = next;
        way.Start(cam1, mirrored);
    }

    public void ActivateCam(bool active) => cam1.Node.SetActive(active);
}
