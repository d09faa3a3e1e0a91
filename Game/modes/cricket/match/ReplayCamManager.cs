/*
 * Switches between the cameras found below its node and, in LateUpdate, turns the chosen one
 * towards a smoothed point between ball and bat. PrevCam, NextCam and SetActive choose through
 * SetNewCam, which clears finalLookatPt so that the new camera is aimed at once instead of gliding
 * over from the old view. While iCurrCam is negative nothing is turned.
 */
namespace DuridaRuvir;

/// <summary>The cameras of a replay. They look at the ball near the bat, and at the bat before.</summary>
public sealed class ReplayCamManager : Component
{
    public float lookAtRadius = 4, lookAtY = 2, lookAtSmoothnessShot = 3, lookAtSmoothnessRest = 0.3f;
    public readonly List<Camera> cams = [];
    /// <summary>-1 for none.</summary>
    public int iCurrCam = -1;
    /// <summary>Zero before it has been aimed.</summary>
    public Vector3 finalLookatPt;

    protected override void Wake() => Node.GetAllBelow(cams, includeInactive: true);

    public bool IsActive() => Node.ActiveInTree;
    public int GetCurrCamIndx() => iCurrCam;
    public void PrevCam() => SetNewCam(UtilMath.ClampCyclic(iCurrCam - 1, 0, cams.Count - 1));
    public void NextCam() => SetNewCam(UtilMath.ClampCyclic(iCurrCam + 1, 0, cams.Count - 1));

    public void Reset()
    {
        (iCurrCam, finalLookatPt) = (-1, Vector3.Zero);
        Node.SetActive(false);
    }

    public void SetActive(bool active)
    {
        // Starts with no camera chosen: SetNewCam(-1) turns all of them off and returns before it
        // touches the match cameras.
        if (active) SetNewCam(-1);
        Node.SetActive(active);
    }

    public void SetNewCam(int i)
    {
        foreach (var cam in cams) cam.Node.SetActive(false);
        (iCurrCam, finalLookatPt) = (i, Vector3.Zero);
        if (i < 0) return;
        var (near, far) = InPlay.Match.GetCam1Cam2();
        near.Node.SetActive(false);
        far.Node.SetActive(false);
        cams[i].Node.SetActive(true);
        BrandAdService.OnCameraChanged(cams[i]);
    }

    protected override void LateUpdate()
    {
        if (iCurrCam < 0) return;
        Vector3 bat = InPlay.Batsman.GetBat().Position, ball = InPlay.Ball.Node.Position;
        float away = Vector2.Distance(new Vector2(bat.X, bat.Z), new Vector2(ball.X, ball.Z));
        // With a radius of 4, a ball at the bat is looked at itself, one 2 away gives the middle
        // between both, and from 4 on the bat is the target.
        var target = Vector3.Lerp(ball, bat, Math.Min(away, lookAtRadius) / lookAtRadius) with { Y = lookAtY };
        float follows = InPlay.Batsman.IsAnimShot() ? lookAtSmoothnessShot : lookAtSmoothnessRest;
        // Without the limit of 1 a long frame would overshoot: 3 * 0.5 s gives 1.5.
        finalLookatPt = finalLookatPt.LengthSquared() < 1e-10f ? target
            : Vector3.Lerp(finalLookatPt, target, Math.Min(1, follows * Time.DeltaTime));
        var eye = cams[iCurrCam].Node;
        eye.Rotation = Mathx.LookRotation(finalLookatPt - eye.Position, Vector3.UnitY);
    }
}
