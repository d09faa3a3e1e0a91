namespace DuridaRuvir;

// The country the player plays for: "code, name, file" of one line of the country list.
public sealed partial class PlayerProgressService
{
    private string countrySelectionCSV = "";

    /// <summary>[code, name, file]; null for an empty text.</summary>
    public static string[]? CountrySelCSVToStringArr(string? csvCodeNameFile)
    {
        if (string.IsNullOrEmpty(csvCodeNameFile)) return null;
        var fields = csvCodeNameFile.Split(',', StringSplitOptions.TrimEntries);
        string Field(int i) => i < fields.Length ? fields[i] : "";
        return [fields[0], Field(1), Field(2).Length > 0 ? Field(2) : Field(1)];
    }

    /// <summary>Asked many times a kick, and cut once.</summary>
    private (string Line, string[]? Fields) chosen = ("", null);

    public string[]? GetCountrySelectionStringArr()
    {
        if (chosen.Line != countrySelectionCSV) chosen = (countrySelectionCSV, CountrySelCSVToStringArr(countrySelectionCSV));
        return chosen.Fields;
    }

    public string? GetCountrySet() => GetCountrySelectionStringArr()?[1];
    /// <summary>The chosen country's code, else that of the place or the machine.</summary>
    public string GetCodeForCountrySet() => GetCountrySelectionStringArr()?[0] ?? AdsService.GetLocCountryCode();
    public void ClearCountrySet() => countrySelectionCSV = "";

    public void SetCountrySelection(string csvCodeNameFile)
    {
        if (csvCodeNameFile == countrySelectionCSV) return;
        countrySelectionCSV = csvCodeNameFile;
        SaveNow();
        LeaderboardsService.Get()?.ReFetchTopScoresCountry();
        AffiliateService.Clear();
        AffiliateService.Load();
        GlobalsBase.Get()?.OnCountryChanged();
        Splash.DressFigures();
        UtilExt.GA_LogEvent("CountrySelected", GetCountrySet(), "", 0, logToFB: true, evCode: "CnSl");
    }
}
