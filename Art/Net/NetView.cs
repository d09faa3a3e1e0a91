namespace DuridaRuvir;

/// <summary>Fades the net where it would fight the cells: while a player aims, and for a camera that looks through it.</summary>
internal sealed class NetView : Component
{
    private const float Usual = 0.5f, Aiming = 0.22f, FromBehind = 0.16f;

    protected override void LateUpdate()
    {
        float alpha = StadiumView.Scene() is { } c && c.Node.Position.Z < Metres.GoalLine ? FromBehind : Veil.IsShown ? Aiming : Usual;
        var m = Node.Need<MeshRenderer>().Material;
        if (m.Alpha != alpha) m.Alpha = alpha;
    }
}
