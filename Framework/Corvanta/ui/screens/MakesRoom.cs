namespace DuridaRuvir;

/// <summary>Put on what always stands at a place: it is not seen, or stands aside, while something else is on show there.</summary>
public sealed class MakesRoom : Component
{
    private const float Secs = 0.12f;

    public Spot At { get; set; } = Spot.Corner;
    /// <summary>The way aside, for what must stay in sight.</summary>
    public Tween? Aside { get; set; }
    private Panel? panel;
    private bool free = true;

    protected override void Wake()
    {
        if (Aside is null) panel = Node.GetOrAdd<Panel>();
    }

    /// <summary>At once: what stood there looked the same.</summary>
    public void ComeBack() => panel?.Alpha = 1;

    protected override void LateUpdate()
    {
        bool was = free;
        free = At.IsFree;
        if (free != was) Aside?.Play(forwards: !free);
        if (panel is not null) panel.Alpha = free ? Math.Min(1, panel.Alpha + Time.UnscaledDeltaTime / Secs) : 0;
    }
}
