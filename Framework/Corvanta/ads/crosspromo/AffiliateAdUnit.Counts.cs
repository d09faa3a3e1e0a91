/*
 * Counts the impressions of one advert in total and per day, week and month, and compares them
 * with its limits. OnImpression raises and saves all counts together; ReadImpressionCount loads
 * them and clears those whose period has ended since the stored day. Week and month are fixed
 * blocks of the day number, not the last 7 or 30 days.
 */
namespace DuridaRuvir;

// How often it was seen, kept in the preferences. A card that nobody saw leaves nothing there.
public sealed partial class AffiliateAdUnit
{
    private const int DaysOfWeek = 7, DaysOfMonth = 30;

    public int maxImpPerDay { get; init; }
    public int maxImpPerWeek { get; init; }
    public int maxImpPerMonth { get; init; }
    public int maxImpTotal { get; init; }

    private int nImp, nImp24Hr, nImp7D, nImp30D;

    /// <summary>
    /// Reaching a limit is enough: with 3 per day the third impression closes the day. A limit of
    /// 0, which is also what an unset one has, closes the advert from the start.
    /// </summary>
    public bool ImpressionLimitReached() =>
        nImp30D >= maxImpPerMonth || nImp7D >= maxImpPerWeek || nImp24Hr >= maxImpPerDay || nImp >= maxImpTotal;

    public void OnImpression(string placementName)
    {
        // Without a feed and its set nothing is counted or saved.
        if (feed?.GetFeedSet() is null) return;
        nImp++;
        nImp24Hr++;
        nImp7D++;
        nImp30D++;
        feed.OnImpression(this, placementName);
        SaveImpressionCount();
    }

    public string GetPrefsKey() => Util.Format("AFAd.{0}.{1}", GetFeedFullName(), id);
    private string KeyDay => GetPrefsKey() + ".day";

    public void SaveImpressionCount()
    {
        Keep(".nImp", nImp);
        Keep(".nImp24Hr", nImp24Hr);
        Keep(".nImp7D", nImp7D);
        Keep(".nImp30D", nImp30D);
        Prefs.SetInt(KeyDay, AffiliateService.GetDayNum());
    }

    private void Keep(string count, int value)
    {
        if (value > 0) Prefs.SetInt(GetPrefsKey() + count, value);
        else Prefs.Delete(GetPrefsKey() + count);
    }

    /// <summary>Its feed may have come after the day's counts were cleared, so what is old is found out here too.</summary>
    public void ReadImpressionCount()
    {
        var key = GetPrefsKey();
        nImp = Prefs.GetInt(key + ".nImp");
        nImp24Hr = Prefs.GetInt(key + ".nImp24Hr");
        nImp7D = Prefs.GetInt(key + ".nImp7D");
        nImp30D = Prefs.GetInt(key + ".nImp30D");
        // With no stored day today is used, and no count is cleared.
        int today = AffiliateService.GetDayNum(), day = Prefs.GetInt(KeyDay, today);
        if (day != today) ClearNImp24Hr();
        // Whole division gives the block: from day 13 to 14 it goes from 1 to 2 and the week is
        // cleared after one day, while from 14 to 20 it stays 2.
        if (day / DaysOfWeek != today / DaysOfWeek) ClearNImp7Day();
        if (day / DaysOfMonth != today / DaysOfMonth) ClearNImp30Day();
    }

    public void ClearNImp24Hr() => Keep(".nImp24Hr", nImp24Hr = 0);
    public void ClearNImp7Day() => Keep(".nImp7D", nImp7D = 0);
    public void ClearNImp30Day() => Keep(".nImp30D", nImp30D = 0);
    public void ClearNImp()
    {
        Keep(".nImp", nImp = 0);
        Prefs.Delete(KeyDay);
    }
}
