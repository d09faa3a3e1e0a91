namespace DuridaRuvir;

/// <summary>Each time they are seen the captain lifts the cup; it stands between his palms.</summary>
internal sealed class CupLift : Component
{
    private const string Lifts = "cup_lift";
    private static readonly Vector3 Palm = Metres.ToUnits(0, -0.09f, 0);

    public Node Cup = null!;
    private Animation _man = null!;
    private Node _left = null!, _right = null!;

    protected override void Wake()
    {
        (_man, _left, _right) = (Node.Need<Animation>(), Node.FindDeep("handL")!, Node.FindDeep("handR")!);
        _man.AddClip(Resources.Load<Clip>("Animations/striker@" + Lifts)!);
    }

    protected override void WhenEnabled()
    {
        _man[Lifts]!.Time = 0;
        _man.Play(Lifts);
        // Already in the first picture.
        _man.Sample(Lifts, 0);
        LateUpdate();
    }

    protected override void LateUpdate() => Cup.Position = (_left.TransformPoint(Palm) + _right.TransformPoint(Palm)) / 2;
}
