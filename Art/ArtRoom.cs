namespace DuridaRuvir;

/// <summary>Plugs everything that is seen and heard into <see cref="Resources"/>.</summary>
public static class ArtRoom
{
    [Startup(-100)]
    public static void Register()
    {
        IconArt.Register();
        SoundArt.Register();
    }
}
