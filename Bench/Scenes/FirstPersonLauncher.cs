/*
 * Throws a new ball along the camera's ray through the pointer at each click that does not hit a
 * button. Layout builds the pitch, goal and camera and hands them to the launcher together with
 * its starting power. Update makes the balls and keeps them in lstAdded, which decides whose cloth
 * collider is switched off at the next throw and what the first delete button removes. The second
 * button ignores that list and searches the loaded scenes instead.
 */
namespace DuridaRuvir;

/// <summary>
/// Throws a ball from the camera at whatever is clicked: <c>--scene LauncherTest</c> stands before the goal and its real net.
/// </summary>
public sealed class FirstPersonLauncher : Component
{
    /// <summary>Template of what is thrown.</summary>
    public string Thrown { get; set; } = "Ball";
    /// <summary>Units a second.</summary>
    public float power { get; set; } = 2;
    public float ballScale { get; set; } = 0.5f;
    public Camera? cam { get; set; }
    private Node pitch = null!;
    /// <summary>
    /// May hold nodes that were destroyed elsewhere, so its readers go through OrNull.
    /// </summary>
    private readonly List<Node> lstAdded = [];

    [Scene("LauncherTest")]
    private static void Layout(Scene scene)
    {
        var pitch = scene.Add("Pitch");
        Resources.Instantiate("Stadium", pitch);
        Resources.Instantiate("Stadium/Goal", pitch);
        pitch.Add("Floor", static n => n.Add<BoxCollider>(static c => c.Size = new Vector3(600, 5, 600))).LocalPosition = new(0, -2.5f, 0);
        var camera = Shots.Add(pitch, "Camera", "net").Need<Camera>();

        var (launcher, at) = scene.Screen<FirstPersonLauncher>("LauncherTest");
        (launcher.pitch, launcher.cam, launcher.power, launcher.ballScale) = (pitch, camera, 110, 1);
        var column = at.Column(12).At(40, 40);
        column.Small("Delete thrown", "bin", nameof(OnBtnDeleteAddedBalls));
        column.Small("Delete all", "bin", nameof(OnBtnDeleteAllBalls));
        var slider = column.Slider(240, "Power");
        slider.Value = 0.5f;
        // The middle of the slider, 0.5, gives 110, the power that the launcher was set to above.
        slider.Changed = v => launcher.power = 220 * v;
        column.Add("Quality").Add<dbgQualitySettings>();
        scene.Roots[^1].WithoutWords();
    }

    protected override void Update()
    {
        if (!Input.Pressed(Key.MouseLeft) || UICamera.ButtonAt(Input.Pointer) is not null) return;
        // A camera that is unset or destroyed is replaced by the main one; without either, nothing
        // is thrown.
        if ((cam.OrNull() ?? Camera.Main) is not { } eye) return;
        var (origin, direction) = eye.RayAt(Screen.ToPixels(Input.Pointer));
        if (Resources.Instantiate(Thrown, pitch) is not { } ball) return;
        (ball.Position, ball.Rotation, ball.LocalScale) = (origin, Quaternion.Identity, new Vector3(ballScale));
        // A net feels one ball: the newest.
        foreach (var earlier in lstAdded) earlier.OrNull()?.Get<ClothCollider>()?.Enabled = false;
        // Listed before the body is looked for, so a template without a RigidBody stays where it
        // appeared but can still be deleted.
        lstAdded.Add(ball);
        if (ball.Get<RigidBody>() is not { } body) return;
        (body.Simulated, body.Velocity) = (true, Vector3.Normalize(direction) * power);
        // Either component may be missing from the template. They are switched on only after the
        // earlier balls' colliders are off, which leaves this ball as the one the net feels.
        foreach (var felt in (Component?[])[ball.Get<ClothRigidBody>(), ball.Get<ClothCollider>()]) felt?.Enabled = true;
    }

    private void OnBtnDeleteAddedBalls()
    {
        foreach (var ball in lstAdded) ball.OrNull()?.Destroy();
        lstAdded.Clear();
    }

    private void OnBtnDeleteAllBalls()
    {
        // Finds balls by their ClothRigidBody, so those that came with a scene go as well as
        // thrown ones, and inactive ones too.
        foreach (var scene in Scenes.Loaded)
            foreach (var root in scene.Roots)
                foreach (var ball in root.GetAllBelow<ClothRigidBody>(includeInactive: true)) ball.Node.Destroy();
        lstAdded.Clear();
    }
}
