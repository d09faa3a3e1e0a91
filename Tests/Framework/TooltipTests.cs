/*
 * Shows a tip that pauses the game over the settings screen and sends it the same key twice. The
 * first press reaches the tip alone: the screen and the sound setting stay as they were. The
 * second reaches the screen, which Escape closes and Enter leaves open.
 */
using DuridaRuvir;

namespace Tests;

public class TooltipTests
{
    /// <summary>One press takes the tip away, the next one means the screen again.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void A_key_closes_the_tip_and_not_what_lies_under_it(Key key) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("Settings");
        var settings = UISettings.instance!;
        settings.Show();
        // Neither 0 nor 1, so the check after the press tells a restored scale from a reset one.
        Time.TimeScale = 0.5f;
        Fresh.Steps(30);
        bool sound = UserSettings.Sound;
        UIToolTip.Show("Look here", settings.Node.FindDeep("Sound")!, bPauseUnpause: true);
        Assert.Equal((true, 0f), (UIToolTip.IsOpen(), Time.TimeScale));
        Fresh.Steps(30);
        UIFixture.Press(key);
        Fresh.Steps(30);
        Assert.Equal((false, true, sound, 0.5f), (UIToolTip.IsOpen(), UISettings.IsActive(), UserSettings.Sound, Time.TimeScale));
        UIFixture.Press(key);
        Fresh.Steps(30);
        Assert.Equal(key == Key.Enter, UISettings.IsActive());
    });
}
