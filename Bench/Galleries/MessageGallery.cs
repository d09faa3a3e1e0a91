/*
 * Lays out one row of buttons and binds each to a private handler that opens one piece of the
 * interface. Layout builds the scene and passes the handlers on by name, through nameof, so a
 * renamed handler breaks the build instead of leaving a dead button. The handlers share no fields
 * and do their work through static services and screens, so they need no order among themselves.
 */
namespace DuridaRuvir;

/// <summary>Messages, toasts, waiting and the framework's screens, each behind a button: <c>--scene MessageGallery</c>.</summary>
public sealed class MessageGallery : Component
{
    [Scene("MessageGallery")]
    private static void Layout(Scene scene)
    {
        // Services that already run are left alone, so the scene can also be loaded into a started
        // program.
        if (!TimerService.IsInitialized()) FrameworkServices.Start(FrameworkServices.All);
        var (_, at) = scene.Screen<MessageGallery>("MessageGallery");
        at.Fill(1280, 720, Color.Rgb(0x3B4BC4));
        var row = at.Row(16).At(40, 40);
        // Each pair is the button's caption, which also becomes its node name, and the handler to
        // call.
        foreach (var (name, click) in ((string, string)[])[("Question", nameof(Ask)), ("Notice", nameof(Tell)),
            ("Long", nameof(TellALot)), ("Toast", nameof(Toast)), ("Tip", nameof(Tip)), ("Busy", nameof(Busy)),
            ("Loading", nameof(LoadAWhile)), ("Settings", nameof(Settings)), ("Country", nameof(Country))])
            row.Button(ButtonKind.Plate, name, null, click).Named(name);
    }

    private void Ask() => DialogService.Get()
        .ShowMessge(Loc("svmeQuitTitle"), Loc("svmeContinueHC") + "\n\n" + Loc("svmeQuit"),
            MessageBoxType.YesNoCancel, null, null, bDontShowAgainEnabled: true, callback: static r => MessageToast.Show(r.ToString()));
    private void Tell() => DialogService.Get()
        .ShowMessge(Loc("No Internet"), Loc("msgNoInternet"), MessageBoxType.OK);
    private void TellALot() => DialogService.Get()
        .ShowMessge("A heading that is much too long to stand on one line",
            string.Join("\n", Enumerable.Range(1, 30).Select(static i => $"Line {i} of a text that scrolls")), MessageBoxType.OKCancel);
    private void Toast() => MessageToast.Show(Loc("toastDiamondsFull"), Loc("Full"));
    private void Tip(Button b) => UIToolTip.Show(Util.FormatUI(Loc("StaminaToolTip"), 12, 20, 1, 90), b.Node);
    private void Busy()
    {
        // Load comes before Show, which needs the indicator to be there.
        LoadingIndicator.Load();
        LoadingIndicator.Show();
    }
    private void Settings() => UISettings.LoadAndShow(null);

    private void Country()
    {
        UICountrySelect.SetData(selectionOptional: true);
        UICountrySelect.LoadAndShow(null);
    }

    private void LoadAWhile() => LoadingAPScreen.DoTransition(false, null, null, null, null);
}
