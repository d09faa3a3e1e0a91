namespace DuridaRuvir;

/// <summary>Photos of the coaches and players, each taken when it is first wanted. There are none where nothing is drawn.</summary>
public static class CoachPictures
{
    private const int Faces = 4;
    private const float FaceSize = 80, JoyHeight = 360;

    private static readonly Dictionary<string, Texture?> Taken = [];

    /// <summary>The photo of the coach who was hired as that one, counted from 0, on a blue ground.</summary>
    public static Picture CoachFace(this Node at, int who, float size)
    {
        var photo = at.Photo(size, size, radius: MathF.Round(size * 0.12f));
        photo.Show(who);
        return photo;
    }

    /// <summary>Takes the first coach's photo ahead.</summary>
    public static void Prepare() => Face("coach0");

    public static void Show(this Picture photo, int who) => photo.Show("coach" + who % Faces);

    /// <summary>The stage with that coach on the pitch: "coach", where he waits, or "coachBusy". The first one has no number.</summary>
    public static string OnPitch(string stage, int who) => who % Faces == 0 ? stage : stage + Util.ToString(who % Faces + 1);

    /// <param name="whose">"player", or a "friend" of his.</param>
    public static void Show(this Picture photo, string whose)
    {
        photo.Texture = Face(whose);
        // The picture is as wide as a window; the face is its middle.
        photo.Part = new Rect(0.5f - 9 / 32f, 0, 9 / 16f, 1);
    }

    private static Texture? Face(string whose) =>
        Get(whose, static camera => Photos.Take(camera, Palette.PlateHigh, FaceSize * 2));

    /// <summary>With a fist in the air and nothing behind him; wide as a window, and he in its middle.</summary>
    public static Texture? Joy(int who) => Get("joy" + who % Faces, static camera => Photos.CutOut(camera, JoyHeight));

    private static Texture? Get(string name, Func<Camera, Texture?> take)
    {
        if (Taken.TryGetValue(name, out var known)) return known;
        if (Graphics.Device is null || Resources.Instantiate("Portraits/" + name) is not { } stage) return null;
        known = Taken[name] = take(stage.Find("Camera")!.Need<Camera>());
        stage.DestroyNow();
        return known;
    }
}
