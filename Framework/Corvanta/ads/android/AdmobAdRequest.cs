namespace DuridaRuvir;

/// <summary>What a request tells the network.</summary>
/// <param name="npa">The advert must not be chosen for the player in person.</param>
public sealed record AdmobAdRequest(string[] keywords, bool npa)
{
    private const string Adapter = "com.google.ads.mediation.admob.AdMobAdapter";

    internal object Build(IJavaBridge java)
    {
        var builder = java.Create("com.google.android.gms.ads.AdRequest$Builder");
        foreach (var word in keywords) java.Call(builder, "addKeyword", word);
        if (npa)
        {
            var extras = java.Create("android.os.Bundle");
            java.Call(extras, "putString", "npa", "1");
            java.Call(builder, "addNetworkExtrasBundle", java.Find(Adapter), extras);
        }
        return java.Call(builder, "build")!;
    }
}
