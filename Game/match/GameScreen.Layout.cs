/*
 * Builds the node tree of the match in code and hands it to the scene as the last step. Layout
 * makes the root, the stadium, the players, the ball, the cameras and the goal, and fills the
 * fields of their components by hand. LayOutHud then adds what lies over the picture, with
 * LayOutHelp and LayOutResultScene for its parts. Globals.Wake looks many of these nodes up by
 * fixed paths and reads goal1, so names, nesting and the fields set here must agree with it.
 */
namespace DuridaRuvir;

// The scene of the match. The registry finds its objects by these names.
public sealed partial class GameScreen
{
    [Scene("Game")]
    private static void Layout(Scene scene)
    {
        var game = new Node("Game");
        var globals = game.Add<Globals>();
        game.Add<GameScreen>();
        // Without a parent the new node hangs directly below the root, where the paths in
        // Globals.Wake start.
        Node Make(string path, Node? parent = null) => Resources.Instantiate(path, parent ?? game)!;

        Make("Stadium");
        game.Add("Ground", static _ => { });
        var goal = Make("Stadium/Goal");
        // Globals.Wake switches this node off once the scene wakes.
        globals.goGoalCells = Make("Stadium/GoalCells");
        var players = game.Add("Players");
        var striker = Make("Characters/striker", players);
        var keeper = Make("Characters/keeper", players);
        var shadow = Make("BallShadow");
        var ball = Make("Ball");
        var floor = game.Add("Floor", n => n.LocalPosition = new Vector3(0, -2.5f, 0));
        // The box is 5 high and its middle lies at y = -2.5, so its top is exactly at y = 0. It
        // starts switched off.
        globals.floorCollider = floor.Add<BoxCollider>(c => (c.Size, c.Enabled) = (new Vector3(600, 5, 600), false));
        // Both rigs carry the helper, because Globals.SetGameMode switches them through it: at
        // most one is on, by the side the player takes.
        Make("Cameras/striking").Add<GameModeHelpers>();
        Make("Cameras/keeping").Add<GameModeHelpers>();
        foreach (var rig in new[] { "striking", "keeping" })
            game.Find(rig + "/CamIntro")!.Add<AnimHelperCamera>(a => a.autoPlayAll = false);
        game.Add("CameraFar").Add<Camera>(c => c.Enabled = false);
        game.Add("Light").Add<Light>(l => l.Intensity = 0);

        // Globals.Wake takes the material of the poles through goal1, so this must be set before
        // it runs. Net, poles and collider are required. The corner anchors and their stretch
        // targets may be missing: Goal then leaves that anchor where it is.
        globals.goal1 = goal.Add<Goal>(g =>
        {
            (g.goNet, g.goGoalPoles, g.collider) =
                (goal.Find("GoalNet")!, goal.Find("GoalPoles")!, goal.Find("NetCollider")!.Get<Collider>());
            (g.goCornerL, g.goCornerR, g.goCenter) = (goal.Find("CornerL"), goal.Find("CornerR"), goal.Find("Center"));
            (g.goCornerLStretch, g.goCornerRStretch, g.goCenterStretch) =
                (goal.Find("CornerLStretch"), goal.Find("CornerRStretch"), goal.Find("CenterStretch"));
        });
        // Must come before Ball, whose setup asks this node for its Rotate.
        ball.Add<Rotate>();
        ball.Add<Ball>(b =>
        {
            (b.collider, b.rigidBody, b.compRotate, b.goBallShadow) =
                (ball.Need<Collider>(), ball.Need<RigidBody>(), ball.Need<Rotate>(), shadow);
            (b.netCollider, b.netBody) = (ball.Need<ClothCollider>(), ball.Need<ClothRigidBody>());
        });
        // Globals.Wake takes the manager from the striker's node, and the keeper's from his, so
        // each has his own timing.
        striker.Add<SlowMoManager>(SlowKick);
        striker.Add<Striker>();
        keeper.Add<SlowMoManager>(SlowSave);
        keeper.Add<Keeper>(k =>
        {
            // One node for each of the 9 x 3 = 27 cells, SavedBall/0 to SavedBall/26, added in
            // order so that the place in the list equals the number in the name.
            for (int i = 0; i < GoalCells.Count; i++) k.savedBallTrans.Add(keeper.Find("SavedBall/" + i)!);
        });

        // Match and CricketSceneScript share one node: Globals.Wake asks "Behaviours" for both.
        game.Add("Behaviours", static n =>
        {
            n.Add<Match>();
            n.Add<CricketSceneScript>();
        });
        LayOutHud(game);
        // Only now is the tree complete, with all the nodes that are looked up by path.
        scene.Add(game);
    }

    /// <summary>
    /// The touch in less than three seconds, from just before it to the ball on its way: slow enough to see, never a still picture.
    /// </summary>
    private static void SlowKick(SlowMoManager m)
    {
        (m.SLOW_SPEED_INITRO, m.SLOW_SPEED, m.SLOW_SPEED_OUTRO) = (0.3f, 0.045f, 0.15f);
        (m.startDeltaTime, m.endDeltaTime) = (-0.08f, 0.02f);
    }

