namespace DuridaRuvir;

/// <summary>
/// How a language writes numbers and capitals. The game brings this with its languages:
/// machines differ in what they know, and some know none.
/// </summary>
/// <param name="DecimalSign">Between the whole and the rest: "1.5".</param>
/// <param name="GroupSign">Between thousands: "1,000".</param>
/// <param name="DottedI">The capital of i keeps its dot.</param>
public sealed record Writing(string DecimalSign = ".", string GroupSign = ",", bool DottedI = false)
{
    public static Writing Current { get; private set; } = new();

    /// <summary>From here on texts for the player are written so.</summary>
    public void Use()
    {
        Current = this;
        CultureInfo.CurrentCulture = Culture();
    }

    public CultureInfo Culture()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var n = culture.NumberFormat;
        n.NumberDecimalSeparator = n.PercentDecimalSeparator = n.CurrencyDecimalSeparator = DecimalSign;
        n.NumberGroupSeparator = n.PercentGroupSeparator = n.CurrencyGroupSeparator = GroupSign;
        return culture;
    }

    public char Capital(char c) => c switch
    {
        'i' when DottedI => 'İ',
        'ı' => 'I',
        _ => char.ToUpperInvariant(c),
    };
}
