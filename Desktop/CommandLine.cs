namespace DuridaRuvir;

/// <summary>What the command line asks for.</summary>
internal sealed class CommandLine
{
    public string? Play { get; private set; }
    public string? Data { get; private set; }
    public string? Scene { get; private set; }
    public long? Seed { get; private set; }
    public bool Offscreen { get; private set; }
    /// <summary>A file that takes the place of <c>Deployment.json</c>.</summary>
    public string? Deployment { get; private set; }
    /// <summary>A script plays no faster than a player, so that others can do something with the window meanwhile.</summary>
    public bool Live { get; private set; }
    /// <summary>The first lessons, which a play by script otherwise leaves out.</summary>
    public bool Lessons { get; private set; }
    /// <summary>The log over the running game.</summary>
    public bool Console { get; private set; }
    /// <summary>Samples a pixel for smooth edges; without it the settings and the graphics card decide.</summary>
    public int? Samples { get; private set; }
    /// <summary>Without it the window opens as the player left it.</summary>
    public (int Width, int Height)? Size { get; private set; }
    public string? Problem { get; private set; }

    public const string Usage = """
        Penalty [--play steps.txt] [--offscreen] [--data DIR] [--seed N] [--scene NAME] [--size 1280x720] [--samples N] [--lessons]
                [--deployment FILE] [--live] [--console]
        """;

    public static CommandLine Read(string[] args)
    {
        var o = new CommandLine();
        for (int i = 0; i < args.Length && o.Problem is null; i++)
        {
            string name = args[i];
            if (name == "--offscreen") { o.Offscreen = true; continue; }
            if (name == "--live") { o.Live = true; continue; }
            if (name == "--console") { o.Console = true; continue; }
            if (name == "--lessons") { o.Lessons = true; continue; }
            if (i + 1 == args.Length) { o.Problem = $"{name}: unknown, or its value is missing"; break; }
            string value = args[++i];
            switch (name)
            {
                case "--play": o.Play = value; break;
                case "--data": o.Data = value; break;
                case "--deployment": o.Deployment = value; break;
                case "--scene": o.Scene = value; break;
                case "--seed" when Number(value, out long seed): o.Seed = seed; break;
                case "--samples" when Number(value, out long samples): o.Samples = (int)samples; break;
                case "--size" when value.Split('x') is [var w, var h] && Number(w, out long width)
                    && Number(h, out long height):
                    o.Size = ((int)width, (int)height); break;
                default: o.Problem = $"{name} {value}: not understood"; break;
            }
        }
        return o;
    }

    private static bool Number(string text, out long value) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
