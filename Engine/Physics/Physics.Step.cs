namespace DuridaRuvir;

public static partial class Physics
{
    /// <summary>Joins the fixed steps of the world; called by whatever needs them.</summary>
    internal static void Hook() => World.OnPhysicsStep ??= Step;

    private static void Step()
    {
        const float dt = Time.FixedDeltaTime;
        var nets = ClothUpdater.ActiveList;
        for (int i = 0; i < nets.Count; i++) nets[i].Step(dt);
        var bodies = RigidBody.ActiveList;
        for (int i = 0; i < bodies.Count; i++)
        {
            // A ball in a net has already gone its way in the net's small steps.
            if (bodies[i].Simulated && !bodies[i].MovedByNet) bodies[i].Step(dt);
            bodies[i].MovedByNet = false;
        }
    }
}
