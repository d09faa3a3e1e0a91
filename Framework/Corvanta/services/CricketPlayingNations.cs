namespace DuridaRuvir;

/// <summary>
/// The national teams: codes, names, flags, kits, ranks and rivals. Read once from "Text/CountryNames", a nation a line.
/// </summary>
public sealed class CricketPlayingNations
{
    private const int TopRanks = 31;
    private const string Fallback = "US";

    /// <summary>Colours: 1 shirt, 2 trim and number, 3 shorts, 4 socks, 5 sock band, 6 hem of the shorts.</summary>
    public sealed record Data
    {
        public string countryCode = "", countryName = "", fileName = "", rivalCountryCode = "ZW";
        public Vector3 normalizedSPs = Vector3.One;
        public Color clr1 = new(0.5f, 0.5f, 0.5f), clr2 = Color.Black, clr3 = Color.White, clr4 = Color.White, clr5 = Color.Black,
            clr6 = Color.White;
        public int worldRank = 999;

        public string CountryCode => countryCode;
        public string CountryName => countryName;
        public string FileName => fileName;
        public string RivalCountry => rivalCountryCode;
        public int WorldRank => worldRank;
        public Color Color1 => clr1;
        public Color Color2 => clr2;
        public Color Color3 => clr3;
        public Color Color4 => clr4;
        public Color Color5 => clr5;
        public Color Color6 => clr6;
    }

    public readonly Dictionary<string, Data> map = [];
    /// <summary>The 31 strongest, in the order of the text.</summary>
    public readonly List<Data> top31Countries = new(TopRanks);
    /// <summary>The 31 strongest, the strongest first.</summary>
    public readonly List<Data> top31Sorted;

    /// <summary>A line that cannot be read is left out; the first of two with the same code counts.</summary>
    public CricketPlayingNations(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (Read(line.Split(',')) is not { } nation || !map.TryAdd(nation.countryCode, nation)) continue;
            if (nation.worldRank <= TopRanks) top31Countries.Add(nation);
        }
        top31Sorted = [.. top31Countries.OrderBy(static n => n.worldRank)];
    }

    // Code, name, flag, three unread, three numbers of a direction, shirt and trim as red, green, blue, rival, rank; then four colours
    // as RRGGBB. Code and name alone (with or without a flag) make a nation that is in no top list.
    private static Data? Read(string[] field)
    {
        if (field.Length < 3) return null;
        var name = field[1].Trim();
        var nation = new Data
        {
            countryCode = field[0].Trim(), countryName = name,
            fileName = field[2].Trim() is { Length: > 0 } file ? file : name
        };
        if (field.Length == 3) return nation;
        if (field.Length < 17) return null;
        Span<float> number = stackalloc float[9];
        for (int i = 0; i < number.Length; i++)
            if (!Util.TryParseFloat(field[6 + i], out number[i])) return null;
        if (!Util.TryParseInt(field[16], out nation.worldRank)) return null;
        var direction = new Vector3(number);
        nation.normalizedSPs = direction.Length() > 0.00001f ? Vector3.Normalize(direction) : Vector3.Zero;
        nation.clr1 = new Color(number[3] / 255, number[4] / 255, number[5] / 255);
        nation.clr2 = new Color(number[6] / 255, number[7] / 255, number[8] / 255);
        nation.rivalCountryCode = field[15];
        if (field.Length > 17) nation.clr3 = Color.Parse(field[17]);
        if (field.Length > 18) nation.clr4 = Color.Parse(field[18]);
        if (field.Length > 19) nation.clr5 = Color.Parse(field[19]);
        if (field.Length > 20) nation.clr6 = Color.Parse(field[20]);
        return nation;
    }

    /// <summary>Never missing: an unknown code gives the "US" nation, and is reported.</summary>
    public Data GetNationData(string? code)
    {
        if (string.IsNullOrEmpty(code)) return map[Fallback];
        if (map.TryGetValue(code, out var nation)) return nation;
        UtilExt.GA_LogException(Util.Format("countryCode not found:{0}, stack:{1}", code,
            Util.GetCompressedStackString(Environment.StackTrace, false, 1)), false);
        return map[Fallback];
    }

    public string GetCountryName(string? code) => GetNationData(code).countryName;
    public string GetCountryFileName(string? code) => GetNationData(code).fileName;
    public string GetPlayerCountryName() => GetCountryName(PlayerProgressService.Get().OrNull()?.GetCodeForCountrySet());
}
