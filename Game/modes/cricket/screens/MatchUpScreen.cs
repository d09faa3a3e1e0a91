/*
 * Lets the player pick a rival and compares three skills of both nations. Show builds the strip,
 * UpdateUI writes flags and bars and finds the rival's button, and SpringPanelCountry slides that
 * button into view; a press on a flag changes the rival and repeats the last two steps. The order
 * matters, since the slide needs a position already laid out and the button found by UpdateUI.
 * Hiding destroys the flags but keeps the rival for the next time.
 */
namespace DuridaRuvir;

/// <summary>Two nations before they meet: a strip to choose the rival from, and three skills against his.</summary>
public abstract partial class MatchUpScreen : BaseScreen
{
    /// <summary>Where the chosen nation comes to stand in the strip.</summary>
    public float springPanelOffset = 35;
    /// <summary>
    /// A country code, empty until the first Show takes it from the player's nation.
    /// </summary>
    private string rival = "";
    private Button? chkToHighlight;

    public override void Show()
    {
        if (rival.Length == 0) rival = Globals.PlayerNation().RivalCountry;
        ClearUI();
        foreach (var nation in WorldCupModeConfig.Get().cpn.top31Sorted)
            if (nation.CountryCode != Globals.PlayerCountry()) AddCountry(nation.CountryCode);
        uiTableStrip.Reposition();
        UpdateUI();
        base.Show();
        SpringPanelCountry();
    }

    public override void UpdateUI()
    {
        var nations = WorldCupModeConfig.Get().cpn;
        var (own, other) = (Globals.PlayerNation(), nations.GetNationData(rival));
        lblVs.textLoc = Util.FormatUI("{0} {1}", Loc("versus"), Loc(other.CountryName, true, false));
        (flagMe.Name, flagVs.Name) = ("flag/" + own.CountryCode, "flag/" + other.CountryCode);
        sldSPBat.Value = Ratio(own.normalizedSPs.X, other.normalizedSPs.X);
        sldSPBow.Value = Ratio(own.normalizedSPs.Y, other.normalizedSPs.Y);
        sldSPFld.Value = Ratio(own.normalizedSPs.Z, other.normalizedSPs.Z);
        foreach (var country in uiTableStrip.Node.GetAllBelow<Button>(includeInactive: true))
        {
            bool chosen = country.Node.Name == rival;
            country.Node.Need<Sprite>().Color = Color.White.WithAlpha(chosen ? 1 : 0.5f);
            if (chosen) chkToHighlight = country;
        }
    }

    /// <summary>
    /// 60 against 40 gives 0.6. A sum of zero or less puts the bar in the middle, which also avoids
    /// dividing by zero.
    /// </summary>
    private static float Ratio(float own, float other) => own + other > 0 ? Math.Clamp(own / (own + other), 0, 1) : 0.5f;

    private void OnChkCountry(Button country)
    {
        rival = country.Node.Name;
        UpdateUI();
        SpringPanelCountry();
    }

    public void SpringPanelCountry()
    {
        if (!chkToHighlight.Exists()) return;
        var at = chkToHighlight.Node.LocalPosition;
        // A flag at x = 224 sends the panel to 35 - 224 = -189, so the flag comes to stand at 35.
        panelCountries.SpringTo(new Vector2(springPanelOffset - at.X, -at.Y));
    }

    /// <summary>The strip is made anew each time.</summary>
    public void ClearUI()
    {
        chkToHighlight = null;
        // Goes from the last to the first, so that a removed child does not shift those still to
        // come.
        for (int i = uiTableStrip.Node.ChildCount - 1; i >= 0; i--) uiTableStrip.Node.Child(i).DestroyNow();
    }

    protected override void OnHidden() => ClearUI();

    public void OnBtnBack() => Hide(true);
    public void OnBtnClose() => Hide(false, true);

    // ---- the skills

    public void OnBtnToolTipSkillBat() => ShowSPTip(sldSPBat, "batting");
    public void OnBtnToolTipSkillBall() => ShowSPTip(sldSPBow, "bowling");
    public void OnBtnToolTipSkillField() => ShowSPTip(sldSPFld, "fielding");

    private void ShowSPTip(ProgressBar slider, string skill)
    {
        if (Button.LastClicked is { } place) UIToolTip.Show(SkillTip(lblVs.Text, slider.Value, Loc(skill)), place, true);
    }

    /// <summary>In whole hundredths, nothing rounded up.</summary>
    public static string SkillTip(string versus, float share, string skill)
    {
        // The rival gets the rest, so the two add up to 100: a share of 0.667 shows 66 and 34.
        int own = (int)(share * 100);
        return Util.FormatUI(Loc("SkillRatioToolTip"), versus, LocNum(own), LocNum(100 - own), skill);
    }
}
