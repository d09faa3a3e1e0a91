namespace DuridaRuvir;

/// <summary>
/// The cart of a mine before the goal, as full as the mine is. Three photos lie over each other: the empty cart, its heap, and the walls
/// between which the heap sinks.
/// </summary>
public sealed class MinePicture : Component
{
    private const float PhotoWidth = 712, PhotoHeight = 400;
    /// <summary>From the top of a full heap to the floor of the cart, on the card.</summary>
    private const float Depth = 112;
    /// <summary>The cart is narrower at its floor.</summary>
    private const float FloorSize = 0.7f;

    private static readonly Dictionary<string, Texture?[]> Taken = [];

    private readonly Picture[] layers = new Picture[3];
    private string currency = "";
    private Node heap = null!;
    private Vector2 rim;

    /// <param name="w">The photo is cut to this size.</param>
    public static MinePicture Build(Node at, string currency, float w, float h, float scale = 1) => at.Add("Cart").Add<MinePicture>(p =>
    {
        p.currency = currency;
        p.Node.LocalScale = new Vector3(scale, scale, 1);
        (w, h) = (w / scale, h / scale);
        // The rails lead to the side on which the other mine stands.
        float left = currency == "coin" ? 46 : 74;
        p.rim = new(296, 126);
        p.layers[0] = p.Node.Photo(w, h, radius: 14 / scale);
        p.heap = p.Node.Group("Heap").At(p.rim.X, p.rim.Y);
        p.layers[1] = p.heap.Photo(w, h).At(-p.rim.X, -p.rim.Y);
        p.layers[2] = p.Node.Photo(w, h);
        foreach (var l in p.layers) l.Part = new Rect(left / PhotoWidth, 1 - (4 + h) / PhotoHeight, w / PhotoWidth, h / PhotoHeight);
    });

    /// <summary>Where coins fly out of it, on the canvas.</summary>
    public Vector3 Rim => Node.TransformPoint(new Vector3(rim.X, -rim.Y, 0));

    /// <summary>0 to 1.</summary>
    public float Full
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            float sunk = 1 - field;
            heap.SetActive(field > 0);
            heap.At(rim.X, rim.Y + Depth * sunk);
            heap.LocalScale = Vector3.One * (1 + (FloorSize - 1) * sunk);
        }
    }

    protected override void WhenEnabled()
    {
        if (!Taken.TryGetValue(currency, out var photos)) photos = Taken[currency] = Take();
        for (int i = 0; i < layers.Length; i++) layers[i].Texture = photos[i];
    }

    private Texture?[] Take()
    {
        if (Graphics.Device is null || Resources.Instantiate("Portraits/cart_" + currency) is not { } stage) return new Texture?[3];
        var camera = stage.Find("Camera")!.Need<Camera>();
        int heapOnly = Layers.Mask("MineHeap"), frontOnly = Layers.Mask("MineFront");
        camera.LayerMask = ~heapOnly;
        var cart = Photos.Take(camera, PhotoHeight);
        camera.LayerMask = heapOnly;
        var pile = Photos.CutOut(camera, PhotoHeight);
        camera.LayerMask = frontOnly;
        var front = Photos.CutOut(camera, PhotoHeight);
        stage.DestroyNow();
        return [cart, pile, front];
    }
}
