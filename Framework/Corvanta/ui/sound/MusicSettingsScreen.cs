/*
 * Rebuilds its list of tracks from UserSettings.Music and the SoundManager's musicConfigs, on each
 * showing and after each press of the checkbox.
 */
namespace DuridaRuvir;

/// <summary>Which tracks take turns, and whether there is music at all.</summary>
public sealed partial class MusicSettingsScreen : BaseScreen
{
    protected override bool TakesBanner => false;

    public override void Show()
    {
        base.Show();
        PopulateUI();
    }

    private void PopulateUI()
    {
        // Walks a copy, since destroying a child may change the list.
        foreach (var old in tblClips.Children.ToArray()) old.DestroyNow();
        chkMusic.SetWithoutNotify(UserSettings.Music);
        lblDesc.Node.SetActive(UserSettings.Music);
        tblClips.SetActive(UserSettings.Music);
        if (!UserSettings.Music || SoundManager.Get() is not { } player) return;
        // Sets each track's on or off state the first time, so it comes before the rows.
        player.ReadTracks();
        foreach (var track in player.musicConfigs) MusicSettingsItem.Build(tblClips).PopulateUI(track);
    }

    private void OnChkMusic()
    {
        UserSettings.Music = !UserSettings.Music;
        PopulateUI();
    }

    private void OnBtnClose() => Hide(true);
}
