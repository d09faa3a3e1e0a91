namespace DuridaRuvir;

// The photo: the player poses on the empty pitch for the moment in which it is taken.
public sealed partial class NewHighScoreScreen
{
    private const string animNamePoses = "newHighScorePoses";
    /// <summary>The clip holds one still a second, from 0 to this one.</summary>
    private const int iPosesMax = 7;
    private const float PhotoWidth = 408, PhotoHeight = 492;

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
        PosePhoto.Take(stage, photo);
    }
}
