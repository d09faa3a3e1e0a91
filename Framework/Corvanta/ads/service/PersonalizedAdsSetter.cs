namespace DuridaRuvir;

/// <summary>Passes the choice about personal adverts to whoever serves them, and through him to his networks.</summary>
public static class PersonalizedAdsSetter
{
    public static void SetPersonalizedAds(bool bUse) => Platform.Adverts.SetPersonal(bUse);
}
