/*
 * Measures sharing by clicking the real share button again and again and running frames by hand
 * until the share callback reports a picture. Run opens the share screen once, then collects three
 * lists of times over the clicks: the whole wait, the longest frame and the second longest. Memory
 * is printed along the way, and the middle and longest of each list at the end.
 */
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>How long a player waits for a picture that he shares, and what the frames and the memory say to it.</summary>
internal static class ShareBench
{
    [Bench("shares", "20 pictures shared in a window of 1280 x 720: from the click until it can be pasted, the frames meanwhile, and the "
        + "memory; 'shares 1000', 'shares 20 3840 2160'")]
    private static int Run(string[] args)
    {
        // The arguments are the number of pictures, then the width and height of the window, with
        // 20, 1280 and 720 for those left out.
        int count = KickBench.Number(args, 0, 20);
        KickBench.Start(1);
        using var window = SavingFrames.Draw(KickBench.Number(args, 1, 1280), KickBench.Number(args, 2, 720));
        // Real displays do not wait for the pictures either.
        Scenes.WaitForWorkers = false;
        Images.Codec = new ImageCodec();
        // Set by the share callback once both the PNG and the BMP have content, and cleared before
        // each click; the frame loop below waits for it.
        bool shared = false;
        var folder = Path.Combine(Platform.DataFolder, "Pictures");
        Platform.Share = new DesktopShare([folder], (_, png, bmp) => shared = png.Length > 0 && bmp.Length > 0);
        UIShare.SetData(null, "Bench");
        UIShare.LoadAndShow(null);
        while (!UIShare.IsActive() || BaseScreen.IsAnyScreenTweening()) Host.Frame();
        // Exactly one button of the screen must have the first focus, otherwise Single throws.
        var share = UIShare.instance!.Node.GetAllBelow<Button>().Single(static b => b.FirstFocus);

        List<double> waits = [], read = [], others = [];
        for (int i = 1; i <= count; i++)
        {
            shared = false;
            share.Click();
            long click = Stopwatch.GetTimestamp();
            var frames = new List<double>();
            while (!shared)
            {
                long start = Stopwatch.GetTimestamp();
                Host.Frame();
                frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                // Fills each frame up to about 16 ms, as a display would: one of 5 ms is followed
                // by a sleep of 11, one of 20 by none.
                Thread.Sleep(Math.Max(0, 16 - (int)frames[^1]));
                if (Stopwatch.GetElapsedTime(click).TotalSeconds < 20) continue;
                Console.WriteLine("Nothing was shared");
                return 1;
            }
            waits.Add(Stopwatch.GetElapsedTime(click).TotalMilliseconds);
            frames.Sort();
            // After sorting, the longest frame is taken for the one that reads the picture back,
            // and the next longest stands for the rest. A wait of a single frame has no others and
            // counts as 0.
            read.Add(frames[^1]);
            others.Add(frames.Count > 1 ? frames[^2] : 0);
            foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
            // One click is one picture.
            for (int f = 0; f < 70; f++) Host.Frame();
            // Reports after the first, the last and about every fifth part: with 20 pictures after
            // 1, 4, 8, 12, 16 and 20.
            if (i != 1 && i != count && i % Math.Max(1, count / 5) != 0) continue;
            // Collects garbage first, so that growth from line to line is memory still held.
            long heap = GC.GetTotalMemory(true);
            Console.WriteLine($"after {i,5}: {heap / 1e6,6:0.0} MB on the heap, {Environment.WorkingSet / 1e6,6:0} MB altogether");
        }
        foreach (var (what, ms) in new[]
        {
            ("until it can be pasted", waits), ("the frame that is read", read), ("longest of the others", others),
        })
        {
            ms.Sort();
            Console.WriteLine($"{what,-24} middle {ms[ms.Count / 2],6:0} ms, longest {ms[^1],6:0} ms");
        }
        return 0;
    }
}
