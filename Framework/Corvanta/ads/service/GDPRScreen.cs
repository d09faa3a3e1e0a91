namespace DuridaRuvir;

/// <summary>
/// The question about personal adverts ahead of the start, for a publisher who needs the answer first. No service is there yet.
/// </summary>
public sealed class GDPRScreen : Component
{
    /// <summary>Where the publisher explains what he asks.</summary>
    public string learnMoreURL { get; set; } = "";

    public static bool ComesFirst => Address.Length > 0 && Platform.Adverts.CanPersonalise && !GDPRScreen2.GDPRSet();
    private static string Address => Deployment.Json["ConsentFirst"].AsText;

    [Scene("GDPRScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<GDPRScreen>("GDPRScreen", popUp: true);
        at.Gradient(true, (0, Color.Rgb(0x1B2A8C)), (1, Palette.Ink));
        s.learnMoreURL = Address;
        GDPRScreen2.Question(at);
    }

    private void OnBtnYes() => Answer(true);
    private void OnBtnNo() => Answer(false);

    private void Answer(bool yes)
    {
        GDPRScreen2.Keep(yes);
        Scenes.Load("Empty");
        Scenes.Unload(Node.Scene!);
    }

    private void OnBtnLearnMore()
    {
        if (UtilExt.IsWebOrMail(learnMoreURL)) Platform.OpenAddress(learnMoreURL);
    }
}
