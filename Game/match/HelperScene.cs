namespace DuridaRuvir;

/// <summary>An empty screen beside the match; nothing opens it.</summary>
public sealed class HelperScene : HelperSceneBase
{
    [Scene("HelperScene")]
    private static void Layout(Scene scene) => scene.Screen<HelperScene>("HelperScene");
}