    /// <summary>The dive up to the touch, and no further: what comes then is quick.</summary>
    private static void SlowSave(SlowMoManager m)
    {
        (m.SLOW_SPEED_INITRO, m.SLOW_SPEED, m.SLOW_SPEED_OUTRO) = (0.3f, 0.045f, 0.3f);
        (m.startDeltaTime, m.endDeltaTime, m.exitDeltaTime) = (-0.045f, 0.002f, 0.06f);
    }

    /// <summary>What all modes share over the picture: the pause button, the word of a result scene, the skip and the fade.</summary>
    private static void LayOutHud(Node game)
    {
        var root = game.Add("UIRootHUD");
        root.Add<UICamera>(c => c.Order = CanvasOrder.Hud);

        var main = root.Add("UIPanel - 2D UI");
        main.Add<Panel>();
        // The tween must sit on the same node as the panel, the parent of "Main": Globals.Wake
        // reaches both from there.
        main.Add(new TweenAlpha { From = 0, To = 1, Duration = 0.09f, Ease = Ease.OutCubic });
        var hud = game.Add("HUD").Add<HUD>();
        // The shift by (-640, -360) puts the origin at the top left of a 1280 x 720 canvas whose
        // middle is zero. The button at x = 1192 with a width of 60 ends at 1252 and leaves 28 to
        // the right edge.
        var pause = Pale.Group(main.Add("Main").At(-640, -360).Corner(Pivot.TopRight))
            .Square("pause", nameof(HUD.OnBtnPause), 60, iconSize: 28)
            .At(1192, 24);
        (pause.Target, pause.SkipFocus) = (hud, true);
        pause.Node.Add<MakesRoom>();
        hud.btnPause = pause;
        var foot = Pale.Group(main.Add("Foot").At(-640, -360).Corner(Pivot.BottomRight));
        hud.apMysteryBoxButton = APMysteryBoxButton.Build(foot).At(1192, 632);
        LayOutHelp(pause, root);

        // Over the counts on buttons, too.
        var cover = root.Add("Fade").Add<Box>(b => (b.Width, b.Height, b.Color, b.OnTop) = (4000, 4000, Palette.Ink, true));
        game.Add("FadeEffect").Add<FadeEffect>(f => f.cover = cover);

        var scenePanel = root.Add("pnlCutScene");
        scenePanel.Add<Panel>();
        // Starting at 40 with a width of 1200, the word leaves 40 on either side of the 1280
        // canvas.
        var word = scenePanel.Add("Canvas").At(-640, -360).Word("Out", 124, width: 1200).At(40, 500);
        game.Add("CutSceneManager", n =>
        {
            n.Add<CutSceneManager>(c => c.lblCutScene = word);
            // The result scenes become children of the manager's node, so they are switched on and
            // off with it.
            LayOutResultScene(n);
        });

        var skip = root.Add("pnlTapToSkip");
        var skipPanel = skip.Add("Bottom").Add("TapToSkip");
        var all = skipPanel.Add("Panel");
        // Far larger than the canvas, so a tap anywhere reaches it. Its target is set at the end,
        // because TapToSkip does not exist yet.
        var field = all.Add("Field").Add<Button>(b =>
            (b.Width, b.Height, b.SkipFocus, b.Message) = (4000, 4000, true, nameof(TapToSkip.OnBtnTapToSkip)));
        var hint = all.Add("Canvas").At(-640, -360).Corner(Pivot.BottomLeft).Prompt("Skip").At(104, 685);
        hint.Name = "Prompt";
        // TapToSkip sits on the parent of the panel it controls, so hiding the panel's node does
        // not switch the component off.
        var tap = skipPanel.Add<TapToSkip>(t => t.pnl = all.Add<Panel>());
        field.Target = tap;
    }

    /// <summary>The question mark below the pause button comes and goes with it.</summary>
    private static void LayOutHelp(Button pause, Node root)
    {
        // As a child of the pause button it is placed relative to it: 76 down is the button's 60
        // and a gap of 16.
        var help = pause.Node.Square("help", nameof(CSHMasterButton.OnBtnToggleHelp), 60, iconSize: 28).At(0, 76).Named("btnHelp");
        help.SkipFocus = true;
        // Only the match steps back: what can be explained stays lit.
        var veil = root.Fill(4000, 4000, Palette.Ink.WithAlpha(0.72f), name: "HelpVeil").At(-2000, -2000);
        // First among the children of the HUD root, so the veil lies beneath the other panels
        // instead of dimming them.
        veil.SiblingIndex = 0;
        veil.SetActive(false);
        help.Node.Add<CSHMasterButton>(c => c.Veil = veil);
    }

    /// <summary>A failed kick: who took it, or stood in goal, takes it badly, alone.</summary>
    private static void LayOutResultScene(Node at)
    {
        foreach (var who in (ReadOnlySpan<string>)["out", "outKeeper"])
            Resources.Instantiate("Backdrops/" + who, at)!.Add<CutSceneAnimator>();
    }
}
