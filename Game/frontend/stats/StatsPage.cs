namespace DuridaRuvir;

/// <summary>A page of figures. They count up from nothing when it opens and are true soon; a key ends it at once.</summary>
public abstract class StatsPage : Component
{
    private const float Secs = 0.6f;
    private float time;

    /// <summary>How much of each figure is there yet, from 0 to 1.</summary>
    protected float Part { get; private set; }

    protected abstract void UpdateUI();

    /// <summary>For a picture; they are back when the page opens again.</summary>
    public virtual void LeaveButtonsOut() { }

    /// <returns>Whether there is anything to show.</returns>
    protected bool Open(bool played)
    {
        Node.SetActive(played);
        (time, Part, Enabled) = (0, 0, played);
        if (played) UpdateUI();
        return played;
    }

    protected override void Update()
    {
        time = time > 0 && AnyPress() ? 1 : Math.Min(1, time + Time.UnscaledDeltaTime / Secs);
        Part = Tween.Curve(Ease.OutCubic, time);
        if (time >= 1) (Part, Enabled) = (1, false);
        UpdateUI();
    }

    /// <summary>Whatever else it does.</summary>
    private static bool AnyPress()
    {
        foreach (var e in Input.Events)
            if (e.Kind == InputKind.Down) return true;
        return false;
    }

    /// <summary>Nothing hides the row.</summary>
    protected void SetLabel(Label label, int figure, string key = "")
    {
        label.Node.Parent!.SetActive(figure != 0);
        var text = Counted(figure);
        label.Text = key.Length > 0 ? Util.FormatUI(Loc(key), text) : text;
    }

    /// <summary>One decimal at most; nothing hides the row.</summary>
    protected void SetLabel(Label label, float figure, string unit = "")
    {
        label.Node.Parent!.SetActive(OneDecimal(figure).Length > 0);
        label.Text = OneDecimal(figure * Part) + unit;
    }

    /// <summary>As much of a count as is there yet: "12 494".</summary>
    protected string Counted(int figure) => CurrencyBar.Written((long)MathF.Round(figure * Part));

    public static string OneDecimal(float figure) => LocNum(Util.FormatUI("{0:#.#}", figure));
    public static float Percent(int good, int all) => all > 0 ? good * 100f / all : 0;
}
