namespace DuridaRuvir;

/// <summary>What can be in a box. The settings name it by its number.</summary>
public enum eMysteryBoxRewardType
{
    /// <summary>Diamonds, and coins by the ten.</summary>
    HC = 0, SC = 1,
    Energy = 2,
    pwBtTiming = 3, pwBtGaps = 4, pwBwAero = 5, pwBwSpeed = 6, pwBwSprint = 7, pwBwReflex = 8,
    /// <summary>More diamonds with every pack for a while.</summary>
    IAPExtra = 9,
}

/// <param name="type">What it is.</param>
/// <param name="val">How much; percent for an offer.</param>
/// <param name="val2">Hours that an offer lasts.</param>
public readonly record struct MysteryBoxReward(eMysteryBoxRewardType type, float val, float val2)
{
    private const int CoinsPerUnit = 10;

    /// <summary>What is credited, and what the player reads.</summary>
    public int Amount => (int)MathF.Round(type == eMysteryBoxRewardType.SC ? val * CoinsPerUnit : val);

    /// <summary>Where it goes; null for what is no currency.</summary>
    public eCurrency? Currency => type switch
    {
        eMysteryBoxRewardType.HC => eCurrency.HC,
        eMysteryBoxRewardType.SC => eCurrency.SC1,
        eMysteryBoxRewardType.Energy => eCurrency.Energy,
        _ => null,
    };

    /// <summary>The upgradable whose stock grows.</summary>
    public string? Powerup => type switch
    {
        eMysteryBoxRewardType.pwBtTiming => "BattingPowerupTiming",
        eMysteryBoxRewardType.pwBtGaps => "BattingPowerupGaps",
        eMysteryBoxRewardType.pwBwAero => "BowlingPowerupAero",
        eMysteryBoxRewardType.pwBwSpeed => "BowlingPowerupSpeed",
        eMysteryBoxRewardType.pwBwSprint => "FieldingPowerupSprint",
        eMysteryBoxRewardType.pwBwReflex => "FieldingPowerupReflex",
        _ => null,
    };
}
