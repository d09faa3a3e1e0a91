namespace DuridaRuvir;

/// <summary>The bowler: a man like the others, and a place in his hand for the ball.</summary>
internal static class BowlerArt
{
    private static readonly FigureLook Look = new() { Number = 10 };

    [Template("Characters/bowler")]
    private static Node Build()
    {
        var root = FigureArt.Build("bowler", Look, Outfit.Red, default, 0);
        (root.LocalPosition, root.LocalRotation, root.LocalScale) = (Vector3.Zero, Doll.Turn(180), new Vector3(Doll.Scale));
        // Below it a unit is one of the world's again.
        _ = new Node("Palm", root.Need<Animation>().Joints[Joint.HandR])
        {
            LocalPosition = Metres.ToUnits(0, -0.1f, 0.035f), LocalScale = new Vector3(1 / Doll.Scale)
        };
        return root;
    }
}
