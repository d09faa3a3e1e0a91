/*
 * Turns a currency into its localised name, capitalised on request; one without a case is logged
 * and yields the untranslated "UNKNOWN".
 */
namespace DuridaRuvir;

public partial class BaseScreen
{
    public static string LocalizedCurencyName(eCurrency currency, bool bTitleCase)
    {
        switch (currency)
        {
            case eCurrency.SC1: return Loc(bTitleCase ? "Coins" : "coins");
            case eCurrency.HC: return Loc(bTitleCase ? "Diamonds" : "diamonds");
            default:
                Log.Error("Currency not found: " + currency);
                return "UNKNOWN";
        }
    }
}
