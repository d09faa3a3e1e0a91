namespace DuridaRuvir;

/// <summary>Behind the menu he looks over to the words now and then, nods, and stands still again.</summary>
internal sealed class LookOver : Component
{
    private const string Looks = "menu_look";
    /// <summary>Seconds after he came, from there to the second time, and between all others.</summary>
    private const float First = 0.7f, Second = 4, Usual = 30;

    private Animation _man = null!;
    private double _next;
    private bool _again;

    protected override void Wake()
    {
        _man = Node.Need<Animation>();
        _man.AddClip(Resources.Load<Clip>("Animations/striker@" + Looks)!);
    }

    protected override void WhenEnabled() => (_next, _again) = (Time.RealTime + First, false);

    protected override void Update()
    {
        if (Time.RealTime < _next) return;
        (_next, _again) = (_next + (_again ? Usual : Second), true);
        _man[Looks]!.Time = 0;
        _man.Play(Looks);
    }
}
