namespace DuridaRuvir;

/// <summary>
/// Plays the game from a text, a step a line, as a player would with mouse, keys and pad. Call <see cref="Step"/> before each frame until
/// <see cref="Done"/>; a step that fails ends the script and says in <see cref="Failure"/> what was there instead.
/// <code>
/// wait 3            seconds of the game's clock
/// until GameScreen  a screen, a text or a button is there; fails after 30 s
/// see Stop on       fails unless that text is visible
/// press Play        clicks the button of that name or text; fails when it is off or covered
/// tap 640 360       a place on the 1280 x 720 canvas, counted from the upper left
/// drag 640 500 700 200
/// hold 640 500 700 200   a drag that does not let go
/// move 640 360      of the pointer alone
/// key Escape        a name of Key; "pad A" for the pad's
/// type TEXT
/// repeat 10         up to "end"
/// size 1024 640     of the window in pixels
/// focus off         the window is minimised; "focus on" brings it back
/// shot menu.png     the frame that comes, as the window shows it; fails when the picture is blank
/// film 2 NAME       from now on every second frame, as NAME-0001.jpg and so on, until "film 0"
/// list              prints the open screens, visible texts and buttons with their places
/// </code>
/// "#" before a blank begins a comment.
/// </summary>
public sealed partial class PlayScript
{
    private readonly record struct Line(int Number, string Verb, string Rest);

    private readonly List<Line> _lines = [];
    private readonly IEnumerator<int> _play;

    /// <summary>Where shots go; their names are relative to it.</summary>
    public string ShotFolder { get; set; } = "";
    /// <summary>Gets what "list" and "shot" tell.</summary>
    public Action<string> Print { get; set; } = Console.WriteLine;

    public bool Done { get; private set; }
    /// <summary>The script has taken the window off the screen itself.</summary>
    public bool IsAway { get; private set; }
    public bool Failed => Failure is not null;
    /// <summary>The step that failed and what was there instead.</summary>
    public string? Failure { get; private set; }

    private PlayScript() => _play = Play();

    /// <summary>Reads the steps. One that cannot be read fails the script before anything is played.</summary>
    public static PlayScript Load(string text)
    {
        var script = new PlayScript();
        int number = 0, open = 0;
        foreach (var written in text.Split('\n'))
        {
            number++;
            var s = written.TrimEnd();
            for (int i = 0; i < s.Length; i++)
                if (s[i] == '#' && (i == 0 || s[i - 1] is ' ' or '\t') && (i + 1 == s.Length || s[i + 1] == ' ')) { s = s[..i]; break; }
            s = s.Trim();
            if (s.Length == 0) continue;
            int blank = s.IndexOfAny([' ', '\t']);
            var line = blank < 0 ? new Line(number, s, "") : new Line(number, s[..blank], s[blank..].Trim());
            script._lines.Add(line);
            if (line.Verb == "repeat") open++;
            if (!IsSound(line) || line.Verb == "end" && --open < 0)
            {
                script.Fail(line, "is no step");
                return script;
            }
        }
        if (open > 0) script.Fail(script._lines[^1], "'end' is missing after it");
        return script;
    }

    /// <summary>Plays a script to its end on the frames of <see cref="Host"/>. Gives what failed, or null.</summary>
    public static string? Run(string text, Action<string>? print = null)
    {
        var script = Load(text);
        if (print is not null) script.Print = print;
        for (script.Step(); !script.Done; script.Step()) Host.Frame();
        return script.Failure;
    }

    /// <summary>Does what is due before the next frame.</summary>
    public void Step()
    {
        if (!Done && !_play.MoveNext()) Done = true;
    }

