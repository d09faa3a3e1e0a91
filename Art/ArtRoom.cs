namespace DuridaRuvir;

/// <summary>Plugs everything that is seen and heard into <see cref="Resources"/>. Call once before the first scene.</summary>
public static class ArtRoom
{
    public static void Register()
    {
        IconArt.Register();
        SoundArt.Register();
    }
}
