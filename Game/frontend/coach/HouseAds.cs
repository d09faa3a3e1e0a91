namespace DuridaRuvir;

/// <summary>
/// The game's own: instead of an advert the coach has a word for the player. It needs no network, and those who switched adverts off may
/// still ask him.
/// </summary>
public sealed class HouseAds : NoAdverts
{
    public override bool IsThere => true;
    public override bool RewardsAreAdverts => false;

    /// <summary>Some seconds after the menu came, when nobody is kicking: the photo takes longer than a picture lasts.</summary>
    public override void Start(bool mediation, Action started)
    {
        CoachPictures.Prepare();
        base.Start(mediation, started);
    }

    public override void Load(AdvertFormat format, string unit, bool personal, Action<IAdvert?> answer) =>
        MainThread.Post(() => answer(format == AdvertFormat.Banner ? new HouseBanner() : new HouseAd(format)));
}
