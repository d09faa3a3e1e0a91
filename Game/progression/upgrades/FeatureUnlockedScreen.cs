namespace DuridaRuvir;

public enum eFeatureUnlocked { GoldMine, GemMine }

/// <summary>Says, once for each, that a mine has opened, and leads to it.</summary>
public sealed partial class FeatureUnlockedScreen : BaseScreen
{
    /// <summary>What was announced, in the progress document.</summary>
    private const string Announced = "FeatureUnlocsShown";

    private const string Cheer = "Crowd-Cheer";

    private static eFeatureUnlocked s_Feature;

    public static void LoadAndShow(BaseScreen? scrBack, eFeatureUnlocked featureUnlocked)
    {
        s_Feature = featureUnlocked;
        Open<FeatureUnlockedScreen>(scrBack);
    }

    /// <summary>At most one at a time, the coin mine first. Never while a hand already points at something.</summary>
    public static bool TryShow(BaseScreen screenToHide)
    {
        if (PlayerProgressService.GetProgressJson() is not { } progress || ServicesMediator.Get() is not { } mediator
            || TouchHint.IsActive || UITutorial.HasMessage) return false;
        foreach (var feature in Enum.GetValues<eFeatureUnlocked>())
        {
            if (progress[Announced].Items.Any(i => i.AsInt == (int)feature) || !mediator.IsCollectorUnlocked(feature.ToString())) continue;
            if (!progress.Has(Announced)) progress[Announced] = Json.NewArray();
            progress[Announced].Add((int)feature);
            // A player who was there before the news knows the way.
            if (CollectorService.Get()?.GetCollector(feature.ToString())?.WasVisited == true) continue;
            screenToHide.Hide(false);
            LoadAndShow(screenToHide, feature);
            return true;
        }
        return false;
    }

    /// <summary>Both can be announced again.</summary>
    public static void Clear() => PlayerProgressService.GetProgressJson()?.Remove(Announced);

    public override void Show()
    {
        screenNamePostFix = s_Feature.ToString();
        base.Show();
        lblFeature.textLoc = Loc("Unlocked" + s_Feature);
        bool gold = s_Feature == eFeatureUnlocked.GoldMine;
        Splash.ShowFigures(gold ? "Backdrops/mineCoin" : "Backdrops/mineDiamond");
        icon.Name = gold ? "icon/coin" : "icon/diamond";
        var rate = UpgradesService.Get() is { } s && s.HasUpradable(s_Feature + "Rate") ? s.GetUpradable(s_Feature + "Rate") : null;
        goRate.SetActive(rate is not null);
        if (rate is not null) lblRate.textLoc = CurrencyBar.Written(rate.GetValue());
    }

    protected override void OnShown()
    {
        Run(corCheer());
        SoundList.PlaySoundVariation("Pop");
        confetti.Burst();
    }

    protected override void OnHidden() => SoundList.FadeOut(Cheer, 0.6f);

    /// <summary>A routine ends with its page: whoever leaves sooner hears no cheer in the menu.</summary>
    private static async Routine corCheer()
    {
        await Wait.RealSeconds(0.5f);
        SoundList.PlaySoundVariation(Cheer);
    }

    protected override void OnBack() => OnBtnOK();

    private void OnBtnOK()
    {
        Hide(true);
        GALogBackScreen();
        TimerService.Get()?.Run(corGuide(screenBack, s_Feature.ToString()));
    }

    /// <summary>A hand waits on the way to the mine, and there on what lies in it. Those who go elsewhere find the way alone.</summary>
    private static async Routine corGuide(BaseScreen? menu, string mine)
    {
        while (menu.Exists() && menu.IsTweening()) await Wait.NextFrame;
        if (menu.OrNull()?.Node.GetBelow<MenuCurrencyUI>()?.btnShop is not { Node.ActiveInTree: true } way) return;
        UIShop.strScrollTo = mine;
        await corPoint(way);
        if (Button.LastClicked != way.Node) return;
        while (UIShop.instance is { } shop ? shop.IsTweening() : !UIShop.CannotLoad()) await Wait.NextFrame;
        if (UIShop.instance?.GetMine(mine)?.btnCollect is { Interactable: true } collect) await corPoint(collect);
    }

    /// <summary>Until it is pressed or out of sight.</summary>
    private static async Routine corPoint(Button at)
    {
        TouchHint.Get().PlaceAt(at);
        at.TakeFocus();
        while (at.Exists() && at.Node.ActiveInTree && at.Interactable && Button.LastClicked != at.Node) await Wait.NextFrame;
        TouchHint.Get().Reset();
    }
}
