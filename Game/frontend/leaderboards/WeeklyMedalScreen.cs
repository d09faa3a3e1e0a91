namespace DuridaRuvir;

/// <summary>Gold, silver or bronze for the week that ended.</summary>
public sealed partial class WeeklyMedalScreen : BaseScreen
{
    /// <summary>The metal, its rim, and what is cut into it.</summary>
    private static readonly (Color Metal, Color Rim, Color Cut)[] Metals =
    [
        (Color.Rgb(0xFFD21E), Color.Rgb(0xE09A00), Color.Rgb(0x8A5600)), (Color.Rgb(0xE4E9F8), Color.Rgb(0xA9B3D6), Color.Rgb(0x4A5480)),
        (Color.Rgb(0xE0975A), Color.Rgb(0xA55E2B), Color.Rgb(0x5E2F10)),
    ];

    private static readonly Queue<(GameMode Mode, int Rank)> won = [];

    /// <summary>The lists show it, also to players who left them before it was known.</summary>
    public static bool IsWon => won.Count > 0;

    /// <summary>A second one waits until the first was looked at.</summary>
    public static void Award(GameMode gm, int rank)
    {
        won.Enqueue((gm, rank));
        PlayerProgressService.Get()?.CloudSync("LBMedalEarned", false);
    }

    protected override bool TakesBanner => false;

    public override void Show()
    {
        base.Show();
        ShowMedal();
    }

    private void ShowMedal()
    {
        if (!won.TryPeek(out var medal)) return;
        var (gm, rank) = medal;
        var (light, dark, cut) = Metals[rank - 1];
        (metal.Color, rim.Color, edge.Color, lblRank.Color) = (light, dark, cut, cut);
        lblRank.SetNumber(rank);
        lblMedal.Text = Loc($"LBMedal{rank}");
        lblPlace.Text = Util.FormatUI(Loc($"LBMedalPlace{rank}"), Loc(gm.ToString()));
        hanging.Restart();
        disc.Land(delay: 0.2f, from: 1.4f, then: () =>
        {
            card.Bump(0.98f);
            SoundList.PlaySoundVariation("svCollectAchievementReward");
            SoundList.PlaySoundClaps();
        });
    }

    private void OnBtnOK()
    {
        if (won.TryDequeue(out _) && won.Count > 0) ShowMedal();
        else Hide(false);
    }

    protected override void OnBack() => OnBtnOK();
}
