/*
 * Checks the message boxes of DialogService: their order, their buttons, the ways to close them
 * and the scrolling of long texts. Only one box is open at a time, and a ShowMessge call made
 * meanwhile is dropped, not queued; corShowMessge lets a routine wait for one answer before it
 * asks the next question. Boxes live below Scenes.Persistent, so the tests look there for buttons
 * and labels. Opening and closing take time, which is why steps or waits surround the presses.
 */
using DuridaRuvir;

namespace Tests;

public class DialogTests
{
    private sealed class Asker : MessageResponseReceiver
    {
        public readonly List<string> Heard = [];
        public void OnMessageResponse(MessageResponse mr, object? userObj)
        {
            // The answer is noted before the next call, so Heard also shows whether that dropped
            // question was ever answered.
            Heard.Add($"{userObj}: {mr}");
            // Dropped: the first question still counts as open.
            DialogService.Get().ShowMessge("Too early", "", MessageBoxType.OK, "early", this);
        }
    }

    private static void Press(string button)
    {
        Fresh.Steps(20);
        // Single fails when no button or more than one has this name, so a second box left open
        // would be noticed.
        var b = Scenes.Persistent.Roots.SelectMany(static r => r.GetAllBelow<Button>()).Single(b => b.Node.Name == button);
        b.Click();
        Fresh.Steps(20);
    }

    [Fact]
    public void Questions_follow_each_other_and_none_is_answered_twice() => Fresh.Run(() =>
    {
        var (dialogs, asker, heard) = (DialogService.Get(), new Asker(), new List<string>());
        // A value other than 1 shows that closing the box restores the earlier speed and not
        // merely the normal one.
        Time.TimeScale = 0.5f;
        dialogs.ShowMessge("Quit?", "", MessageBoxType.YesNo, "Quit", asker, bPauseResumeTimeScale: true, callback: r =>
            heard.Add("callback " + r));
        // Dropped because "Quit?" is still open. Its receiver never hears of it, and after Yes no
        // box is left.
        dialogs.ShowMessge("Lost", "", MessageBoxType.OK, "Lost", asker);
        Assert.Equal((true, 0f), (dialogs.IsDialogActive(), Time.TimeScale));
        Press("msgYes");
        Assert.Equal(["Quit: Yes"], asker.Heard);
        Assert.Equal(["callback Yes"], heard);
        Assert.Equal((false, 0.5f), (dialogs.IsDialogActive(), Time.TimeScale));

        var owner = new Node("Owner");
        Scenes.Persist(owner);
        // The routine needs a component on a persistent node to run on. It stops at the first
        // await until msgOK is pressed, and only then is the second question shown.
        owner.Add<Anybody>().Run(Chain());
        Press("msgOK");
        Press("msgNo");
        Assert.Equal(["callback Yes", "first OK", "second No"], heard);

        async Routine Chain()
        {
            await dialogs.corShowMessge("First", "", MessageBoxType.OK, r => heard.Add("first " + r));
            await dialogs.corShowMessge("Second", "", MessageBoxType.YesNo, r => heard.Add("second " + r));
        }
    });

    private sealed class Anybody : Component;

    [Fact]
    public void A_text_longer_than_the_window_can_be_read_to_its_end() => Fresh.Run(static () =>
    {
        TextTools.Atlas = new UIFixture.Atlas();
        var text = string.Join("\n", Enumerable.Range(1, 40).Select(static i => "Line " + i));
        DialogService.Get().ShowMessge("Long", text, MessageBoxType.OK);
        Fresh.Steps(30);
        var body = Scenes.Persistent.Roots.SelectMany(static r => r.GetAllBelow<Label>()).Single(static l => l.Text.StartsWith("Line"));
        // The text hangs down from the origin of its node, so its lower edge lies one height
        // below.
        float Foot() => body.Node.TransformPoint(new Vector3(0, -body.Height, 0)).Y;
        Assert.True(Foot() < -360);
        UIFixture.Press(Key.End);
        Fresh.Steps(90);
        // The End key has scrolled the last line up from below -360 into this range.
        Assert.InRange(Foot(), -300, 0);
        Assert.True(Shades() > 1);

        // Only what goes on fades at its ends, not the next message.
        Press("msgOK");
        DialogService.Get().ShowMessge("Short", "One line\nand another", MessageBoxType.OK);
        Fresh.Steps(30);
        Assert.Equal(1, Shades());

        // Counts the distinct colours painted that share the lower 24 bits of the body colour.
        // They can differ only in the upper 8 bits, so more than one means that part of the text
        // is faded.
        static int Shades() => UIPainter.Shared.Vertices.ToArray().Select(static v => v.Color)
            .Where(static c => (c & 0xFFFFFF) == (Palette.Body.Packed & 0xFFFFFF)).Distinct().Count();
    });

    /// <summary>
    /// The back key answers Cancel in just those rows that have a Close button. The others stay
    /// open and their callback hears nothing.
    /// </summary>
    [Theory]
    [InlineData(MessageBoxType.OK, "msgOK", false)]
    [InlineData(MessageBoxType.Cancel, "Close", true)]
    [InlineData(MessageBoxType.OKCancel, "msgOK Close", true)]
    [InlineData(MessageBoxType.YesNo, "msgYes msgNo", false)]
    [InlineData(MessageBoxType.YesNoCancel, "msgYes msgNo Close", true)]
    [InlineData(MessageBoxType.SocialSignIn, "Close", true)]
    [InlineData(MessageBoxType.None, "", false)]
    public void Each_kind_has_its_buttons_and_its_back_key(MessageBoxType kind, string buttons, bool backKeyCloses) => Fresh.Run(() =>
    {
        MessageResponse? answer = null;
        DialogService.Get().ShowMessge("Title", "Body", kind, r => answer = r);
        Fresh.Steps(20);
        var shown = Scenes.Persistent.Roots.SelectMany(static r => r.GetAllBelow<Button>())
            .Where(static b => b.Node.ActiveInTree && b.Message.Length > 0).Select(static b => b.Node.Name);
        // Removing empty entries turns "" into no names at all for None, and sorting both sides
        // makes the order on screen irrelevant.
        Assert.Equal(buttons.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), shown.Order());
        UIFixture.Press(Key.Escape);
        Fresh.Steps(20);
        Assert.Equal(backKeyCloses ? MessageResponse.Cancel : null, answer);
        Assert.Equal(!backKeyCloses, DialogService.Get().IsDialogActive());
    });

    /// <summary>Places count from the middle. The page below stays, and hears nothing.</summary>
    [Theory]
    [InlineData("key Escape", true)]
    [InlineData("pad B", true)]
    [InlineData("key Enter", true)]
    [InlineData("tap 200 600", true)]
    [InlineData("tap 640 330", false)]
    public void A_notice_goes_by_every_way_out(string way, bool goes) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5");
        var page = BaseScreen.OnTop;
        // No callback is given here. The OK box of the test above has one and ignores Escape,
        // while this one closes on it.
        DialogService.Get().ShowMessge("Title", "Body", MessageBoxType.OK);
        Fresh.Play("wait 0.5\n" + way + "\nwait 0.5");
        // The page must still be on top even after Escape, so the notice has used up the key.
        Assert.Equal((!goes, page), (DialogService.Get().IsDialogActive(), BaseScreen.OnTop));
    });
}
