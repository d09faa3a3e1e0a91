namespace DuridaRuvir;

/// <summary>The menu of one mode, between the main menu and the match.</summary>
public abstract partial class GMMenu : BaseScreenWithRewardedAd
{
    public GameMode gameMode;

    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = GetType().Name;
        viewSource = "Menu" + gameMode;
        base.Wake();
    }

    public override void Show()
    {
        Splash.ShowFigures(gameMode switch { GameMode.PenaltySaveTurbo => "Backdrops/keep", GameMode.PenaltySaveRelax => "Backdrops/save", _ => "Backdrops/mode" });
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
        SoundList.StopCrowdBG();
        SoundList.StopCrowdMiscSound();
    }

    protected override void OnShown()
    {
        BrandPlacementService.OnMenu();
        AdsService.UpdateGeoIPCountryCode();
    }
}
