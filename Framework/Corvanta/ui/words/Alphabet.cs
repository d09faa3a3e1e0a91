using System.Text;

namespace DuridaRuvir;

/// <summary>Order of names, with marks on their letters or without: the runtime knows no language here.</summary>
public static class Alphabet
{
    private const string Marked = "ÀÁÂÃÄÅĀĄÇĆČĎÈÉÊËĒĘĚÌÍÎÏĪİŁÑŃŇÒÓÔÕÖØŌŘŚŞŠŤÙÚÛÜŪŮÝŹŻŽ",
        Plain = "AAAAAAAACCCDEEEEEEEIIIIIILNNNOOOOOOORSSSTUUUUUUYZZZ";

    public static Comparer<string> Order { get; } =
        Comparer<string>.Create(static (a, b) => string.CompareOrdinal(WithoutMarks(a), WithoutMarks(b)));

    /// <summary>Under which a name stands: "É" under "E".</summary>
    public static string Letter(string name) => name.Length == 0 ? "" : WithoutMarks(name[..1]);

    private static string WithoutMarks(string name)
    {
        var plain = new StringBuilder(name.ToUpperInvariant());
        for (int i = 0; i < plain.Length; i++)
            if (Marked.IndexOf(plain[i]) is >= 0 and var at) plain[i] = Plain[at];
        return plain.ToString();
    }
}
