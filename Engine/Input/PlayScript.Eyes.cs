using System.Text;
using System.Text.RegularExpressions;

namespace DuridaRuvir;

public sealed partial class PlayScript
{
    [GeneratedRegex(@"\[(?:[0-9A-Fa-f]{6}|-)\]")]
    private static partial Regex ColourMarks { get; }

    /// <summary>As the player reads it: without colour marks, on one line.</summary>
    private static string Plain(string text) =>
        string.Join(' ', ColourMarks.Replace(text, "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    private static Vector2 Middle(Component c)
    {
        if (c is Button b) return b.Center;
        if (c.Node.Get<Button>() is { } button) return button.Center;
        var at = c.Node.Get<Widget>() is { } w ? w.LocalRect.Center : default;
        var p = c.Node.TransformPoint(new Vector3(at, 0));
        return new Vector2(p.X, p.Y);
    }

    /// <summary>Whether a player finds it in the window: switched on, not faded out, not shrunk to nothing, not outside.</summary>
    private static bool Shows(Component c)
    {
        if (!c.ActiveAndEnabled || c is Widget { Alpha: < 0.02f }) return false;
        if (c.Node.GetAbove<UICamera>() is not { Visible: true }) return false;
        var middle = Middle(c);
        if (Math.Abs(middle.X) > Screen.CanvasWidth / 2 || Math.Abs(middle.Y) > Screen.CanvasHeight / 2) return false;
        for (var n = c.Node; n is not null; n = n.Parent)
        {
            if (n.LocalScale.X == 0 || n.LocalScale.Y == 0) return false;
            if (n.Get<Panel>() is not { } panel) continue;
            if (!panel.Enabled || panel.Alpha < 0.02f) return false;
            var inside = n.InverseTransformPoint(new Vector3(middle, 0));
            if (panel.Clip is { } clip && !clip.Contains(new Vector2(inside.X, inside.Y))) return false;
        }
        return true;
    }

    private static List<T> All<T>() where T : Component
    {
        var found = new List<T>();
        foreach (var scene in Scenes.Loaded.Append(Scenes.Persistent))
            foreach (var root in scene.Roots)
                root.GetAllBelow(found);
        found.RemoveAll(static c => !Shows(c));
        return found;
    }

    /// <summary>Scenes and canvases that show anything, and scenes without a canvas.</summary>
    private static IEnumerable<string> OpenScreens()
    {
        foreach (var scene in Scenes.Loaded)
            if (scene.Roots.Any(static r => r.ActiveInTree) && !scene.Roots.Any(static r => r.GetBelow<UICamera>(true) is not null))
                yield return scene.Name;
        foreach (var canvas in All<Widget>().Select(static w => w.Node.GetAbove<UICamera>()!.Node).Distinct())
        {
            if (canvas.Scene is { } scene && scene != Scenes.Persistent) yield return scene.Name;
            yield return canvas.Name;
            if (canvas.Parent is not null) yield return canvas.Root.Name;
        }
    }

    private static IEnumerable<string> TextsOn(Component c) => c.Node.GetAllBelow<Label>().Where(Shows).Select(static l => Plain(l.Text));

    /// <summary>By its node's name or by the text on it; the topmost, when there are several.</summary>
    private static Button? FindButton(string name)
    {
        var all = All<Button>();
        return all.FindLast(b => b.Node.Name == name)
            ?? all.FindLast(b => TextsOn(b).Any(t => t.Equals(name, StringComparison.OrdinalIgnoreCase)));
    }

    private static bool SeesText(string text) =>
        All<Label>().Exists(l => Plain(l.Text).Contains(text, StringComparison.OrdinalIgnoreCase));

    private static bool IsThere(string name) => OpenScreens().Contains(name) || FindButton(name) is not null || SeesText(name);

    /// <summary>The open screens, visible texts and buttons with their places on the 1280 x 720 canvas.</summary>
    private static string Describe()
    {
        var sb = new StringBuilder("screens: ").AppendJoin(", ", OpenScreens().Distinct());
        foreach (var l in All<Label>())
            if (Plain(l.Text) is { Length: > 0 } text) sb.Append($"\ntext    {At(l)}  \"{text}\"");
        foreach (var b in All<Button>())
        {
            var texts = string.Join(" ", TextsOn(b).Select(static t => $"\"{t}\""));
            sb.Append($"\nbutton  {At(b)}  {b.Node.Name}{(b.Interactable ? "" : " (off)")}  {texts}".TrimEnd());
        }
        return sb.ToString();

        static string At(Component c) => string.Create(CultureInfo.InvariantCulture, $"{Middle(c).X + 640,5:0} {360 - Middle(c).Y,4:0}");
    }

    // ---- pictures: taken between the drawing of a frame and its last steps, which the window does not show either

    private Line? _shot;
    private (Line Line, int Every, string Name) _film;
    private int _filmed;

    private IEnumerator<int> Shoot(Line line)
    {
        _shot = line;
        World.OnDrawn = TakePictures;
        yield return 0;
        // Out of sight no frame is drawn: the last one stands.
        if (_shot is not null) TakePictures();
    }

    private static (int Every, string Name) FilmOf(in Line line) =>
        line.Rest.Split(' ', 2) is [var every, var name] && int.TryParse(every, CultureInfo.InvariantCulture, out int n)
            ? (n, name.Trim())
            : default;

    private void Film(in Line line)
    {
        var (every, name) = FilmOf(line);
        (_film, _filmed) = ((line, every, name), 0);
        World.OnDrawn = every > 0 ? TakePictures : null;
    }

    private void TakePictures()
    {
        if (_shot is { } shot)
        {
            _shot = null;
            if (Save(shot, shot.Rest) is { } told) Print(told);
        }
        if (_film.Every > 0 && !Done && _filmed++ % _film.Every == 0)
            Save(_film.Line, string.Create(CultureInfo.InvariantCulture, $"{_film.Name}-{(_filmed - 1) / _film.Every + 1:0000}.jpg"));
    }

    /// <summary>What to tell of it.</summary>
    private string? Save(in Line line, string name)
    {
        if (Images.Codec is not { } codec || ScreenPicture.Take(static c => !c.InPictures) is not { } picture)
            return $"{line.Verb} {name}: nothing draws here";
        // A picture of one colour is what a broken renderer gives, and nothing that a player should look at for longer than a fade.
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(picture.Pixels);
        if (line.Verb == "shot" && !pixels.ContainsAnyExcept(pixels[0])) Fail(line, $"the picture is blank ({pixels[0] & 0xFFFFFF:X6})");
        var path = Path.GetFullPath(Path.Combine(ShotFolder, name));
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // A film has hundreds, and packing one as PNG takes longer than drawing it.
            File.WriteAllBytes(path, line.Verb == "film" ? codec.EncodeJpeg(picture, 92) : codec.EncodePng(picture));
            return $"{line.Verb} {path}: {picture.Width} x {picture.Height}";
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            Fail(line, e.Message);
            return null;
        }
    }
}
