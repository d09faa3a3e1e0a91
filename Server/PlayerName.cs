using System.Text;

namespace DuridaRuvir;

internal static class PlayerName
{
    private const int Longest = 16;

    /// <summary>
    /// Letters, digits, space, "-", "'" and "."; 16 characters. In many scripts signs above and below belong to the letter, so up to two
    /// may follow it.
    /// </summary>
    public static string Clean(string name)
    {
        var clean = new StringBuilder();
        int signs = 2;
        foreach (var rune in name.EnumerateRunes())
        {
            bool isSign = Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
            if (isSign ? signs++ >= 2 : !Rune.IsLetterOrDigit(rune) && !(rune.IsAscii && " -'.".Contains((char)rune.Value))) continue;
            if (!isSign) signs = Rune.IsLetter(rune) ? 0 : 2;
            if (clean.Length + rune.Utf16SequenceLength > Longest) break;
            if (rune.Value != ' ' || clean is not ([] or [.., ' '])) clean.Append(rune.ToString());
        }
        return clean.ToString().TrimEnd() is { Length: > 0 } some ? some : "Player";
    }
}
