namespace DuridaRuvir;


/// <summary>What the framework needs of the game's statistics: the advert views that pay for actions priced in diamonds, and one pricing hook.</summary>
public class StatsServiceBase : Component
{
    public static StatsServiceBase? m_Instance;

    /// <summary>Rewarded videos counted towards the next reward, and interstitials counted towards the next whole video.</summary>
    public int miscVideosViewed, miscInterstitialsViewed;

    public StatsServiceBase() => m_Instance = this;
    public static StatsServiceBase? Get() => m_Instance;

    protected override void WhenDestroyed() => m_Instance = null;
    public virtual float GetXPLvlBasedCoinsScale() => 1;

    public int GetMiscVideoViewsCost(int diamondCost) => (int)MathF.Ceiling(0.25f * MathF.Pow(diamondCost, 0.65f));
    public int GetMiscVideoViewsCost_Inv(int videoViews) => (int)MathF.Floor(MathF.Pow(videoViews / 0.25f, 1 / 0.65f));
    public virtual string GetMiscVideoViewsNeededString(int diamondCost) => "1";
    /// <summary>True when the reward is earned.</summary>
    public bool OnMiscVideoViewed(int diamondCost) => false;
    public bool OnMiscInterstitialViewed(int diamondCost) => false;
}
