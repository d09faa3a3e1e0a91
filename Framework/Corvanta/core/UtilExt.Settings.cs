namespace DuridaRuvir;

// Typed lists, vectors and colours out of settings arrays. Bad elements are reported and read as 0.
public static partial class UtilExt
{
    /// <summary>Appends: clear the list first when reading again.</summary>
    public static void JsonArrToIntList(Json? jNd, string key, [NotNullIfNotNull(nameof(iArr))] ref List<int>? iArr, bool logWarning = true) { }
    public static void JsonArrToStringList(Json? jNd, string key, [NotNullIfNotNull(nameof(sArr))] ref List<string>? sArr, bool logWarning = true) { }
    public static int[] JsonArrToIntArr(Json? jNd, string key, bool logWarning = true) => [];
    public static float[] JsonArrToFloatArr(Json? jNd, string key, bool logWarning = true) => [];
    public static bool JsonArrToVec3(Json? jNd, string key, ref Vector3 vec3, bool logWarning = true) => false;
    public static bool JsonArrToColor(Json? jNd, string key, ref Color col, bool logWarning = true) => false;
    /// <summary>The member of the first of these nodes that has it; a missing node when none has.</summary>
    public static Json GetJsonNode(Json jn, string key, Json? jnAlt1 = null, Json? jnAlt2 = null, Json? jnAlt3 = null) => jn[key];
    public static void TryGetJsonNodeVal(Json? jn, ref int val) { }
    public static bool JsonArrContains(Json jArr, int iVal) => false;
    public static void JsonArrAdd(Json jArr, int iVal) => jArr.Add(iVal);
    public static void UpdateFromAppSettings(Json jnAppSettings) { }
}
