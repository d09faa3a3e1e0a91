/*
 * Turns the embedded text of movements into clips and answers Resources with them by path. The
 * whole text is read in one go, on the first use of the lazy table, be it MakeAhead or a load;
 * whoever comes while another thread reads waits for the same result. Read gathers rows under a
 * head and hands them to Make, then derives the mirrored and shared clips from those already made.
 * A failure while reading is kept and thrown again at each later use.
 */
namespace DuridaRuvir;

/// <summary>All movements of the two players, by the path "Animations/keeper@save_00". Read once, on a worker.</summary>
internal static class ClipArt
{
    private const float Rate = 30;
    private static readonly Lazy<Dictionary<string, Clip>> All = new(Read);

    public static IReadOnlyCollection<string> Paths => All.Value.Keys;

    public static void MakeAhead() => _ = All.Value;

    public static void Register() => Resources.Provide(static path => All.Value.GetValueOrDefault(path));

    /// <summary>
    /// Rows belong to the "clip" line above them. A line that begins with a digit or a point is a
    /// row, so its frame cannot be negative; a "#" line is skipped without ending the clip, while a
    /// blank line ends it.
    /// </summary>
    private static Dictionary<string, Clip> Read()
    {
        using var file = typeof(ClipArt).Assembly.GetManifestResourceStream("Movements.txt")!;
        using var lines = new StreamReader(file);
        var clips = new Dictionary<string, Clip>();
        var mirrored = new List<string[]>();
        string[]? head = null;
        var rows = new List<float[]>();
        while (true)
        {
            string? line = lines.ReadLine();
            if (line is { Length: > 0 } && (char.IsDigit(line[0]) || line[0] is '.'))
            {
                rows.Add(Row(line));
                continue;
            }
            if (line is { Length: > 0 } && line[0] == '#') continue;
            if (head is not null)
            {
                // Make copies what it needs out of the rows, so they can be cleared for the next
                // clip.
                foreach (var who in head[1] == "any" ? ["keeper", "striker"] : new[] { head[1] })
                    clips[Path(who, head[2])] = Make(head[2], int.Parse(head[3], CultureInfo.InvariantCulture), head.AsSpan(4), rows);
                rows.Clear();
                head = null;
            }
            if (line is null) break;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (words[0] == "clip") head = words;
            else mirrored.Add(words);
        }
        // Done after all clips are in, so a source may stand later in the text, but a derived
        // source must come before its user. "same" takes the other player's clip of that name, the
        // very same object; other words mirror the player's own clip. A source that is missing
        // throws.
        foreach (var w in mirrored)
            clips[Path(w[1], w[2])] = w[0] == "same" ? clips[Path(w[3], w[2])] : Mirror(clips[Path(w[1], w[3])], w[2]);
        return clips;
    }

    private static string Path(string who, string name) => $"Animations/{who}@{name}";

    /// <summary>
    /// Frame, hips x, y, z in metres, then three angles for each joint. Numbers are parted by
    /// single spaces, as an empty piece does not parse; missing ones at the end stay 0.
    /// </summary>
    private static float[] Row(string line)
    {
        var row = new float[4 + 3 * Joint.Count];
        int i = 0;
        foreach (var part in line.AsSpan().Split(' ')) row[i++] = float.Parse(line.AsSpan()[part], CultureInfo.InvariantCulture);
        return row;
    }

    private static Clip Make(string name, int frames, ReadOnlySpan<string> marks, List<float[]> rows)
    {
        var joints = new Quaternion[rows.Count][];
        for (int k = 0; k < joints.Length; k++)
        {
            joints[k] = new Quaternion[Joint.Count];
            for (int j = 0; j < Joint.Count; j++)
            {
                int at = 4 + 3 * j;
                var q = Metres.Turn(new Vector3(rows[k][at], rows[k][at + 1], rows[k][at + 2]), Joint.Table[j].Order);
                // q and -q are the same turn; the sign nearer to the key before keeps the blend
                // between them on the short way.
                joints[k][j] = k > 0 && Quaternion.Dot(q, joints[k - 1][j]) < 0 ? -q : q;
            }
        }
        return new Clip
        {
            Name = name, Length = frames / Rate, Loop = marks.Contains("loop"), Here = marks.Contains("here"), Joints = joints,
            Times = [.. rows.Select(static r => r[0] / Rate)],
            Hips = [.. rows.Select(static r => Metres.ToUnits(r[1], r[2], r[3]))],
        };
    }

    private static Clip Mirror(Clip of, string name) => new()
    {
        Name = name, Length = of.Length, Loop = of.Loop, Here = of.Here, Times = of.Times,
        Hips = [.. of.Hips.Select(static p => new Vector3(-p.X, p.Y, p.Z))],
        Joints = [.. of.Joints.Select(static pose =>
        {
            var other = new Quaternion[pose.Length];
            for (int j = 0; j < pose.Length; j++) other[Joint.Opposite(j)] = Metres.Turn(pose[j]);
            return other;
        })],
    };
}
