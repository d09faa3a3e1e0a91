/*
 * Plays small scripts against menus built in code and checks what comes back: null when the script
 * went through, otherwise a text that tells which step failed and why. A script goes in whole
 * through `PlayScript.Run` or `Fresh.Play`, except where pictures are tested: there the test loads
 * it and takes turns between `Step` and `Host.Frame`. The layout below serves the tests that load
 * it by name; the others build their canvases with `UIFixture`, whose static click list records
 * which buttons were hit. The expected numbers rest on sixty frames to the second.
 */
using DuridaRuvir;

namespace Tests;

public class PlayScriptTests
{
    /// <summary>
    /// Holds one case of each kind the steps must tell apart: a title whose colour marks and line
    /// break must not show in the text a player reads, a label at alpha 0 that `see` must not find,
    /// and a button that is there but takes no press.
    /// </summary>
    [Scene("PlayScriptMenu")]
    private static void Layout(Scene scene) => scene.Add("Menu", n =>
    {
        n.Add<UICamera>();
        n.Add("Title", t => t.Add<Label>(l => l.Text = "Pick a [ff0000]corner[-]\nnow"));
        n.Add("Faded", t => t.Add<Label>(l => (l.Text, l.Alpha) = ("Nobody reads this", 0)));
        n.Add("Off", b => b.Add<Button>(x => x.Interactable = false)).LocalPosition = new Vector3(100, 50, 0);
    });

    [Fact]
    public void It_waits_repeats_and_sees_what_a_player_sees() => Fresh.Run(() =>
    {
        var told = new List<string>();
        // The waits give 30 frames and then 3 * 2 * 6 = 36. The body of `repeat 0` would fail if
        // it ran even once. With the focus off, `wait 60` adds a minute to the clock and not one
        // frame, so frame count and real time part ways below.
        Assert.Null(PlayScript.Run("""
            wait 0.5          # half a second of frames
            repeat 3
              repeat 2
                wait 0.1
              end
            end
            repeat 0
              see what is not there
            end
            focus off
            wait 60           # time goes on, frames do not
            focus on
            """));
        Assert.Equal(30 + 6 * 6, Time.FrameCount);
        Assert.Equal(0.5 + 0.6 + 60, Time.RealTime, 0.001);

        Scenes.LoadAsync("PlayScriptMenu");
        Assert.Null(PlayScript.Run("until PlayScriptMenu\nsee pick a corner now\nlist", told.Add));
        // Places are counted from the top left corner: Off sits 100 right of the middle and 50
        // above it, so 640 + 100 = 740 and 360 - 50 = 310. The label at alpha 0 is not listed.
        Assert.Equal("""
            screens: PlayScriptMenu, Menu
            text      640  360  "Pick a corner now"
            button    740  310  Off (off)
            """, told.Single());
    });

    [Theory]
    [InlineData("see Nobody reads this", "not to be seen")]
    [InlineData("press Off", "off")]
    [InlineData("press Play", "no such button")]
    [InlineData("until GameScreen", "not there after 30 s")]
    [InlineData("wait 1\njump", "line 2, 'jump': is no step")]
    [InlineData("wait soon", "is no step")]
    [InlineData("repeat 2\nwait 1", "'end' is missing")]
    [InlineData("end", "is no step")]
    [InlineData("key Nothing", "is no step")]
    [InlineData("film 2", "is no step")]
    public void A_step_that_fails_says_what_was_there(string steps, string expected) => Fresh.Run(() =>
    {
        Scenes.Load("PlayScriptMenu");
        var failure = PlayScript.Run(steps);
        Assert.Contains(expected, failure);
        // Mistakes in the script itself, an unreadable step or a missing `end`, are exempt; a step
        // that failed on the screen must also quote what was visible, here the title.
        if (!failure!.Contains("is no step") && !failure.Contains("missing")) Assert.Contains("Pick a corner now", failure);
    });

    [Fact]
    public void It_plays_with_mouse_keys_and_pad() => Fresh.Run(() =>
    {
        var told = new List<string>();
        var menu = UIFixture.Canvas("Menu");
        UIFixture.Button(menu, "Play", -100, 0);
        // `press shoot-out` has to find this button by its caption, without the colour marks and
        // whatever the case. The click is still logged under the node's name.
        UIFixture.Button(menu, "Unnamed", 100, 0).Node.Add("Caption").Add<Label>(static l => l.Text = "Shoot-[00ff00]out[-]");
        var field = menu.Add("Name", static n => n.LocalPosition = new System.Numerics.Vector3(0, -100, 0));
        field.Add<Box>(static b => (b.Width, b.Height) = (200, 40));
        var name = field.Add<TextField>();
        menu.Add("Keys").Add<Keys>(k => k.Told = told);
        // `tap 540 360` hits Play, which lies 100 left of the middle at 640, and so adds the last
        // entry to the clicks.
        Fresh.Play("""
            press Play
            press Play
            press shoot-out
            tap 540 360
            press Name
            type Ada
            key Enter
            key Escape
            pad X
            wait 0.3
            drag 10 10 1270 710
            """);
        Assert.Equal(["Play", "Play", "Unnamed", "Play"], UIFixture.Clicks);
        Assert.Equal("Ada", name.Text);
        // The script counts y downward but the pointer's y grows upward, so going from 10 to 710
        // reads as -700. The presses on buttons leave no "dragged" entry.
        Assert.Equal(["Escape", "PadX", "dragged 1260 -700"], told);
    });

