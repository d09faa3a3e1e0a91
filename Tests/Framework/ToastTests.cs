/*
 * Watches the toasts through the one label that shows them, read by Shown. Show puts a message in
 * a queue, and the tests step frames to see which one is up, when it gives way and where it
 * stands.
 */
using DuridaRuvir;

namespace Tests;

public class ToastTests
{
    private static string Shown() => Scenes.FindComponent<UILabelWithBG>()?.text ?? "";

    [Fact]
    public void Toasts_come_one_after_the_other_while_the_game_stands_still() => Fresh.Run(() =>
    {
        // Toasts have to run on real time, or they would hang for as long as the game is paused.
        Time.TimeScale = 0;
        var seen = new List<string>();
        MessageToast.Show("one", aHoldSecs: 1);
        MessageToast.Show("one", aHoldSecs: 1);
        MessageToast.Show("two", "more", "[00ff00]", 1);
        MessageToast.Show("three", aHoldSecs: 1);
        for (int i = 0; i < 400; i++)
        {
            // Noted only when it differs from the last one, so the list gives the order of the
            // texts and not one entry for each frame.
            if (Shown() is { Length: > 0 } text && text != seen.LastOrDefault()) seen.Add(text);
            // Taken away early, it does not come back, and the next one still has its full time.
            if (i == 100) MessageToast.Hide();
            Fresh.Steps();
        }
        Assert.Equal(["one", "two\n[00ff00]more", "three"], seen);
        Assert.Equal("", Shown());
    });

    [Fact]
    public void What_a_page_has_told_goes_with_it() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5");
        MessageToast.ShowCommodityFull("Lives");
        // Waits behind the full chest and belongs to the page, so it goes when Language is
        // pressed, unseen; the next one does not wait out its time.
        MessageToast.Show("of the page", ofPage: true);
        MessageToast.Show("of the game");
        Fresh.Play("wait 0.5\nsee Chest full\npress Language\nwait 0.5\nsee of the game");
    });

    [Fact]
    public void It_makes_room_for_a_button_that_comes_later() => Fresh.Run(() =>
    {
        TextTools.Atlas = new UIFixture.Atlas();
        MessageToast.Show("A notice of some length");
        Fresh.Steps(30);
        Assert.Equal(0, Middle());
        // Its centre lies only 30 to the right of the toast's edge, so the toast has to move left
        // until its right edge is at least 50 away from that centre.
        var button = UIFixture.Button(UIFixture.Canvas("Page"), "Gift", Ground().Width / 2 + 30, 306);
        Fresh.Steps(30);
        Assert.InRange(Middle() + Ground().Width / 2, 0, button.Center.X - 50);

        static Box Ground() => Scenes.FindComponent<UILabelWithBG>()!.spr;
        static float Middle() => Ground().Node.TransformPoint(default).X;
    });
}
