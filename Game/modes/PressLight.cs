namespace DuridaRuvir;

/// <summary>A ring of light that leaves what was hit and fades on its way. No group takes it along, and no play waits for it.</summary>
public sealed class PressLight : Component
{
    private const float Secs = 0.4f, Wider = 76, Thick = 9, ThickLast = 4, Radius = 10;

    public Box ring = null!;
    private Vector2 size;
    private float age;

    public static PressLight Build(Node at) => at.Add("PressLight").Add<PressLight>(static l =>
    {
        l.ring = l.Node.Add<Box>(static b => b.Color = Color.Clear);
        l.Node.SetActive(false);
    });

    public void Leave(Vector3 place, Vector2 from)
    {
        (Node.Position, size, age) = (place, from, 0);
        Node.SetActive(true);
        Show();
    }

    protected override void LateUpdate()
    {
        age += Time.DeltaTime;
        if (age < Secs) Show();
        else Node.SetActive(false);
    }

    private void Show()
    {
        float t = age / Secs, wider = Wider * (1 - (1 - t) * (1 - t));
        (ring.Width, ring.Height, ring.Radius) = (size.X + wider, size.Y + wider, Radius + wider / 4);
        ring.Border = Mathx.Lerp(Thick, ThickLast, t);
        ring.BorderColor = Color.Lerp(Color.White, Palette.Sun, Math.Min(1, 3 * t)).WithAlpha(1 - t * t * t);
    }
}
