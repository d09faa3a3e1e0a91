namespace DuridaRuvir;

// Power-ups that come with a continue for diamonds. The settings name them by price; where they name none, none come.
public sealed partial class SaveMeScreen
{
    private static readonly (string Key, string Icon)[] PowerUps = [("BattingPowerupTiming", "timing"), ("BattingPowerupGaps", "gaps")];

    /// <summary>The last entry that the price reaches.</summary>
    private Json? Benefits()
    {
        Json? found = null;
        foreach (var b in AppSettingsService.GetJsonNode("SpendBenefits", false, Settings)?.Items ?? [])
            if (b["diamonds"].AsInt <= cost) found = b;
        return found;
    }

    private void ShowBenefits()
    {
        var given = Benefits();
        for (int i = 0; i < PowerUps.Length; i++)
        {
            int count = given?[PowerUps[i].Key].AsInt ?? 0;
            lblBenefits[i].Node.Parent!.SetActive(count > 0);
            lblBenefits[i].Text = "+" + LocNum(count);
        }
    }

    private void OnBtnBenefit(Button pressed)
    {
        var (key, _) = PowerUps.First(p => p.Icon == (string)pressed.UserData!);
        if (UpgradesService.Get()?.GetUpradable(key) is { } powerUp) ShowPowerupTip(powerUp, Benefits()?[key].AsInt ?? 0, pressed.Node);
    }

    /// <summary>What the power-up does, at its level, and how many come.</summary>
    public static void ShowPowerupTip(Upgradable powerUp, int count, Node place) =>
        UIToolTip.Show(Util.FormatUI(Loc(count == 1 ? "ContinueRewardPwUpToolTip_s" : "ContinueRewardPwUpToolTip_p"), Loc(powerUp.name),
            LocNum(powerUp.GetLevel()), Loc(powerUp.valueDetails), LocNum(count)), place, bPauseUnpause: true);

    private void AwardBenefits()
    {
        if (Benefits() is not { } given) return;
        foreach (var (key, _) in PowerUps)
        {
            int count = given[key].AsInt;
            if (count <= 0 || UpgradesService.Get()?.GetUpradable(key) is not { } powerUp) continue;
            powerUp.CreditBalance(count, "SaveMeBenefits");
            for (int i = 0; i < count; i++) powerUp.Activate("SaveMeBenefits");
        }
    }
}
