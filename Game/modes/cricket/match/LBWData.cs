namespace DuridaRuvir;

/// <summary>On which side of the stumps, or over them.</summary>
public enum eLBWAlignment
{
    notset = 0, left = 1, leftUmpiresCall = 2, inline = 3, rightUmpiresCall = 4, right = 5, above = 6, aboveUmpiresCall = 7
}

/// <summary>A ball that met the batsman's body: when, and how it came.</summary>
public struct LBWData
{
    public bool bMarginal, bPlumb, bLBW, bLBWCorrect, bLBWFinal;
    /// <summary>The ball's clock when it met him.</summary>
    public float iTimeTotal;
    public eLBWAlignment alignmentPitching, alignmentHitting, alignmentWickets;
    public bool bFullToss;

    /// <summary>All but the time.</summary>
    public void Clear() => this = new LBWData { iTimeTotal = iTimeTotal };
}
