namespace DuridaRuvir;

/// <summary>How the icons of a pay-out fly to the currency bar: for how long, and by how much the middle of the way lies off the straight line.</summary>
public sealed class CurrencyBarFlyConfig
{
    public float flyDuration = 0.9f;
    public (float Min, float Max) pMidDeltaX_MinMax = (-90, 90), pMidDeltaY_MinMax = (-40, 60), sMidScl_MinMax = (1.1f, 1.5f);
}
