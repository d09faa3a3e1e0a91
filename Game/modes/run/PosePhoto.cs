namespace DuridaRuvir;

/// <summary>A man poses on the empty pitch for the moment in which he is photographed.</summary>
internal static class PosePhoto
{
    /// <summary>The middle of the man in the wider picture that the photo is cut from.</summary>
    private const float Middle = 0.49f;

    /// <summary>Where he stands with his camera: seen only on the photo.</summary>
    public static Node Stage(Scene scene, string name)
    {
        var n = Resources.Instantiate("Backdrops/" + name)!;
        n.SetActive(false);
        return scene.Add(n);
    }

    /// <summary>As sharp as the window shows it.</summary>
    public static void Take(Node stage, Picture photo)
    {
        stage.SetActive(true);
        var camera = stage.Find("Camera")!.Need<Camera>();
        // Wide enough for a jump; the players of the match are not in the picture.
        (camera.FieldOfView, camera.LayerMask) = (38, ~Layers.Mask("Striker", "Keeper"));
        // From behind the goal, where a keeper is seen from, the stand there was left out.
        Globals.transGame.OrNull()?.Find("Stadium")?.Broadcast("Arrange", camera);
        var before = photo.Texture;
        float height = photo.Height * Screen.Scale, width = height * 16 / 9, part = photo.Width / photo.Height * 9 / 16;
        photo.Part = new Rect(Middle - part / 2, 0, part, 1);
        photo.Texture = camera.RenderNow((int)width, (int)height);
        before?.Destroy();
        stage.SetActive(false);
    }
}
