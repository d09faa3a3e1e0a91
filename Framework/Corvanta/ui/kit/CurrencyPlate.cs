namespace DuridaRuvir;

/// <summary>Icon, amount and fill bar of one account.</summary>
public sealed class CurrencyPlate : Component
{
    public Box Box { get; set; } = null!;
    public Label Amount { get; set; } = null!;
    public Box Bar { get; set; } = null!;
    public Panel Clip { get; set; } = null!;

    /// <summary>How full the account is, 0 to 1.</summary>
    public float Full { get; set; }

    private (float, float) seen = (-1, -1);

    protected override void LateUpdate()
    {
        if (seen == (Box.Width, Full)) return;
        seen = (Box.Width, Full);
        Bar.Width = Box.Width;
        Clip.Clip = new Rect(0, -44, Box.Width * Math.Clamp(Full, 0, 1), 4);
    }
}
