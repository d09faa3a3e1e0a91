/*
 * Puts the bowler at the far end of the pitch and gives his side its controller. AddBowler hangs
 * the mark, the figure and the controller below the pitch node. Bowler and controller are left in
 * Globals for the steps that follow.
 */
namespace DuridaRuvir;

public sealed partial class Nets
{
    private static void AddBowler(Node pitch)
    {
        // He starts at z 48 while the batsman stands at 1.6; half a turn about Y reverses the
        // heading.
        var mark = pitch.Add("BowlersMark");
        (mark.LocalPosition, mark.LocalRotation) = (new Vector3(2.4f, 0, 48), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
        var bowler = Resources.Instantiate("Characters/bowler", pitch)!;
        Globals.bowler = bowler.Add<Bowler>(b =>
        {
            b.goRHand = bowler.FindDeep("Palm")!;
            // As fast as a stroke can answer, and shown as a fast bowler would be.
            (b.speedMinBase, b.speedMaxBase, b.speedHUDF) = (42, 66, 2.5f);
            b.bowlerTypes.Add(new BowlerTypeData
            {
                type = eBowlerType.RightArm, transInit = mark, clip = Resources.Load<Clip>("Animations/Bowler@RightArm")!,
                frameFootStep01 = 56, frameFootStep02 = 62, frameKneeUp = BowlingRun.Knee, frameRelease = BowlingRun.Release
            });
            // Both parts must be in the model, each with a renderer.
            foreach (var part in (ReadOnlySpan<string>)["Upper", "Lower"])
                b.clrChngrMats.Add(bowler.FindDeep(part)!.Need<MeshRenderer>().Material);
        });
        Globals.bowlingController = pitch.Add("BowlingController").Add<BowlingController>();
        Globals.bowler.observer = Globals.bowlingController;
    }
}
