/*
 * Condenses exceptions into one short line and cuts marked passages out of longer texts. The
 * exception overloads join the start of the message to the frames that GetCompressedStackString
 * has shortened. FindSubStringEnclosedBy works apart from them, moving through the text marker by
 * marker.
 */
using System.Text;

namespace DuridaRuvir;

// Stack traces made short enough for a report.
public static partial class Util
{
    public static string GetCompressedExcpetionString(Exception e) => GetCompressedExcpetionString(e.Message, e.StackTrace);

    /// <summary>
    /// The message is cut at its first colon or full stop, so "Load failed: a.b" becomes "Load
    /// failed". An exception that was never thrown has no stack trace and gives "".
    /// </summary>
    public static string GetCompressedExcpetionString(string? msg, string? stackTrace) =>
        string.IsNullOrEmpty(msg) || string.IsNullOrEmpty(stackTrace) ? ""
        : msg.Split(':')[0].Split('.')[0] + "|" + GetCompressedStackString(stackTrace, false, 0);

    /// <summary>Keeps the name of each frame and leaves out everything that all frames share.</summary>
    public static string GetCompressedStackString(string? stackTrace, bool keepNewLines, int nTopLinesToIgnore)
    {
        if (string.IsNullOrEmpty(stackTrace)) return "";
        var text = new StringBuilder();
        foreach (var line in stackTrace.Trim().Split('\n').Skip(nTopLinesToIgnore))
            text.Append(line.Split('(')[0].Trim()).Append(keepNewLines ? '\n' : ',');
        // Drops the last separator. The check is needed when every line was skipped, since an
        // empty builder cannot shrink.
        if (text.Length > 0) text.Length--;
        return text.Replace("DuridaRuvir.", "").Replace("at ", "").Replace("System.ThrowHelper.", "").ToString();
    }

    /// <summary>The text between two markers, trimmed; the first marker of each list that is found counts.</summary>
    public static string FindSubStringEnclosedBy(string text, string[] A, string[]? skipPostA, string[] B, ref int endIndx,
        bool bNoExceptions = false, int startIndx = 0)
    {
        // In "id=[7]" with the markers "id=", "[" and "]", from goes to 3 and then 4, the end
        // marker lies at 5, "7" is returned and endIndx becomes 6. On failure endIndx stays
        // untouched.
        int from = After(A, startIndx, out _);
        if (from < 0) return Fail(A);
        if (skipPostA is { Length: > 0 } && (from = After(skipPostA, from, out _)) < 0) return Fail(skipPostA);
        int end = After(B, from, out int at);
        if (end < 0) return Fail(B);
        endIndx = end;
        return text[from..at].Trim();

        int After(string[] markers, int start, out int at)
        {
            foreach (var m in markers)
                if ((at = text.IndexOf(m, start, StringComparison.Ordinal)) >= 0) return at + m.Length;
            at = -1;
            return -1;
        }

        string Fail(string[] markers) => bNoExceptions ? "" : throw new FormatException("coundnt find " + string.Join(" OR ", markers));
    }
}
