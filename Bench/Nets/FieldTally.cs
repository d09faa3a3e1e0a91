namespace DuridaRuvir;

/// <summary>What each of the fields makes of the same strokes.</summary>
internal sealed class FieldTally
{
    private enum Outcome { Stopped, Run, Four, Six, Caught }

    /// <summary>By field, low or high, and outcome.</summary>
    private readonly int[,,] counts = new int[InPlay.Fielding.layouts.Count, 2, 5];

    /// <summary>Asks every field about the ball that has just been hit, and leaves all as it was found.</summary>
    public void Add(bool lofted)
    {
        var f = InPlay.Fielding;
        int stands = f.GetLayout();
        for (int i = 0; i < f.layouts.Count; i++)
        {
            f.SetLayout(i);
            f.Reset();
            f.Check();
            counts[i, lofted ? 1 : 0, (int)(f.bCaught ? Outcome.Caught : f.runsScored switch
            {
                eRunsScoredType.None => Outcome.Stopped,
                eRunsScoredType.Four => Outcome.Four,
                eRunsScoredType.Six => Outcome.Six,
                _ => Outcome.Run
            })]++;
        }
        f.SetLayout(stands);
        f.Reset();
        f.Check();
    }

    /// <summary>True when the fields differ as they should.</summary>
    public bool Print()
    {
        var f = InPlay.Fielding;
        for (int high = 0; high < 2; high++)
            for (int i = 0; i < f.layouts.Count; i++)
                Console.WriteLine($"  {(high == 1 ? "lofted" : "ground")}, field {i + 1}: {Share(i, high, Outcome.Stopped):0} % stopped, "
                    + $"{Share(i, high, Outcome.Run):0} % run, {Share(i, high, Outcome.Four):0} % four, "
                    + $"{Share(i, high, Outcome.Six):0} % six, {Share(i, high, Outcome.Caught):0} % caught");
        int singles = f.layoutsStopSingle[0], boundaries = f.layoutsStopBoundary[0];
        return Share(boundaries, 0, Outcome.Four) < Share(singles, 0, Outcome.Four)
            && Share(singles, 0, Outcome.Run) < Share(boundaries, 0, Outcome.Run);
    }

    private float Share(int field, int high, Outcome what)
    {
        int all = 0;
        for (int o = 0; o < 5; o++) all += counts[field, high, o];
        return all == 0 ? 0 : 100f * counts[field, high, (int)what] / all;
    }
}
