using System.Text;

namespace DuridaRuvir;

/// <summary>
/// The words of the game in the player's language: the language file under "Localization/", with what the remote settings add to it.
/// A language that cannot be read leaves the one in force.
/// </summary>
public sealed partial class Localization : Component
{
    private const string Fallback = "English", PrefKey = "Language";

    private static Localization? mInstance;
    private static LocalizationConfig? config;
    private static LocalizationConfigData currLanguageConfig = new();
    private static readonly List<string> keysMissingLogged = new(8);

    private Dictionary<string, string> mDictionary = [];
    private string mLanguage = "";

    /// <summary>All texts changed.</summary>
    public static event Action? OnLocalize;
    public static event Action? OnLanguageChange;

    public static bool isActive => mInstance.Exists();

    public static Localization instance
    {
        get
        {
            if (mInstance.Exists()) return mInstance;
            config ??= Resources.Instantiate("Localization/config")?.GetBelow<LocalizationConfig>(includeInactive: true);
            Scenes.Persistent.Add("_Localization", n => n.Add<Localization>());
            return mInstance!;
        }
    }

    /// <summary>Region of the device, like "FI"; empty when it names none.</summary>
    public string DeviceCountryCode { get; private set; } = "";
    public static LocalizationConfig? Config => isActive ? config : null;

    public static string Localize(string key, bool bLogNotFound = true) => instance.Get(key, bLogNotFound);
    public static bool HasLocalized(string key) => mInstance.Exists() && mInstance.mDictionary.ContainsKey(key);
    public static string GetCurrLanguageISO2() => mInstance.Exists() ? currLanguageConfig.iso2Name : "";
    public static float GetTextScaleF() => instance.Exists() ? currLanguageConfig.sizeScale : 1;

    protected override void Wake()
    {
        mInstance ??= this;
        PluginNative.GetDeviceLocale(out var language, out var country);
        if (country is "419" or "001")
        {
            UtilExt.GA_LogExceptionFormat("Detected Language: {0}, Country: {1}, {0}_{1}. Multiple countries. Defaulting to US", false,
                language, country);
            country = "US";
        }
        DeviceCountryCode = country;
        var ofDevice = config?.GetLanguageFileNameFromIso2Name(language) ?? "";
        currentLanguage = Prefs.Has(PrefKey) ? Prefs.GetText(PrefKey, Fallback) : ofDevice.Length > 0 ? ofDevice : Fallback;
    }

    protected override void WhenDestroyed()
    {
        if (mInstance == this) mInstance = null;
    }

    /// <summary>Name of the language in force. Setting another loads it.</summary>
    public string currentLanguage
    {
        get => mLanguage;
        set
        {
            if (value == mLanguage) return;
            if (!Load(value) && mLanguage.Length == 0 && value != Fallback) Load(Fallback);
            OnLanguageChange?.Invoke();
        }
    }

    private bool Load(string language)
    {
        var texts = language.Length > 0
            && Resources.Bytes("Localization/" + language + ".txt") is { } file ? new ByteReader(file).ReadDictionary() : [];
        if (texts.Count == 0)
        {
            Log.Error($"The language '{language}' cannot be read");
            return false;
        }
        ByteReader.UpdateDictionary(texts, language, null);
        mDictionary = texts;
        mLanguage = language;
        Prefs.SetText(PrefKey, language);
        currLanguageConfig = config?.GetLanguageConfigData(language) ?? new();
        currLanguageConfig.writing.Use();
        ReadDigits();
        foreach (var canvas in UICamera.Active.ToArray()) canvas.Node.Broadcast(nameof(UILocalize.OnLocalize), this);
        OnLocalize?.Invoke();
        return true;
    }

    /// <summary>Takes over what a settings document says in the language in force.</summary>
    public static void UpdateFromAppSettings(Json settings)
    {
        if (mInstance.Exists() && ByteReader.UpdateDictionary(mInstance.mDictionary, mInstance.mLanguage, settings))
            mInstance.ReadDigits();
    }

    /// <summary>The text of a key. A key without one is shown itself, and reported once a run.</summary>
    public string Get(string key, bool bLogNotFound = true)
    {
        if (string.IsNullOrEmpty(key)) return "EMPTY_KEY";
        if (mDictionary.TryGetValue(key, out var text)) return text;
        if (bLogNotFound && !keysMissingLogged.Contains(key))
        {
            keysMissingLogged.Add(key);
            UtilExt.GA_LogExceptionFormat("Localization key not found: {0} | LN: {1}.", false, key, mLanguage);
        }
        return key;
    }

    /// <summary>A text from outside (a player's name, a message of the server) as the language in force can show it.</summary>
    public string AdjustLiveTextForLanguage(string text) => Label.AsTyped(text);

    // ---- numbers

    private readonly Dictionary<char, string> digits = [];

    /// <summary>A language may have digits, signs and a colon of its own, under the keys "n0" to "n9", "n+", "n-" and "n:".</summary>
    private void ReadDigits()
    {
        digits.Clear();
        numbers.Clear();
        foreach (char c in "0123456789+-:")
            if (mDictionary.TryGetValue("n" + c, out var own)) digits[c] = own;
    }

    private const int MostNumbers = 4096;
    /// <summary>By number and form. The same ones come again and again, and a match makes no new texts while it runs.</summary>
    private readonly Dictionary<(long, string), string> numbers = [];

    /// <summary>A whole number as the player reads it.</summary>
    public static string LocalizeNumber(long number, string form = "0", IFormatProvider? separators = null)
    {
        var known = instance.numbers;
        if (known.TryGetValue((number, form), out var text)) return text;
        if (known.Count >= MostNumbers) known.Clear();
        return known[(number, form)] = LocalizeNumber(number.ToString(form, separators ?? CultureInfo.InvariantCulture));
    }

    public static string LocalizeNumber(string text)
    {
        if (instance.digits.Count == 0) return text;
        var sb = new StringBuilder(text);
        LocalizeNumber(sb);
        return sb.ToString();
    }

    /// <summary>In place. Colour codes such as [ffcc00] and [-] keep their letters.</summary>
    public static void LocalizeNumber(StringBuilder text)
    {
        var own = instance.digits;
        if (own.Count == 0) return;
        var plain = text.ToString();
        text.Clear();
        for (int i = 0; i < plain.Length; i++)
        {
            int code = ColorCodeLength(plain, i);
            if (code > 0) text.Append(plain, i, code);
            else if (own.TryGetValue(plain[i], out var digit)) text.Append(digit);
            else text.Append(plain[i]);
            i += Math.Max(0, code - 1);
        }
    }

    private static int ColorCodeLength(string text, int at)
    {
        if (text[at] != '[') return 0;
        int end = text.IndexOf(']', at);
        if (end < 0) return 0;
        var inside = text.AsSpan(at + 1, end - at - 1);
        bool isCode = inside is "-" || inside.Length == 6 && !inside.ContainsAnyExcept("0123456789abcdefABCDEF");
        return isCode ? end - at + 1 : 0;
    }
}
