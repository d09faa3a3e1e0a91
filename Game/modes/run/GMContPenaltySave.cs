namespace DuridaRuvir;

/// <summary>The computer kicks, the player keeps goal. The camera follows his dive.</summary>
public sealed class GMContPenaltySave : GMContPenaltyStrSavBase
{
    public float lookatSpeed = 4;

    protected override CharacterBase CharacterCPU => Globals.striker;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Globals.keeper.GetState() != Keeper.State.TrySave) return;
        var cam = Globals.gmhKeeping.cam1.Node;
        var to = Vector3.Normalize(Globals.keeper.transRootBone.Position - cam.Position);
        // By its aim, not by its turn: so the horizon stays level.
        cam.LookAt(cam.Position + Vector3.Lerp(cam.Forward, to, Math.Min(1, lookatSpeed * Time.DeltaTime)));
    }
}
