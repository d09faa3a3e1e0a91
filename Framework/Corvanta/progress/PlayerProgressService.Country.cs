namespace DuridaRuvir;


// The country the player plays for: "code, name, file" of one line of the country list.
public sealed partial class PlayerProgressService
{
    private string countrySelectionCSV = "";

    /// <summary>[code, name, file]; null for an empty text.</summary>
    public static string[]? CountrySelCSVToStringArr(string? csvCodeNameFile) => null;
    public string[]? GetCountrySelectionStringArr() => CountrySelCSVToStringArr(countrySelectionCSV);
    public string? GetCountrySet() => GetCountrySelectionStringArr()?[1];
    /// <summary>The chosen country's code, else that of the place or the machine.</summary>
    public string GetCodeForCountrySet() => "";
    public void SetCountrySelection(string csvCodeNameFile) => countrySelectionCSV = csvCodeNameFile;
    public void ClearCountrySet() => countrySelectionCSV = "";
}
