/*
 * Follows a share from the button to the answer: the text sent, the notice shown, the stamp that
 * marks a share in progress, and the picture itself. Most of the screen tests put a Desk in place
 * of Platform.Share, so they decide what comes back and when. The last two tests use the desktop
 * side instead: one calls DesktopShare directly with a folder that cannot be made, the other runs
 * the game as a process and compares saved pictures with window shots.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Showing it to somebody: what is sent, and what the player hears of it.</summary>
public class ShareTests
{
    /// <summary>Answers when the test says so.</summary>
    private sealed class Desk : IShare
    {
        public readonly List<ShareRequest> Asked = [];
        /// <summary>
        /// Null stands for a share that never answers. The value is read when the request comes in,
        /// so it has to be set before Share is pressed.
        /// </summary>
        public ShareAnswer? Answer = new(true, "Pictures");

        public void Share(ShareRequest what, Action<ShareAnswer> answer)
        {
            Asked.Add(what);
            // The answer is posted rather than called, so it arrives after Share has returned and
            // the caller must cope with the time between.
            if (Answer is { } a) MainThread.Post(() => answer(a));
        }
    }

    private static Desk Arrives()
    {
        var desk = new Desk();
        Platform.Share = desk;
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        return desk;
    }

    /// <summary>
    /// The stamps run from year to second without separators. A missing one, an unreadable one and
    /// one in the future hold nothing back. Of the three recent ones the oldest no longer blocks
    /// while one two hours younger still does, so the end of the day's wait lies between them.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("yesterday", true)]
    [InlineData("20260302110000", false)]
    [InlineData("20260301130000", false)]
    [InlineData("20260301110000", true)]
    [InlineData("20270101000000", true)]
    public void Only_a_share_that_never_came_back_keeps_the_next_one_waiting_for_a_day(string since, bool goes) => Fresh.Run(() =>
    {
        var desk = Arrives();
        if (since.Length > 0) Prefs.SetText("NativeShareStartTime", since);
        UIShare.msg = "Beat 31!";
        UIShare.SetData(null, "Test");
        UIShare.LoadAndShow(null);
        // The second press comes while the first share is still in hand; only one request may
        // reach the desk.
        Fresh.Play("until ShareScreen\nwait 1\npress Share\npress Share\nwait 0.5");
        Fresh.Play(goes ? "see Copied. Paste it into a message." : "see Sharing stopped the game last time. Try again tomorrow.");
        Assert.Equal(goes ? ["Beat 31!\nCome and take a penalty."] : [], desk.Asked.Select(static a => a.Text));
        // An answered share takes its stamp away again, while a refused attempt leaves the old one
        // in place.
        Assert.Equal(!goes, Prefs.Has("NativeShareStartTime"));
    });

    [Fact]
    public void What_could_not_be_handed_over_is_said_and_can_be_tried_again() => Fresh.Run(() =>
    {
        var desk = Arrives();
        desk.Answer = new(false);
        int shared = 0;
        UIShare.SetData(null, "Test");
        UIShare.callbackOnShared = () => shared++;
        UIShare.LoadAndShow(null);
        Fresh.Play("until ShareScreen\nwait 1\npress Share\nwait 0.5\nsee The picture could not be saved or copied.");
        // The callback is for shares that worked, so a failed answer must not run it; after the
        // second try it has run once for two requests.
        Assert.Equal(0, shared);
        desk.Answer = new(true);
        Fresh.Play("wait 3\npress Share\nwait 0.5");
        Assert.Equal((1, 2), (shared, desk.Asked.Count));
        // One without an answer: the player goes, and the game ends before it comes.
        desk.Answer = null;
        Fresh.Play("wait 3\npress Share\nwait 0.5\npress Share\nwait 0.5");
        // Of the two presses only the first counts, because the share is still waiting. Its stamp
        // stays behind, which is the state the test above starts from.
        Assert.Equal(3, desk.Asked.Count);
        Assert.True(Prefs.Has("NativeShareStartTime"));
    });

    [Fact]
    public void A_record_is_celebrated_once_however_often_it_is_shown_around() => Fresh.Run(() =>
    {
        var desk = Arrives();
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.Steps(300);
        Trial.Score(12);
        NewHighScoreScreen.Celebrate("RestartGame");
        // Escape leaves the share screen without sending, so this first visit adds no request.
        Fresh.Play("until New high score\npress Share picture\nuntil ShareScreen\nwait 1\nkey Escape\nwait 1\nsee New high score\nsee 12");
        // Coming back must find the celebration finished: the game still stands and no tween plays
        // again.
        Assert.Equal(0, Time.TimeScale);
        Assert.DoesNotContain(BaseScreen.Instance<NewHighScoreScreen>()!.Node.GetAllBelow<Tween>(), static t => t is { IsPlaying: true });
        Fresh.Play("press Share picture\nuntil ShareScreen\nwait 1\npress Share\nwait 0.5\nkey Escape\nwait 1\npress Continue\nwait 2");
        // Single also proves that the visit ended by Escape sent nothing.
        Assert.StartsWith("12 in a row. Can you beat that?\n", desk.Asked.Single().Text);
        Assert.Equal((1, 1), (Time.TimeScale, BaseScreen.GetTotalActiveScreens()));
    });

    [Fact]
    public void A_picture_finds_a_folder_and_every_program_can_read_it()
    {
        var folder = Fresh.Folder();
        File.WriteAllText(Path.Combine(folder, "file"), "");
        // The first path runs through a plain file, so no folder can be made there and the share
        // has to go on to the next one.
        string closed = Path.Combine(folder, "file", "Penalty"), open = Path.Combine(folder, "Pictures");
        Fresh.Run(() =>
        {
            // Sides of different length and six different colours make a flipped row order or
            // swapped red and blue show up in the comparison below.
            var picture = new Texture(3, 2,
                [255, 0, 0, 255, 0, 255, 0, 255, 9, 8, 7, 255, 1, 2, 3, 255, 200, 100, 50, 255, 255, 255, 255, 255]);
            byte[] png = [], bmp = [];
            ShareAnswer? told = null;
            // The delegate stands for the clipboard. It keeps both encodings, and "is var _"
            // matches any value, so it reports success.
            Platform.Share = new DesktopShare([closed, open], (_, a, b) => ((png, bmp) = (a, b)) is var _);
            for (int i = 0; i < 2; i++)
            {
                told = null;
                Platform.Share.Share(new("Look", new(3, 2, (byte[])picture.Pixels.Clone()), "One"), a => told = a);
                Fresh.StepUntil(() => told is not null);
            }
            Assert.Equal((true, open), (told!.Copied, told.Folder));
            // The second share has the same name, so it must be given another file name and leave
            // the first file as it was.
            Assert.Equal(2, Directory.GetFiles(open, "One*.png").Length);
            Assert.Equal(png, File.ReadAllBytes(Path.Combine(open, "One.png")));
            foreach (var file in (byte[][])[png, bmp]) Assert.Equal(picture.Pixels, new ImageCodec().Decode(file)!.Pixels);

            told = null;
            // With no usable folder and a clipboard that refuses, nothing is left that could work.
            Platform.Share = new DesktopShare([closed], static (_, _, _) => false);
            Platform.Share.Share(new("Look", new(3, 2), "One"), a => told = a);
            Fresh.StepUntil(() => told is not null);
            Assert.False(told!.Worked);
        });
    }

    /// <summary>The middle of the window, 976 x 549 of the canvas.</summary>
    [DrawingFact]
    public void What_is_sent_is_what_stood_between_the_corners()
    {
        (int W, int H)[] sizes = [(1280, 720), (1024, 640), (900, 1200)];
        // Each window size gives two pictures but one shot, taken before the first press. Both
        // pictures have to equal it, so the notice lying over the second must not be in the
        // picture.
        var steps = "until Play\npress share\nuntil ShareScreen\n" + string.Concat(sizes.Select(static s =>
            $"size {s.W} {s.H}\nwait 1\nmove 20 700\nwait 0.5\nshot {s.W}.png\npress Share\nwait 1.5\n"
            // Once more while the notice of the first lies over it.
            + "see Copied\npress Share\nwait 6\n"));
        var run = GameProcess.Play(steps);
        Assert.True(run.ExitCode == 0, run.Errors);
        var files = Directory.GetFiles(Path.Combine(run.Folder, "data", "Pictures")).Order().ToArray();
        Assert.Equal(2 * sizes.Length, files.Length);
        for (int i = 0; i < files.Length; i++)
        {
            // Sorted by name, the files come in pairs, so files 0 and 1 belong to the first size,
            // 2 and 3 to the second.
            var (w, h) = sizes[i / 2];
            var (window, sent) = (run.Picture(w + ".png"), new ImageCodec().Decode(File.ReadAllBytes(files[i]))!);
            float scale = Math.Min(w / 1280f, h / 720f);
            // The edges are rounded one by one and the size is their difference. At 1024 x 640 the
            // scale is 0.8: left 121.6 becomes 122, right 902.4 becomes 902, so the width is 780
            // although 976 x 0.8 would round to 781.
            int left = (int)MathF.Round(w / 2f - 488 * scale), top = (int)MathF.Round(h / 2f - 332 * scale);
            Assert.Equal((int)MathF.Round(w / 2f + 488 * scale) - left, sent.Width);
            Assert.Equal((int)MathF.Round(h / 2f + 217 * scale) - top, sent.Height);
            for (int y = 0; y < sent.Height; y++)
                Assert.True(sent.Pixels.AsSpan(y * sent.Width * 4, sent.Width * 4)
                    .SequenceEqual(window.Pixels.AsSpan(((top + y) * w + left) * 4, sent.Width * 4)), $"{w} x {h}, row {y}");
        }
    }
}
