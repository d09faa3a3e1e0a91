namespace DuridaRuvir;

/// <summary>A large number and what it counts, in one line: "388 of 512 scored".</summary>
public sealed class StatsHead : Component
{
    private Label number = null!, words = null!;

    public static StatsHead Build(Node at, float w, float size) => at.Row(14, Pivot.Left, "Head").Add<StatsHead>(h =>
    {
        h.number = h.Node.Number("", size, Palette.Chalk);
        h.words = h.Node.Heading("", Math.Max(18, size * 0.3f), Palette.Chalk);
        h.Node.Add<Squeeze>(q => q.Room = () => w);
    });

    public void Show(int good, string key, int all, float part)
    {
        Node.SetActive(all > 0);
        // The words stand from the first picture on where the whole number leaves them.
        (number.Overflow, number.Text) = (Overflow.Resize, CurrencyBar.Written(good));
        (number.Width, number.Overflow) = (number.PrintedSize.X + 2, Overflow.Clip);
        number.Text = CurrencyBar.Written((long)MathF.Round(good * part));
        words.Text = Util.FormatUI(Words.Loc(key), CurrencyBar.Written(all));
    }
}
