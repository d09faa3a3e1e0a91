namespace DuridaRuvir;

// What the stadium becomes: football goes, the square, its lines and the rope come.
public sealed partial class Nets
{
    private static void AddGround(Node pitch)
    {
        foreach (var gone in (ReadOnlySpan<Component>)[Globals.inst.goal1!, Globals.striker, Globals.keeper]) gone.Node.SetActive(false);
        InPlay.Hud.ShowButtons(false);
        // The stadium shows and hides the nodes themselves with each camera.
        var stadium = Globals.transGame.Find("Stadium")!;
        foreach (var name in (ReadOnlySpan<string>)["Lines", "FlatLines", "Wear", "Spot", "Contact"])
            stadium.Find(name)!.Need<MeshRenderer>().Enabled = false;
        Resources.Instantiate("Stadium/Cricket", pitch);
    }
}
