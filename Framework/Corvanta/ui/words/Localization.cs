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
    public static float GetTextScaleF() => instance.Exists() ? currLanguageConfig.Scale : 1;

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
        var wanted = Prefs.Has(PrefKey) ? Prefs.GetText(PrefKey, Fallback) : ofDevice.Length > 0 ? ofDevice : Fallback;
        // What cannot be read today stays the player's choice: file or font may come back.
        if (config?.HasLanguage(wanted) != false && config?.GetLanguageConfigData(wanted).CanBeRead != false && Load(wanted)) Remember();
        else Load(Fallback);
        OnLanguageChange?.Invoke();
    }

    private void Remember() => Prefs.SetText(PrefKey, mLanguage);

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
            if (Load(value)) Remember();
            OnLanguageChange?.Invoke();
        }
    }

    private bool Load(string language)
    {
        var texts = Read(language);
        if (texts.Count == 0)
        {
            Log.Error($"The language '{language}' cannot be read");
            return false;
        }
        ByteReader.UpdateDictionary(texts, language, null);
        if (language != Fallback) FillGaps(texts, language);
        currLanguageConfig = config?.GetLanguageConfigData(language) ?? new();
        if (currLanguageConfig.fontReplacement.Length > 0)
        {
            UnicodeToKrutidev.Clear();
            foreach (var key in texts.Keys.ToArray()) texts[key] = ForOldFont(key, texts[key]);
        }
        mDictionary = texts;
        mLanguage = language;
        currLanguageConfig.writing.Use();
        config?.UpdateFontStyle(language);
        ReadDigits();
        foreach (var canvas in UICamera.Active.ToArray()) canvas.Node.Broadcast(nameof(UILocalize.OnLocalize), this);
        OnLocalize?.Invoke();
        return true;
    }

    private static Dictionary<string, string> Read(string language) => language.Length > 0
        && Resources.Bytes("Localization/" + language + ".txt") is { } file ? new ByteReader(file).ReadDictionary() : [];

    /// <summary>A text that is missing, or asks for what the game does not fill in, is shown in English.</summary>
    private static void FillGaps(Dictionary<string, string> texts, string language)
    {
        int filled = 0;
        foreach (var (key, english) in Read(Fallback))
        {
            if (texts.TryGetValue(key, out var own) && !AsksForMore(own, english)) continue;
            texts[key] = english;
            filled++;
        }
        if (filled > 0) Log.Warning($"{filled} texts of the language '{language}' are shown in English");
    }

    /// <summary>Whether a text has a place to fill that the other one has not.</summary>
    public static bool AsksForMore(string text, string than)
    {
        for (int i = text.IndexOf('{'); i >= 0; i = text.IndexOf('{', i + 1))
            if (i + 1 == text.Length || !than.Contains(text.AsSpan(i, 2), StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>Takes over what a settings document says in the language in force.</summary>
    public static void UpdateFromAppSettings(Json settings)
    {
        if (!mInstance.Exists()) return;
        var news = new Dictionary<string, string>();
        if (!ByteReader.UpdateDictionary(news, mInstance.mLanguage, settings)) return;
        foreach (var (key, text) in news) mInstance.mDictionary[key] = ForOldFont(key, text);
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
    public string AdjustLiveTextForLanguage(string text) => ForOldFont("", Label.AsTyped(text));

    /// <summary>
    /// As a font in the encoding before Unicode needs it, with colour codes and places to fill as they are. Names of templates and what is
    /// shown outside the game keep their letters, and so does everything in a language without such a font.
    /// </summary>
    private static string ForOldFont(string key, string text)
    {
        if (currLanguageConfig.fontReplacement.Length == 0 || key.StartsWith("prefab_", StringComparison.Ordinal)
            || key.StartsWith("notification", StringComparison.Ordinal) || key.EndsWith("_nomorf", StringComparison.Ordinal)) return text;
        var made = new StringBuilder();
        int from = 0;
        try
        {
            for (int i = 0; i < text.Length; i++)
            {
                int kept = text[i] == '{' ? text.IndexOf('}', i) + 1 - i : ColorCodeLength(text, i);
                if (kept <= 0) continue;
                made.Append(UnicodeToKrutidev.UnicodeToKrutiDev(text[from..i], shifted: true)).Append(text, i, kept);
                from = i + kept;
                i = from - 1;
            }
            return made.Append(UnicodeToKrutidev.UnicodeToKrutiDev(text[from..], shifted: true)).ToString();
        }
        catch (FormatException e)
        {
            Log.Exception(e);
            return text;
        }
    }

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
