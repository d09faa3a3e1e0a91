using DuridaRuvir;

namespace Tests;

/// <summary>How other languages write: what is stored must not change with them.</summary>
public static class Cultures
{
    public static CultureInfo Of(string language)
    {
        var culture = new Writing(language is "ar" ? "٫" : ",", language is "ar" ? "٬" : ".", DottedI: language is "tr").Culture();
        culture.DateTimeFormat.ShortDatePattern = "dd.MM.yyyy";
        culture.DateTimeFormat.DateSeparator = ".";
        culture.DateTimeFormat.TimeSeparator = "-";
        culture.NumberFormat.NegativeSign = "−";
        return culture;
    }
}
