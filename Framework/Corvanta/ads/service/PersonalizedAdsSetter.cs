namespace DuridaRuvir;

/// <summary>Passes the choice about personal adverts to the networks. There are none.</summary>
public static class PersonalizedAdsSetter
{
    public static void SetPersonalizedAds(bool bUse) { }
}
