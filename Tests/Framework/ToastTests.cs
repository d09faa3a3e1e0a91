using DuridaRuvir;

namespace Tests;

public class ToastTests
{
    private static string Shown() => Scenes.FindComponent<UILabelWithBG>()?.text ?? "";

    [Fact]
    public void Toasts_come_one_after_the_other_while_the_game_stands_still() => Fresh.Run(() =>
    {
        Time.TimeScale = 0;
        var seen = new List<string>();
        MessageToast.Show("one", aHoldSecs: 1);
        MessageToast.Show("one", aHoldSecs: 1);
        MessageToast.Show("two", "more", "[00ff00]", 1);
        MessageToast.Show("three", aHoldSecs: 1);
        for (int i = 0; i < 400; i++)
        {
            if (Shown() is { Length: > 0 } text && text != seen.LastOrDefault()) seen.Add(text);
            // Taken away early, it does not come back, and the next one still has its full time.
            if (i == 100) MessageToast.Hide();
            Fresh.Steps();
        }
        Assert.Equal(["one", "two\n[00ff00]more", "three"], seen);
        Assert.Equal("", Shown());
    });
}
