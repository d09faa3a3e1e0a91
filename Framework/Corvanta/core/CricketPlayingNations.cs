/*
 * Looks up a nation's data by country code in one dictionary. The name and file name lookups go
 * through the same call, so they share its fallback for a null or unknown code. That fallback is a
 * new record on each miss and is not put into the map, so a change made to it is lost with the
 * object.
 */
namespace DuridaRuvir;

/// <summary>The national teams: codes, names, flags, colours, ranks and rivals.</summary>
public sealed class CricketPlayingNations
{
    /// <summary>
    /// Being a record, it compares by its field values. The fields can be written, so changing one
    /// also changes the hash code of an instance that already serves as a key.
    /// </summary>
    public sealed record Data
    {
        public string countryCode = "", countryName = "", fileName = "", rivalCountryCode = "ZW";
        public Vector3 normalizedSPs = Vector3.One;
        public Color clr1 = new(0.5f, 0.5f, 0.5f), clr2 = Color.Black, clr3 = Color.White, clr4 = Color.White, clr5 = Color.Black, clr6 = Color.White;
        /// <summary>
        /// Stays 999 where nothing sets it, as in the fallback nation.
        /// </summary>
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
    public readonly List<Data> top31Countries = new(31);
    public List<Data> top31Sorted = [];

    /// <summary>Never missing: an unknown code gives "US".</summary>
    public Data GetNationData(string? code) => map.GetValueOrDefault(code ?? "") ?? new Data { countryCode = "US", countryName = "United States", fileName = "United States" };
    public string GetCountryName(string? code) => GetNationData(code).countryName;
    public string GetCountryFileName(string? code) => GetNationData(code).fileName;
}
