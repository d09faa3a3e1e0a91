namespace DuridaRuvir;

public sealed partial class Nets
{
    private static void AddBatsman(Node pitch)
    {
        var batsman = Resources.Instantiate("Characters/batsman", pitch) ?? pitch.Add("batsman");
        batsman.LocalPosition = new Vector3(0, 0, 1.6f);
        Globals.batsman = batsman.Add<Batsman>();
    }
}
