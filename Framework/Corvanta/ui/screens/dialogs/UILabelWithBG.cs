namespace DuridaRuvir;

/// <summary>A line of text on a ground that is as wide as the text.</summary>
public sealed class UILabelWithBG : Component
{
    public Label lbl { get; set; } = null!;
    public Box spr { get; set; } = null!;
    public float padding { get; set; } = 20;
    /// <summary>0 leaves the ground's height as it is.</summary>
    public float paddingY { get; set; }

    /// <summary>Fits the ground again before this frame is drawn.</summary>
    public bool scaleBGNow { get; set; }

    protected override void LateUpdate()
    {
        if (!scaleBGNow) return;
        scaleBGNow = false;
        Fit();
    }

    public string text
    {
        get => lbl.Text;
        set
        {
            if (lbl.Text == value) return;
            lbl.textLoc = value;
            Fit();
        }
    }

    protected override void Wake() => Fit();

    private void Fit()
    {
        var size = lbl.PrintedSize;
        spr.Width = size.X + 2 * padding;
        if (paddingY > 0) spr.Height = size.Y + 2 * paddingY;
    }
}
