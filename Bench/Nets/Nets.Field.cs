namespace DuridaRuvir;

// The fielding side and its map, the two cameras, and practice, which leads from ball to ball.
public sealed partial class Nets
{
    private static void AddField(Node pitch)
    {
        Globals.fielding = pitch.Add("Fielding").Add<Fielding>(static f =>
        {
            f.fieldCenter = f.infieldCircle_O = new Vector2(0, 20);
            f.infieldCircle_R = 85;
            // A rope, over which a ball rolls, and no wall.
            (f.wallCircle_O, f.wallCircle_R, f.wallHieght, f.wallBounceK) = (new Vector2(0, 56), 164, 2.2f, -1);
            f.base1Loc = new Vector2(0, 2);
            (f.pitchCornerMin, f.pitchCornerMax) = (new Vector3(-3, 0, -2), new Vector3(3, 0, 42));
            f.LayOut(Globals.goHUDMain.Group("Field"));
        });
        Globals.practice = pitch.Add("Practice").Add<Practice>();
        pitch.Add("Way").Add<WayLine>(static l => l.material.Color = Color.Rgb(0xFF6B2C));
    }

    /// <summary>From the off side, from behind the far stumps, and past the keeper.</summary>
    private static void AddReplayCameras(Node pitch)
    {
        var cameras = pitch.Add("ReplayCameras");
        ReadOnlySpan<(Vector3, float)> views = [(new(13, 3, 9), 32), (new(-1.6f, 2.4f, 34), 16), (new(-2.5f, 3.4f, -9), 42)];
        foreach (var (place, angle) in views)
        {
            var eye = cameras.Add("Camera");
            eye.SetActive(false);
            eye.LocalPosition = place;
            eye.Add<Camera>(c =>
            {
                var main = Globals.gmhStriking.cam1;
                (c.FieldOfView, c.Near, c.Far, c.Sky, c.Fog) = (angle, main.Near, main.Far, main.Sky, main.Fog);
            });
        }
        Globals.replayCamManager = cameras.Add<ReplayCamManager>();
    }

    /// <summary>Everybody is there: the first ball.</summary>
    private void Open()
    {
        // Not through the switch of modes: it knows none of this.
        Globals.gameMode = GameMode.Practice;
        var (near, far) = InPlay.Match.GetCam1Cam2();
        Look(near, new Vector3(0, 8.5f, 82), new Vector3(0, 1.6f, 0), 12.5f);
        Look(far, new Vector3(0, 30, -70), new Vector3(0, 0, 70), 42);
        Globals.gmhStriking.Init();
        Globals.gmhStriking.Node.SetActive(true);
        InPlay.Match.SetCurrentCamera(near);
        InPlay.Practice.DeliveryStarted = Share;
        InPlay.Practice.Resume();
    }

    private static void Look(Camera camera, Vector3 from, Vector3 at, float angle)
    {
        camera.Node.Position = from;
        camera.Node.Rotation = Mathx.LookRotation(at - from, Vector3.UnitY);
        camera.FieldOfView = angle;
    }
}
