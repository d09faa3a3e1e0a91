namespace DuridaRuvir;

/// <summary>What advert boards in the scene would ask of the game.</summary>
public static class InPlayManagerBase
{
    public static Func<Camera?>? funcGetGameCam { get; set; }
}
