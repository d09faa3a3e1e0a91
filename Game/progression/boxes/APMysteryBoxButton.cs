namespace DuridaRuvir;

/// <summary>
/// The mystery box in play: a ring that fills with each kick. Full, it hops once before each choice.
/// </summary>
public sealed class APMysteryBoxButton : Component
{
    private const float Size = 60, Hop = 9;

    private MatchKey key = null!;
    private ProgressRing sldProgress = null!;
    private Badge full = null!;

    public static APMysteryBoxButton Build(Node at)
    {
        var b = at.Button(ButtonKind.Plate, "", "gift", nameof(OnBtnMysteryBox), Size, Size, iconSize: 30, radius: Size / 2)
            .Named("btnMysteryBox");
        b.Node.WillMove();
        return b.Node.Add<APMysteryBoxButton>(m =>
        {
            m.key = MatchKey.Give(b, Key.B, Key.PadY);
            m.sldProgress = b.Surface().ProgressRing(57, 5).At(1.5f, 1.5f);
            (m.sldProgress.Track, m.sldProgress.Color) = (Palette.TrackDark, Palette.Chalk);
            m.full = b.Badge("1");
            b.Node.SetActive(false);
        });
    }

    /// <summary>Before every kick, and when the box was opened.</summary>
    public void Reset()
    {
        Node.SetActive(APMysteryBoxManager.Inst?.HasBox() == true);
        if (!Node.ActiveSelf) return;
        key.IsNamed = APMysteryBoxManager.Inst!.IsRewardReady(out float progress);
        full.Node.SetActive(key.IsNamed);
        sldProgress.Value = progress;
    }

    /// <summary>As the display comes, so that it stands still again before anything runs.</summary>
    public void HopIfFull()
    {
        if (!Node.ActiveInTree || !full.Node.ActiveSelf) return;
        Node.Hop(default, Hop);
        SoundList.PlaySoundVariation("BoxHop");
    }

    private void OnBtnMysteryBox()
    {
        if (InPlay.Hud.CanPause) APMysteryBoxManager.Inst?.OnBtnMysteryBox(StatsService.Get()?.IsPlayerBatting() ?? true);
    }
}
