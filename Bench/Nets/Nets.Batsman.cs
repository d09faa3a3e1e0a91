namespace DuridaRuvir;

public sealed partial class Nets
{
    private static void AddBatsman(Node pitch)
    {
        var batsman = Resources.Instantiate("Characters/batsman", pitch) ?? pitch.Add("batsman");
        batsman.LocalPosition = new Vector3(0, 0, 1.6f);
        Globals.batsman = batsman.Add<Batsman>();
        // A strike is worth seeing until the ball has left the bat.
        var slow = Globals.SlowMKeeper;
        (slow.startDeltaTime, slow.endDeltaTime, slow.exitDeltaTime) = (-0.035f, 0.02f, 0.08f);
    }
}
