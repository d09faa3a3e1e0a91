/*
 * Plays the options through the menus twice over one data folder, to show that ten cricket
 * settings outlive a restart. The first run starts from the defaults, presses each row or button
 * once and compares; the second starts from the Splash scene and must find the same ten values.
 * Both compare against Options, whose order the expected strings repeat.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What the player sets for the second sport is there only while somebody bats, and stays as it was left.</summary>
public class CricketOptionsTests
{
    private static string Options => string.Join(' ', UserSettings.PlaySpeed, UserSettings.SwipeSpeed, UserSettings.SpeedUnits,
        UserSettings.RunRateType, UserSettings.UseReady, UserSettings.TillBoundary, UserSettings.FPSCheck, UserSettings.FieldMapSize,
        UserSettings.BallSpeedSize, UserSettings.UndoDeliverySize);

    [Fact]
    public void Ten_options_are_after_a_restart_as_they_were_left()
    {
        // Each value is one press away from its default, such as the ball speed size going from 1
        // to 0.
        const string changed = "VerySlow Fast KMPH RunsPerDelivery False True False 1.2 0 0.5";
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            NetsTests.Open();
            TutorialService.bKnowsAll = true;
            Assert.Equal("Fast Medium MPH RunsPerOver True False True 1 1 1", Options);
            UISettings.LoadAndShow(null);
            Fresh.Play("until Settings\nwait 0.5");
            foreach (var row in new[] { "PlaySpeed", "SwipeSpeed", "SpeedUnits", "RunRate", "Ready", "TillBoundary", "FPSCheck" })
                Fresh.Play($"press {row}\nwait 0.2");
            // A result other than null means the press did not succeed: Graphics must be out of
            // reach while the nets are open, just as PlaySpeed must be in the second run.
            Assert.NotNull(PlayScript.Run("press Graphics"));
            Fresh.Play("press Match layout\nwait 1\npress OnBtnFieldingMap\nwait 0.2\npress OnBtnBallSpeed\nwait 0.2\n"
                + "press OnBtnUndoDelivery\nwait 0.2");
            Assert.Equal(changed, Options);
        }, data);
        Fresh.Run(() =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 0.5\npress Settings\nuntil Graphics\nwait 0.5");
            Assert.Equal(changed, Options);
            Assert.NotNull(PlayScript.Run("press PlaySpeed"));
            Fresh.Play("press Match layout\nwait 1");
            Assert.NotNull(PlayScript.Run("press OnBtnFieldingMap"));
        }, data);
    }
}