    private static bool IsSound(in Line line) => line.Verb switch
    {
        "wait" => Numbers(line.Rest) is [>= 0],
        "tap" or "move" or "size" => Numbers(line.Rest) is [_, _],
        "drag" or "hold" => Numbers(line.Rest) is [_, _, _, _],
        "repeat" => Numbers(line.Rest) is [>= 0],
        "key" => Enum.TryParse<Key>(line.Rest, out var k) && k < Key.PadA,
        "pad" => Enum.TryParse<Key>("Pad" + line.Rest, out _),
        "focus" => line.Rest is "on" or "off",
        "film" => line.Rest == "0" || FilmOf(line).Every > 0,
        "press" or "until" or "see" or "type" or "shot" => line.Rest.Length > 0,
        "list" or "end" => line.Rest.Length == 0,
        _ => false,
    };

    private static float[]? Numbers(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    private void Fail(in Line line, string why)
    {
        Failure ??= $"line {line.Number}, '{line.Verb}{(line.Rest.Length > 0 ? " " : "")}{line.Rest}': {why}";
        Done = true;
    }

    // ---- playing: every "yield return" is a frame

    private IEnumerator<int> Play()
    {
        var loops = new Stack<(int Start, int Left)>();
        for (int at = 0; at < _lines.Count && !Failed; at++)
        {
            var line = _lines[at];
            if (line.Verb == "repeat")
            {
                loops.Push((at, (int)Numbers(line.Rest)![0]));
                if (loops.Peek().Left == 0) at = EndOf(at) - 1;
            }
            else if (line.Verb == "end")
            {
                var (start, left) = loops.Pop();
                if (left <= 1) continue;
                loops.Push((start, left - 1));
                at = start;
            }
            else
            {
                for (var step = Play(line); step.MoveNext();) yield return 0;
            }
        }
    }

    private int EndOf(int repeat)
    {
        for (int i = repeat + 1, open = 1; ; i++)
        {
            if (_lines[i].Verb == "repeat") open++;
            if (_lines[i].Verb == "end" && --open == 0) return i;
        }
    }

    private IEnumerator<int> Play(Line line) => line.Verb switch
    {
        "wait" => WaitFor(Numbers(line.Rest)![0]),
        "until" => WaitUntil(line),
        "press" => Press(line),
        "tap" => Drag(Numbers(line.Rest)!, frames: 0),
        "drag" => Drag(Numbers(line.Rest)!, frames: 12),
        "hold" => Drag(Numbers(line.Rest)!, frames: 12, letGo: false),
        "key" => Strike(Enum.Parse<Key>(line.Rest)),
        "pad" => Strike(Enum.Parse<Key>("Pad" + line.Rest)),
        "shot" => Shoot(line),
        _ => AtOnce(line),
    };

    private static IEnumerator<int> WaitFor(double seconds)
    {
        for (double end = Time.RealTime + seconds - 1e-6; Time.RealTime < end;) yield return 0;
    }

    private IEnumerator<int> WaitUntil(Line line)
    {
        for (double end = Time.RealTime + 30; !IsThere(line.Rest);)
        {
            if (Time.RealTime >= end)
            {
                Fail(line, "not there after 30 s\n" + Describe());
                yield break;
            }
            yield return 0;
        }
    }

    private IEnumerator<int> AtOnce(Line line)
    {
        switch (line.Verb)
        {
            case "see":
                if (!SeesText(line.Rest)) Fail(line, "not to be seen\n" + Describe());
                break;
            case "type":
                Input.Push(new InputEvent(InputKind.Text, Key.None, _pointer, Time.RealTime, Text: line.Rest));
                yield return 0;
                break;
            case "move":
                Mouse(InputKind.Move, Pixels(Numbers(line.Rest)!));
                yield return 0;
                break;
            case "size":
                var size = Numbers(line.Rest)!;
                Platform.ResizeWindow((int)size[0], (int)size[1]);
                yield return 0;
                break;
            case "focus":
                IsAway = line.Rest == "off";
                Platform.ShowWindow(!IsAway);
                break;
            case "list":
                Print(Describe());
                break;
            case "film":
                Film(line);
                break;
        }
    }
}