    private sealed class Keys : Component
    {
        public List<string> Told = [];
        private System.Numerics.Vector2 from;
        protected override void Update()
        {
            if (Input.Released(Key.Escape)) Told.Add("Escape");
            if (Input.Released(Key.PadX)) Told.Add("PadX");
            // Stands before the check for the release, so a press and release within one frame
            // would measure from their own start and not from an older one.
            if (Input.Pressed(Key.MouseLeft)) from = Input.Pointer;
            if (Input.Released(Key.MouseLeft))
                Told.Add(FormattableString.Invariant($"dragged {Input.Pointer.X - from.X:0} {Input.Pointer.Y - from.Y:0}"));
        }
    }

    [Fact]
    public void A_press_that_does_not_reach_its_button_fails() => Fresh.Run(() =>
    {
        UIFixture.Button(UIFixture.Canvas("Menu"), "Play", 0, 0);
        var over = UIFixture.Canvas("Notice", order: 1);
        UIFixture.Button(over, "Ok", 0, 0);
        // Order 1 puts Notice above Menu, and both buttons lie in the middle. The message names
        // what is in the way: first Ok, then the canvas root once its camera is disabled. The
        // press gets through when the whole node is inactive.
        Assert.Contains("'/Notice/Ok' lies over it", PlayScript.Run("press Play"));
        over.Need<UICamera>().Enabled = false;
        Assert.Contains("'/Notice' lies over it", PlayScript.Run("press Play"));
        over.SetActive(false);
        Assert.Null(PlayScript.Run("press Play"));
    });

    /// <summary>A picture tells its frame, and whether that was over already when it was taken.</summary>
    private sealed class Clapper : Component, IGraphicsDevice, IImageCodec
    {
        /// <summary>
        /// True from the end of a frame until the next `Update`, so a picture taken in between
        /// would carry a 1.
        /// </summary>
        private bool over;
        protected override void Wake() => Run(corEnd());
        protected override void Update() => over = false;

        private async Routine corEnd()
        {
            while (true)
            {
                await Wait.EndOfFrame;
                over = true;
            }
        }

        public int DrawCalls => 0;
        public int Triangles => 0;
        public Texture Render(Camera camera, int width, int height) => new(width, height);
        /// <summary>
        /// The pixels serve as a record: the first byte is the frame number, which fits up to 255,
        /// and the second is the flag. Both encoders keep just these two bytes, so the test can
        /// read them back from the file.
        /// </summary>
        public Texture Capture(Rect? region = null, bool anew = false) =>
            new(2, 1, [(byte)Time.FrameCount, (byte)(over ? 1 : 0), 0, 255, 0, 0, 0, 255]);
        public Texture? Decode(byte[] file) => null;
        public byte[] EncodePng(Texture texture) => texture.Pixels[..2];
        public byte[] EncodeJpeg(Texture texture, int quality) => texture.Pixels[..2];
    }

    [Fact]
    public void Pictures_and_films_show_the_frames_that_the_window_shows() => Fresh.Run(() =>
    {
        var clapper = UIFixture.Canvas("Menu").Add<Clapper>();
        (Graphics.Device, Images.Codec) = (clapper, clapper);
        World.Draw = static () => { };
        var folder = Fresh.Folder();
        var script = PlayScript.Load("""
            wait 0.05          # 3 frames
            shot still.png
            film 2 kick/a
            wait 0.1
            film 0
            wait 0.1
            shot kick/last.png
            """);
        (script.ShotFolder, script.Print) = (folder, static _ => { });
        for (script.Step(); !script.Done; script.Step()) Host.Frame();
        Assert.Null(script.Failure);
        // The wait fills frames 1 to 3 and the shot takes frame 4. Filming every second frame
        // during the next six gives 5, 7 and 9; another six pass as 11 to 16, and the last shot
        // takes 17. The zeros show that no picture came after the end of its frame. Sorting goes
        // by the full path, so what lies in kick comes before still.png.
        Assert.Equal(["a-0001.jpg 5 0", "a-0002.jpg 7 0", "a-0003.jpg 9 0", "last.png 17 0", "still.png 4 0"],
            Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
                .Select(static f => $"{Path.GetFileName(f)} {File.ReadAllBytes(f)[0]} {File.ReadAllBytes(f)[1]}"));
    });
}
