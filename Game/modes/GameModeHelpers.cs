namespace DuridaRuvir;

/// <summary>The cameras of one side of the pitch.</summary>
public sealed class GameModeHelpers : Component
{
    public Camera cam1 = null!;
    public AnimHelperCamera camIntro = null!;
    private Vector3 cam1InitPos;
    private Quaternion cam1InitRot;
    private Node? cam1InitParent;

    public void Init()
    {
        cam1 = Node.Find("CameraMain")!.Need<Camera>();
        (cam1InitPos, cam1InitRot, cam1InitParent) = (cam1.Node.LocalPosition, cam1.Node.LocalRotation, cam1.Node.Parent);
        camIntro = Node.Find("CamIntro")!.Need<AnimHelperCamera>();
    }

    public void Reset()
    {
        cam1.Node.Parent = cam1InitParent;
        cam1.Node.LocalPosition = cam1InitPos;
        cam1.Node.LocalRotation = cam1InitRot;
        camIntro.Node.SetActive(false);
    }

    public void ActivateCam(bool active) => cam1.Node.SetActive(active);
}
