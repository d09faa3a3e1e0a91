namespace DuridaRuvir;

/// <summary>Starts the game.</summary>
public partial class Splash : Component
{
    public static string hudFPSPrefabPath = "Prefabs/HUDFPS";
    public static readonly List<LoadOperation> lstProgressOps = [];

    /// <summary>Starts a scene load that the bar follows.</summary>
    public static void LoadSceneAsyncAdditive(string sceneName, List<LoadOperation> lstProgressOps)
    {
        if (Scenes.LoadAsync(sceneName) is { } load) lstProgressOps.Add(load);
        else Log.Error("LoadScene failed: " + sceneName);
    }
}
