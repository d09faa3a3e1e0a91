namespace DuridaRuvir;

/// <summary>
/// The log over the menu, also in pictures: <c>--scene ConsoleTest --console</c>. <c>type warning some words</c>,
/// <c>type error ...</c> and <c>type info ...</c> log them.
/// </summary>
public sealed class ConsoleTest : Component
{
    [Scene("ConsoleTest")]
    private static void Layout(Scene scene)
    {
        scene.Add("ConsoleTest").Add<ConsoleTest>();
        Scenes.Load("Splash");
    }

    protected override void FirstFrame() => debugConsole.inst?.Node.Need<UICamera>().InPictures = true;

    protected override void Update()
    {
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } text } && TextField.Editing is null && text.Split(' ', 2) is [var kind, var words])
                switch (kind)
                {
                    case "info": Log.Info(words); break;
                    case "warning": Log.Warning(words); break;
                    case "error": Log.Error(words); break;
                }
    }
}
