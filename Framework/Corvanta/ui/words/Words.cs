using System.Text;

namespace DuridaRuvir;

/// <summary>Texts and numbers in the player's language. Every file may call them by their bare names: <c>Loc("Play")</c>.</summary>
public abstract class Words : Component
{
    /// <summary>The text of that key in the player's language; the key itself when there is none.</summary>
    public static string Loc(string str, bool localize = true, bool bLogNotFoundEvent = true) =>
        localize ? Localization.Localize(str, bLogNotFoundEvent) : str;

    public static bool LocHas(string str) => Localization.HasLocalized(str);

    /// <summary>A number with the digits of the player's language.</summary>
    public static string LocNum(string sNum, bool localize = true) => localize ? Localization.LocalizeNumber(sNum) : sNum;
    public static string LocNum(int n, bool localize = true) =>
        localize ? Localization.LocalizeNumber(n) : n.ToString(CultureInfo.InvariantCulture);
    public static string LocNum(uint n, bool localize = true) =>
        localize ? Localization.LocalizeNumber(n) : n.ToString(CultureInfo.InvariantCulture);
    public static string LocNum(long n, bool localize = true) =>
        localize ? Localization.LocalizeNumber(n) : n.ToString(CultureInfo.InvariantCulture);
    public static void LocNum(StringBuilder sbNum) => Localization.LocalizeNumber(sbNum);
}
