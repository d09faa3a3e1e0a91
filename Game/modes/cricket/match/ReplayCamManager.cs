namespace DuridaRuvir;

/// <summary>The cameras of a replay. They look at the ball near the bat, and at the bat before.</summary>
public sealed class ReplayCamManager : Component
{
    public float lookAtRadius = 4, lookAtY = 2, lookAtSmoothnessShot = 3, lookAtSmoothnessRest = 0.3f;
    public readonly List<Camera> cams = [];
    /// <summary>-1 for none.</summary>
    public int iCurrCam = -1;
    public Vector3 finalLookatPt;

    public bool IsActive() => Node.ActiveInTree;
    public void Reset() { }
    public void SetActive(bool active) { }
    public void SetNewCam(int i) { }
    public int GetCurrCamIndx() => iCurrCam;
    public void PrevCam() { }
    public void NextCam() { }
}
