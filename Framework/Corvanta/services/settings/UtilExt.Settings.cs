/*
 * Each reader looks up the array under its key through AppSettingsService.GetJsonArr and converts
 * the texts of its elements. Integer and float elements go through ToInt and ToFloat, which report
 * a bad one and carry on, so positions still match the settings. Vectors and colours go through
 * Components, which stops at the first bad element instead. Lists and values come in by ref and
 * keep what they hold when the array is missing, while the array readers then return an empty
 * array.
 */
namespace DuridaRuvir;

// Typed lists, vectors and colours out of settings arrays. Bad elements are reported and read as 0.
public static partial class UtilExt
{
    private const string NotInt = "AppSettings array value not int for key:{0}, val:{1}";
    private const string NotFloat = "AppSettings array value not float for key:{0}, val:{1}";

    /// <summary>Appends: clear the list first when reading again. Without an array the list stays as it is.</summary>
    public static void JsonArrToIntList(Json? jNd, string key, ref List<int>? iArr, bool logWarning = true)
    {
        if (AppSettingsService.GetJsonArr(key, logWarning, jNd) is not { } arr) return;
        iArr ??= new List<int>(arr.Count);
        iArr.EnsureCapacity(arr.Count);
        foreach (var element in arr.Items) iArr.Add(ToInt(element, key));
    }

    /// <summary>Fills the list anew; empty texts are reported and kept.</summary>
    public static void JsonArrToStringList(Json? jNd, string key, ref List<string>? sArr, bool logWarning = true)
    {
        // Returns ahead of the Clear below, so without an array the earlier content survives and a
        // null list stays null.
        if (AppSettingsService.GetJsonArr(key, logWarning, jNd) is not { } arr) return;
        sArr ??= new List<string>(arr.Count);
        sArr.Clear();
        foreach (var element in arr.Items)
        {
            if (element.AsText.Length == 0) GA_LogExceptionFormat("AppSettings array value empty for key:{0}, val:{1}", false, key, "");
            sArr.Add(element.AsText);
        }
    }

    /// <summary>
    /// A missing array and an empty one both give an empty result, never null, so the caller cannot
    /// tell them apart.
    /// </summary>
    public static int[] JsonArrToIntArr(Json? jNd, string key, bool logWarning = true) =>
        [.. (AppSettingsService.GetJsonArr(key, logWarning, jNd)?.Items ?? []).Select(e => ToInt(e, key))];

    public static float[] JsonArrToFloatArr(Json? jNd, string key, bool logWarning = true) =>
        [.. (AppSettingsService.GetJsonArr(key, logWarning, jNd)?.Items ?? []).Select(e => ToFloat(e, key))];

    private static int ToInt(Json element, string key)
    {
        // After a failed parse v is still returned: one element in gives one number out.
        if (!Util.TryParseInt(element.AsText, out int v)) GA_LogExceptionFormat(NotInt, false, key, element.AsText);
        return v;
    }

    private static float ToFloat(Json element, string key)
    {
        if (!Util.TryParseFloat(element.AsText, out float v)) GA_LogExceptionFormat(NotFloat, false, key, element.AsText);
        return v;
    }

    /// <summary>False leaves the caller's own value, up to the first component that cannot be read.</summary>
    public static bool JsonArrToVec3(Json? jNd, string key, ref Vector3 vec3, bool logWarning = true)
    {
        // Starts from the caller's components and is written back even after a failure: (1, 2, 3)
        // read from [5, x, 7] becomes (5, 2, 3).
        Span<float> v = [vec3.X, vec3.Y, vec3.Z];
        bool whole = Components("JsonArrToVec3", jNd, key, v, logWarning);
        vec3 = new Vector3(v);
        return whole;
    }

    public static bool JsonArrToColor(Json? jNd, string key, ref Color col, bool logWarning = true)
    {
        // Alpha is required: an array of three is refused and the colour keeps its values.
        Span<float> v = [col.R, col.G, col.B, col.A];
        bool whole = Components("JsonArrToColor", jNd, key, v, logWarning);
        col = new Color(v[0], v[1], v[2], v[3]);
        return whole;
    }

    private static bool Components(string reader, Json? jNd, string key, Span<float> into, bool logWarning)
    {
        if (AppSettingsService.GetJsonArr(key, logWarning, jNd) is not { } arr) return false;
        // Checked before anything is written, so a short array changes nothing. Elements beyond
        // the needed ones are ignored.
        if (arr.Count < into.Length)
        {
            GA_LogExceptionFormat(reader + " array has insufficient elements for key:{0}, arr:{1}", false, key, arr);
            return false;
        }
        for (int i = 0; i < into.Length; i++)
        {
            if (!Util.TryParseFloat(arr[i].AsText, out float v))
            {
                GA_LogExceptionFormat(reader + " array has invalid elements for key:{0}, arr:{1}", false, key, arr);
                return false;
            }
            into[i] = v;
        }
        return true;
    }

    /// <summary>The member of the first of these nodes that has it; a missing node when none has.</summary>
    public static Json GetJsonNode(Json jn, string key, Json? jnAlt1 = null, Json? jnAlt2 = null, Json? jnAlt3 = null)
    {
        // Has decides, not the value found, and the order of the arguments is the order of
        // preference.
        foreach (var node in (ReadOnlySpan<Json?>)[jn, jnAlt1, jnAlt2, jnAlt3])
            if (node is not null && node.Has(key)) return node[key];
        return jn[key];
    }

    public static void TryGetJsonNodeVal(Json? jn, ref int val)
    {
        // A null node fails the pattern too, so val can be preset with a default.
        if (jn is { IsMissing: false }) val = jn.AsInt;
    }

    public static bool JsonArrContains(Json jArr, int iVal) => jArr.Items.Any(e => e.AsInt == iVal);
    public static void JsonArrAdd(Json jArr, int iVal) => jArr.Add(iVal);
}
