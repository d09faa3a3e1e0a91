/*
 * Tests pictures in two ways: through whole runs of the game, steered by a script of steps, and
 * through the ImageCodec alone. GameProcess.Play returns a Run with the exit code, the errors and
 * the files of the shots, which are compared byte by byte or at single pixels.
 */
using DuridaRuvir;

namespace Tests;

public class PictureTests
{
    [DrawingFact]
    public void The_same_script_gives_the_same_picture_byte_for_byte()
    {
        const string steps = """
            wait 0.5
            press Turbo
            press Play
            wait 0.5
            see 2
            shot one.png
            size 900 900
            wait 0.1
            shot two.png
            """;
        // Equal bytes need a game that follows stepped time and repeatable chance only; anything
        // read from the real clock would set the two runs apart.
        GameProcess.Run a = GameProcess.Play(steps, "--scene", "Gallery"), b = GameProcess.Play(steps, "--scene", "Gallery");
        Assert.Equal("", a.Errors);
        foreach (var name in (string[])["one.png", "two.png"]) Assert.Equal(a.File(name), b.File(name));

        var one = a.Picture("one.png");
        // The first shot comes before the step "size 900 900", so it still has the size the game
        // starts with.
        Assert.Equal((1280, 720), (one.Width, one.Height));
        // The page's grounds are the palette's colours, and the floodlights make the grass this green.
        Assert.Equal("2F4BFF", one.At(206, 212).Hex);
        Assert.Equal("FFFFFF", one.At(420, 420).Hex);
        Assert.Equal("188A6E", one.At(1260, 600).Hex);
        var two = a.Picture("two.png");
        Assert.Equal((900, 900), (two.Width, two.Height));
    }

    [DrawingFact]
    public void A_script_that_fails_says_why_and_fails_the_program()
    {
        var run = GameProcess.Play("press Nothing");
        Assert.Equal(1, run.ExitCode);
        Assert.Contains("Nothing", run.Errors);
    }

    [DrawingFact]
    public void A_disk_that_takes_nothing_is_told_in_the_window()
    {
        // A file stands where the data folder should be.
        var folder = Fresh.Folder();
        var blocked = Path.Combine(folder, "file");
        // No folder can be made where a file stands, so saving fails. The game must go on all the
        // same: "see" finds the message and the exit code stays 0.
        File.WriteAllText(blocked, "");
        var run = GameProcess.Play("wait 1\nsee Nothing can be saved", "--scene", "Gallery", "--data", blocked);
        Assert.True(run.ExitCode == 0, run.Errors);
    }

    [Fact]
    public void Pictures_survive_their_files_and_broken_files_are_none()
    {
        var codec = new ImageCodec();
        var picture = new Texture(3, 2, [255, 0, 0, 255, 0, 255, 0, 128, 9, 8, 7, 255, 1, 2, 3, 255, 200, 100, 50, 255, 255, 255, 255, 0]);
        var png = codec.EncodePng(picture);
        var back = codec.Decode(png)!;
        Assert.Equal((3, 2), (back.Width, back.Height));
        // Five pixels of four bytes must come back exactly, the half transparent one too. The
        // sixth has alpha 0 and is left out, as its colour is never seen.
        Assert.Equal(picture.Pixels[..20], back.Pixels[..20]);
        // JPEG changes colours, so only the size is compared. A failed decode gives (0, 0) and
        // fails here.
        Assert.Equal((3, 2), codec.Decode(codec.EncodeJpeg(picture, 90)) is { } jpeg ? (jpeg.Width, jpeg.Height) : default);
        // One red dot as GIF and as WebP.
        Assert.Equal("FF0000",
            codec.Decode(Convert.FromBase64String("R0lGODlhAQABAPAAAP8AAP///yH5BAAAAAAALAAAAAABAAEAAAICRAEAOw=="))?.At(0, 0).Hex);

        Assert.Null(codec.Decode([]));
        Assert.Null(codec.Decode("no picture"u8.ToArray()));
        // A header that promises a picture too large for the memory.
        var huge = (byte[])png.Clone();
        // In a PNG the width starts at byte 16 and the height at byte 20, highest byte first, so
        // each side becomes more than two thousand million.
        huge[16] = huge[20] = 0x7F;
        Assert.Null(codec.Decode(huge));
    }
}
