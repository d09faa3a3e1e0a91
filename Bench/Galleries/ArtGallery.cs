/*
 * Lays out drawings and sounds on pages of their own, so that each can be looked at or heard by
 * name. The icon and flag pages pick paths by their prefix and give them to Lay, which sets them
 * in a grid with captions. The sound page makes a button for each name, and Play sends the click
 * to one of two sources.
 */
namespace DuridaRuvir;

/// <summary>
/// All drawings and sounds by name: <c>--scene IconGallery</c>, <c>FlagGallery</c>, <c>SoundGallery</c> (a click plays one variation).
/// </summary>
internal sealed class ArtGallery : Component
{
    /// <summary>
    /// Sounds sets both before a button can be clicked. The other pages leave them null and never
    /// call Play.
    /// </summary>
    private AudioSource effect = null!, music = null!;

    [Scene("IconGallery")]
    private static void Icons(Scene scene)
    {
        var page = Page(scene, "IconGallery");
        // Five rows of 76 from 30 end at 410, so 80 icons fit above the shapes, which begin at
        // 430.
        Lay(page, IconArt.Paths.Where(static p => p.StartsWith("icon/", StringComparison.Ordinal)), columns: 16, top: 30,
            new Vector2(75, 76), new Vector2(42, 42));
        Lay(page, IconArt.Paths.Where(static p => p.StartsWith("shape/", StringComparison.Ordinal)), columns: 7, top: 430,
            new Vector2(172, 142), new Vector2(110, 110));
    }

    [Scene("FlagGallery")]
    private static void Flags(Scene scene) =>
        Lay(Page(scene, "FlagGallery"), IconArt.Paths.Where(static p => p.StartsWith("flag/", StringComparison.Ordinal)), columns: 20,
            top: 16, new Vector2(60, 63), new Vector2(51, 34));

    [Scene("SoundGallery")]
    private static void Sounds(Scene scene)
    {
        var page = Page(scene, "SoundGallery");
        var gallery = page.Add<ArtGallery>();
        gallery.effect = page.Add("Effect").Add<AudioSource>();
        gallery.music = page.Add("Music").Add<AudioSource>(static m => (m.IsMusic, m.Loop, m.Volume) = (true, true, 0.3f));
        int i = 0;
        foreach (var name in SoundArt.Names)
        {
            var button = page.Small(name, "sound", "", w: 290, size: 16).At(40 + i % 4 * 303, 40 + i / 4 * 54);
            button.Clicked = () => gallery.Play(name);
            i++;
        }
        Plain(page);
    }

    private void Play(string name)
    {
        var clips = Resources.Load<AudioClip[]>("sound/" + name)!;
        // Music has a looping, quieter source of its own, so an effect can be played over it.
        var source = name.StartsWith("Music", StringComparison.Ordinal) ? music : effect;
        source.Clip = clips[Rng.Range(0, clips.Length)];
        source.Play();
    }

    private static Node Page(Scene scene, string name)
    {
        var page = scene.Screen<ArtGallery>(name).At;
        page.Gradient(true, (0, Color.Rgb(0x12185C)), (1, Palette.Ink));
        return page;
    }

    private static void Lay(Node page, IEnumerable<string> paths, int columns, float top, Vector2 cell, Vector2 size)
    {
        int i = 0;
        foreach (var path in paths)
        {
            float x = 40 + i % columns * cell.X, y = top + i / columns * cell.Y;
            var art = Resources.Load<VectorArt>(path)!;
            // The smaller ratio keeps the proportions: art of 100 by 50 in a space of 51 by 34
            // becomes 51 by 25.5.
            float scale = Math.Min(size.X / art.Width, size.Y / art.Height);
            page.Art(path, art.Width * scale, art.Height * scale).At(x, y);
            // Placed by the height of the space, not of the art, so the captions of a row stand
            // level.
            page.Text(path[(path.IndexOf('/') + 1)..], 11).At(x, y + size.Y + 3);
            i++;
        }
        Plain(page);
    }

    /// <summary>The words of these pages are names, no keys.</summary>
    private static void Plain(Node page)
    {
        // This has to come after the last text is added, since it only reaches what is already
        // below the page.
        foreach (var words in page.GetAllBelow<UILocalize>(includeInactive: true)) words.Enabled = false;
    }
}
