namespace DuridaRuvir;

/// <summary>
/// Plugs everything that is seen and heard into <see cref="Resources"/>.
/// <para>Templates of the match; each stands at its place in the world, so put it under a node that stands at 0:</para>
/// <code>
/// Stadium                pitch, stands, crowd, lamps and all light. Broadcast("Cheer") makes the player's side jump, as a goal does,
///                        Broadcast("Groan") the guests, Broadcast("LightLamps", 0.5f) lights half of the lamps (a loading bar)
/// Stadium/Goal           "goal1" with "GoalNet", "GoalPoles", "NetCollider", anchors; solver and updater of the cloth on itself
/// Stadium/GoalCells      the veil with 27 cells; its mesh spans the goal's mouth. Show it while a player aims.
/// Ball, BallShadow       "d_Ball" with its colliders and bodies switched off
/// Characters/striker, Characters/keeper
///                        Animation, bones from "Bip01", colliders; materials of "Upper" (colours 1 to 3) and "Lower" (4 to 6);
///                        "SlowMoCams/Cam_..." whose nodes are off; the keeper has "SavedBall/0" to "SavedBall/26".
///                        Message: ShowNation(country code). Faces follow the clips, boots and gloves the camera set that is on
/// Characters/batsman     "Man" with the joints and "d_Bat" in his hand, "d_Helmet", "BatMotion" with the bat that a ball meets
/// Characters/bowler      Animation, bones from "Bip01", and "Palm", in which a ball lies
/// Stadium/Cricket        strip, lines and rope on the same grass, "Stumps1" and "Stumps2"
/// Cameras/striking, Cameras/keeping
///                        "CameraMain" and "CamIntro"
/// Backdrops/NAME         who stands behind a screen, with a camera: menu, mode, save, splash, cheer, out, tired, photo, versus,
///                        champion, coach and coachBusy (the other three: coach2 to coachBusy4), toss, landed, cup, undo,
///                        box and boxOpen (Send("Open") and more: see GiftBox),
///                        mineCoin, mineDiamond, net (Send("ShowGoals", new[] { 18, 9, 25 }), or "ShowSaves": a ball for each)
/// </code>
/// Clips come by path: <c>Resources.Load&lt;Clip&gt;("Animations/keeper@save_00")</c>; both players also have still poses ("pose_foot"
/// ...). The scene's main light, which slow motion switches off, is none of the stadium's: an empty Light will do.
/// </summary>
public static class ArtRoom
{
    [Startup(-100)]
    public static void Register()
    {
        IconArt.Register();
        SoundArt.Register();
        ClipArt.Register();
        Strokes.Register();
        BowlingRun.Register();
        StadiumArt.Register();
    }

    /// <summary>In the order in which the first picture asks for it.</summary>
    [Ahead]
    private static void MakeAhead()
    {
        StadiumArt.MakeAhead();
        Billboard.MakeAhead();
        GoalArt.MakeAhead();
        Backdrop.MakeAhead();
        ClipArt.MakeAhead();
        BallArt.MakeAhead();
        StadiumArt.MakeSmallerAhead();
    }

    [Ahead(Later = true)]
    private static void MakeLater()
    {
        SoundArt.MakeAhead();
        FigureArt.MakeAhead();
    }
}
