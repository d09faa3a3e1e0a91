namespace DuridaRuvir;

// Where adverts are loaded from: for each format a list of units, tried in their order. One that failed rests, longer each time.
public sealed partial class AdsService
{
    private static readonly AdFormatUnitManager unitManagerInterstitials = new(AdFormat.Interstitial),
        unitManagerRewarded = new(AdFormat.Rewarded), unitManagerBanner = new(AdFormat.Banner);

    public static bool AllRewardedAdUnitsBackingOff() => unitManagerRewarded.AllUnitsBackingOff(bAppSettingsMediationEnabled);
    public static bool AllInterstitialAdUnitsBackingOff() => unitManagerInterstitials.AllUnitsBackingOff(bAppSettingsMediationEnabled);

    /// <summary>One unit. Its failures outlive the program.</summary>
    public sealed class AdUnitData
    {
        private const string KeyFails = "nSuccessiveLoadFails.", KeyTime = "lastFailTime.";

        public readonly string unitID;
        public int nSuccessiveLoadFails { get; private set; }
        public DateTime? lastFailTime { get; private set; }

        public AdUnitData(string unitID)
        {
            this.unitID = unitID;
            nSuccessiveLoadFails = Prefs.GetInt(KeyFails + unitID);
            lastFailTime = Util.GetDateTimeFromString(Prefs.GetText(KeyTime + unitID));
        }

        public void ClearNFails() => Prefs.SetInt(KeyFails + unitID, nSuccessiveLoadFails = 0);

        public void IncrementNFails()
        {
            lastFailTime = Time.UtcNow;
            Prefs.SetInt(KeyFails + unitID, ++nSuccessiveLoadFails);
            Prefs.SetText(KeyTime + unitID, Util.GetStringFromDateTime(lastFailTime));
        }

        /// <summary>A failure in the future was written by a clock that has been set back since.</summary>
        internal bool IsBackingOff(float[] equation)
        {
            if (lastFailTime is not { } failed || nSuccessiveLoadFails == 0) return false;
            double elapsed = (Time.UtcNow - failed).TotalSeconds;
            return elapsed >= 0 && elapsed <= Util.ComputeLinearPlusExpo(equation, nSuccessiveLoadFails);
        }
    }

    /// <summary>The units of one format, those for networks that serve through this one apart.</summary>
    public sealed class AdFormatUnitManager(AdFormat format)
    {
        internal static float[] eqExpBackoff = [0, 0, 60, 2, 0, 86400];

        private readonly List<AdUnitData> lstUnits_Med = [], lstUnits_NoMed = [];
        private AdUnitData? currUnit;

        private List<AdUnitData> Units(bool bMediated) => bMediated ? lstUnits_Med : lstUnits_NoMed;

        /// <summary>The first that does not rest, else the last; what is told afterwards is told of it.</summary>
        public AdUnitData? GetUnitID(bool bMediated) =>
            currUnit = Units(bMediated).Find(static u => !u.IsBackingOff(eqExpBackoff)) ?? Units(bMediated).LastOrDefault();

        public bool AllUnitsBackingOff(bool bMediated) => Units(bMediated).TrueForAll(static u => u.IsBackingOff(eqExpBackoff));
        public void OnLoadSuccess() => currUnit?.ClearNFails();
        public void OnLoadFailed() => currUnit?.IncrementNFails();

        public void Clear()
        {
            foreach (var unit in lstUnits_Med.Concat(lstUnits_NoMed)) unit.ClearNFails();
        }

        public void UpdateAppSettings(Json jnAS)
        {
            lstUnits_Med.Clear();
            lstUnits_NoMed.Clear();
            var publisher = AppSettingsService.GetStringVal("AdmobPublisherID", "", false, jnAS) + "/";
            var units = jnAS["AdMobUnitIds_Android"];
            Fill(lstUnits_Med, units["Med"]);
            Fill(lstUnits_NoMed, units["NoMed"]);

            void Fill(List<AdUnitData> list, Json node)
            {
                if (node[format.ToString()] is { IsArray: true } ids)
                    foreach (var id in ids.Items) list.Add(new(publisher + id.AsText));
                else
                    UtilExt.GA_LogExceptionFormat("AdFormatUnitManager.UpdateAppSettings failed. format:{0}, exc:{1}", false, format,
                        "no list of units");
            }
        }
    }
}
