namespace DuridaRuvir;

internal static class Program
{
    private static int Main(string[] args)
    {
        var options = Options.Read(args);
        if (options.Problem is { } problem)
        {
            Console.Error.WriteLine(problem);
            Console.Error.WriteLine(Options.Usage);
            return 2;
        }
        using var window = new GameWindow("Penalty", options.Size.Width, options.Size.Height, options.Offscreen);
        var atlas = new Atlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var device = new GlDevice(window.Find, atlas) { ForcedSamples = options.Samples, OnDemand = options.Offscreen };
        TextTools.Atlas = atlas;
        Graphics.Device = device;
        Images.Codec = new ImageCodec();
        World.Draw = device.Draw;
        Log.Sink = static (line, kind) => Console.Error.WriteLine($"{kind}: {line}");
        Host.Start(new HostSetup
        {
            DataFolder = options.Data ?? "", Seed = options.Seed, FirstScene = options.Scene ?? "Gallery",
            Rooms = [typeof(World).Assembly, typeof(ArtRoom).Assembly, typeof(Program).Assembly],
            SteppedFrom = options.Offscreen ? new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc) : null,
        });
        ArtRoom.Register();
        for (int i = 0; i < 10; i++) Host.Frame();
        File.WriteAllBytes("shot.png", Images.Codec.EncodePng(device.Capture()));
        Console.WriteLine($"{device.Name}: {device.DrawCalls} draw calls, {device.Triangles} triangles");
        Host.Stop();
        return 0;
    }
}
