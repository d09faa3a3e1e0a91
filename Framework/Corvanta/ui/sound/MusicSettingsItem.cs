/*
 * Shows one MusicConfig as a shirt that can be pressed. Build makes the pieces without a track, so
 * PopulateUI must run before either button is pressed. It copies the track's state into colours
 * and marks, and a switch runs it again.
 */
namespace DuridaRuvir;

/// <summary>One track: a shirt with its number, white while it takes part, and a button that plays it now.</summary>
public sealed class MusicSettingsItem : Component
{
    private const float Size = 300, MarkSize = 56;

    private CheckBox chkEnabled = null!;
    private Label lblNum = null!;
    private Sprite shirt = null!, edge = null!;
    private Node on = null!, off = null!;
    private MusicConfig cfg = null!;

    public static MusicSettingsItem Build(Node at) => at.Add("Track").Add<MusicSettingsItem>(t =>
    {
        var n = t.Node;
        t.shirt = n.Icon("shirt", Size);
        t.edge = t.shirt.Node.Icon("shirtEdge", Size, Palette.Blue);
        t.lblNum = t.shirt.Node.Number("", 120).Aligned(TextAlign.Center, Size).At(0, 96);
        // Tick and cross share one spot; PopulateUI keeps exactly one of them active.
        t.on = t.shirt.Node.Mark("tick", MarkSize, Palette.Blue, Palette.Chalk).Outlined(5).At(206, 218);
        t.off = t.shirt.Node.Mark("cross", MarkSize, Palette.OffDark, Palette.OffDarkText).Outlined(5).At(206, 218);
        t.shirt.Clickable(nameof(OnChkEnabled));
        t.chkEnabled = t.shirt.Node.Add<CheckBox>();
        n.Button(ButtonKind.Plate, "", "play", nameof(OnBtnPlay), 160, 64, iconSize: 32).Named("Play").At((Size - 160) / 2, Size + 16);
    });

    public void PopulateUI(MusicConfig track)
    {
        cfg = track;
        // Set silently, since this only mirrors the track and is no choice of the player.
        chkEnabled.SetWithoutNotify(cfg.Enabled);
        shirt.Node.Name = "Track " + (cfg.Indx + 1);
        shirt.Color = cfg.Enabled ? Palette.Chalk : Palette.OffDark;
        edge.Color = cfg.Enabled ? Palette.Blue : Palette.OffDarkText;
        // Indx counts from zero, the shirt from one.
        lblNum.Text = LocNum(cfg.Indx + 1);
        lblNum.Color = edge.Color;
        on.SetActive(cfg.Enabled);
        off.SetActive(!cfg.Enabled);
    }

    private void OnChkEnabled()
    {
        // The setter also stores the choice in Prefs. It comes before the call to SoundManager,
        // which thus gets the track in its new state.
        cfg.Enabled = !cfg.Enabled;
        SoundManager.Get().OrNull()?.OnTrackSwitched(cfg);
        PopulateUI(cfg);
    }

    private void OnBtnPlay() => SoundManager.Get().OrNull()?.PlayMusic(cfg);
}
