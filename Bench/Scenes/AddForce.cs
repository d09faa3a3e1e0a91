/*
 * Sets up four balls on a pitch and a screen whose buttons push the first of them or put them
 * back. Layout fills rbRestList and picks rb before the component's first frame; FirstFrame then
 * records the poses that OnReset returns to. The force lives in one property that Take changes one
 * axis at a time from three text fields, and OnImpulse reads it when clicked.
 */
namespace DuridaRuvir;

/// <summary>
/// Pushes a ball that lies among others, as slowly as one likes: <c>--scene ForceTest</c>.
/// </summary>
public sealed class AddForce : Component
{
    private readonly record struct RigidbodyResetData(Vector3 pos, Quaternion rot);

    public Vector3 force { get; set; }
    public List<RigidBody> rbRestList { get; } = [];
    /// <summary>
    /// Runs parallel to rbRestList: entry i is the pose of body i. A body added or moved within
    /// that list after the first frame would break the pairing that OnReset relies on.
    /// </summary>
    private readonly List<RigidbodyResetData> rbRestData = [];
    private RigidBody rb = null!;
    private readonly TextField[] fields = new TextField[3];

    [Scene("ForceTest")]
    private static void Layout(Scene scene)
    {
        var pitch = scene.Add("Pitch");
        Resources.Instantiate("Stadium", pitch);
        pitch.Add("Floor", static n => n.Add<BoxCollider>(static c => c.Size = new Vector3(600, 5, 600))).LocalPosition = new(0, -2.5f, 0);
        Shots.Add(pitch, "Camera", "photo");

        var (panel, at) = scene.Screen<AddForce>("ForceTest");
        for (int i = 0; i < 4; i++)
        {
            var ball = Resources.Instantiate("Ball", pitch)!;
            // Puts the balls half a metre apart, at x = -0.75, -0.25, 0.25 and 0.75 metres.
            ball.Position = Metres.ToWorld(0.5f * i - 0.75f, 0.11f, 12.4f);
            // Otherwise the balls would roll through each other.
            ball.Need<SphereCollider>().Enabled = true;
            panel.rbRestList.Add(ball.Need<RigidBody>());
        }
        (panel.rb, panel.force) = (panel.rbRestList[0], new Vector3(-9, 2, 0));
        var row = at.Row(12).At(40, 40);
        row.Small("Impulse", "kick", nameof(OnImpulse));
        row.Small("Reset", "undo", nameof(OnReset));
        var slider = at.Slider(240, "Time").At(40, 104);
        slider.Value = 1;
        // The floor of 0.001 keeps time from stopping altogether at the low end of the slider. The
        // value 1 is set before the handler is attached, so it does not pass through here.
        slider.Changed = static v => Time.TimeScale = Math.Max(0.001f, v);
        for (int i = 0; i < 3; i++)
        {
            // The handler below outlives the loop and would share its variable, which ends at 3;
            // this copy keeps the axis.
            int axis = i;
            var field = panel.fields[i] = at.Field("XYZ"[i..(i + 1)], 120).At(1120, 40 + 60 * i).Named("force " + "xyz"[i]);
            field.Text = panel.force[i].ToString("0.0", CultureInfo.InvariantCulture);
            field.Submitted = text => panel.Take(axis, text);
        }
        at.Add("Quality").At(880, 640).Add<dbgQualitySettings>();
        scene.Roots[^1].WithoutWords();
    }

    protected override void FirstFrame()
    {
        Time.TargetFrameRate = 9999;
        foreach (var body in rbRestList) rbRestData.Add(new(body.Node.Position, body.Node.Rotation));
    }

    private void Take(int axis, string text)
    {
        var changed = force;
        // Text that is no number counts as 0. The field is rewritten with one decimal while the
        // force keeps the full value: 1.26 is stored and shown as 1.3.
        changed[axis] = Util.TryParseFloat(text, out float v) ? v : 0;
        force = changed;
        fields[axis].Text = changed[axis].ToString("0.0", CultureInfo.InvariantCulture);
    }

    private void OnImpulse()
    {
        // The others are simulated too, so that they can be struck and roll away. The push changes
        // the velocity at once, whatever the frame time, and repeated clicks add up: at a mass of
        // 0.5 a force of (-9, 2, 0) adds (-18, 4, 0).
        foreach (var body in rbRestList) body.Simulated = true;
        rb.Velocity += force / rb.Mass;
    }

    private void OnReset()
    {
        for (int i = 0; i < rbRestList.Count; i++)
        {
            var body = rbRestList[i];
            (body.Node.Position, body.Node.Rotation) = (rbRestData[i].pos, rbRestData[i].rot);
            (body.Simulated, body.Velocity, body.AngularVelocity) = (false, Vector3.Zero, Vector3.Zero);
        }
    }
}
