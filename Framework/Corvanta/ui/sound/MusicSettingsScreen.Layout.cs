/*
 * Builds the music settings screen: a switch for music as a whole at the upper right, a heading,
 * and a row for the tracks that starts empty.
 */
namespace DuridaRuvir;

public sealed partial class MusicSettingsScreen
{
    private CheckBox chkMusic = null!;
    private Label lblDesc = null!;
    private Node tblClips = null!;

    [Scene("MusicSettingsScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<MusicSettingsScreen>("MusicSettingsScreen");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Music", nameof(OnBtnClose));
        var all = at.Row(16, Pivot.Right, "All").At(1240, 54);
        all.Icon("music", 26);
        all.Heading("Music", 20);
        s.chkMusic = all.Switch(nameof(OnChkMusic));
        // 1000 wide from 140, its middle is 640, where the row of tracks is anchored.
        s.lblDesc = at.Heading("musicTracks", 20).Aligned(TextAlign.Center, 1000).At(140, 128);
        s.tblClips = at.Row(64, Pivot.Top, "Tracks").At(640, 196);
    }
}
