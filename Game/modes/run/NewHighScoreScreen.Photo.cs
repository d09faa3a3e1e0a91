namespace DuridaRuvir;

// The photo: the player poses on the empty pitch for the moment in which it is taken.
public sealed partial class NewHighScoreScreen
{
    private const string animNamePoses = "newHighScorePoses";
    /// <summary>The clip holds one still a second, from 0 to this one.</summary>
    private const int iPosesMax = 7;
    /// <summary>The size of the photo, and the middle of the player in the wider picture that it is cut from.</summary>
    private const float PhotoWidth = 408, PhotoHeight = 492, Middle = 0.49f;

    private int iLastPose, iPhotoVersion;

    private void OnBtnNext() => SetPose(iLastPose == iPosesMax ? 0 : iLastPose + 1);
    private void OnBtnPrev() => SetPose(iLastPose == 0 ? iPosesMax : iLastPose - 1);

    private void SetPose(int pose)
    {
        iLastPose = pose;
        TakePhoto();
    }

    private void TakePhoto()
    {
        iPhotoVersion = Screen.Version;
        var stage = Globals.IsPlayerStriking() ? striker : keeper;
        stage.SetActive(true);
        Globals.DressTeam(stage);
        var animation = stage.Find("Player")!.Need<Animation>();
        if (animation[animNamePoses] is null
            && Resources.Load<Clip>((Globals.IsPlayerStriking() ? "Animations/striker@" : "Animations/keeper@") + animNamePoses)
            is { } clip) animation.AddClip(clip);
        animation.Sample(animNamePoses, iLastPose);
        var camera = stage.Find("Camera")!.Need<Camera>();
        // Wide enough for a jump; the players of the match are not in the picture.
        (camera.FieldOfView, camera.LayerMask) = (38, ~Layers.Mask("Striker", "Keeper"));
        // From behind the goal, where a keeper is seen from, the stand there was left out.
        Globals.transGame.Find("Stadium")?.Broadcast("Arrange", camera);
        var before = photo.Texture;
        float height = PhotoHeight * Screen.Scale, width = height * 16 / 9, part = PhotoWidth / PhotoHeight * 9 / 16;
        photo.Part = new Rect(Middle - part / 2, 0, part, 1);
        photo.Texture = camera.RenderNow((int)width, (int)height);
        before?.Destroy();
        stage.SetActive(false);
    }
}
