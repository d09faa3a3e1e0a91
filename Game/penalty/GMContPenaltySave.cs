/*
 * Turns the keeping camera towards the player's keeper while he dives, and tells the base class
 * that the computer's figure is the striker.
 */
namespace DuridaRuvir;

/// <summary>The computer kicks, the player keeps goal. The camera follows his dive.</summary>
public abstract class GMContPenaltySave : GMContPenaltyStrSavBase
{
    public float lookatSpeed = 4;

    public override bool IsPlayerStriking() => false;
    protected override CharacterBase CharacterCPU => Globals.striker;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Globals.keeper.GetState() != Keeper.State.TrySave) return;
        var cam = Globals.gmhKeeping.cam1.Node;
        var to = Mathx.LookRotation(Globals.keeper.transRootBone.Position - cam.Position, Vector3.UnitY);
        // Turns by a share of the remaining angle: at 60 frames a second, 4/60 or about 7 percent.
        // The limit of 1 stops a long frame from overshooting.
        cam.Rotation = Quaternion.Slerp(cam.Rotation, to, Math.Min(1, lookatSpeed * Time.DeltaTime));
    }
}
