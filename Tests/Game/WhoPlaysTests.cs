/*
 * Checks that the picture of a signed-in player appears in the mode menu, on the cup's card and on
 * its win screen, and that it is gone after signing out. Looks opens the three screens in turn and
 * asks IsPhotoSeen at each. A second test follows the way from the mode menu to the settings and
 * back.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Whoever has signed in with a picture sees it wherever his flag stands for him.</summary>
public class WhoPlaysTests
{
    private static bool IsPhotoSeen => UICamera.Active.Any(static c => c.Visible && c.Node.GetAllBelow<PlayerPhoto>().Any(static p =>
        p.Node.ActiveInTree));

    [Fact]
    public void The_players_picture_stands_in_the_mode_menu_on_the_cups_card_and_at_its_win()
    {
        var data = Fresh.Folder();
        Computer.On(data, "Pia Picture", static () =>
        {
            Looks(false);
            UISettings.LoadAndShow(null);
            Computer.SignsIn();
            Fresh.Play("until OK\nwait 0.5\npress OK\nwait 0.5");
            Looks(true);
        });
        // The same folder is used again, so the picture must be there without a new sign-in.
        Computer.On(data, "Pia Picture", static () =>
        {
            Looks(true);
            PlayerProgressService.LogOutOfAllSocialNWs();
            Fresh.StepUntil(static () => PlayerProgressService.IsFullyLoggedOutOfAllSocialNW());
            Looks(false);
        });
    }

    private static void Looks(bool signedIn)
    {
        Images.Codec = new ImageCodec();
        UISettings.instance!.Hide(false);
        foreach (var (show, name) in new (Action, string)[]
        {
            (static () => GMMenu.LoadAndShow(GameMode.PenaltySaveTurbo), "menu"),
            (static () => TournamentCardScreen.LoadAndShow(ShootoutTests.Cup, null, null), "card"),
            (static () => TournamentWinScreen.LoadAndShow(ShootoutTests.Cup), "win"),
        })
        {
            Fresh.Steps(30);
            show();
            Fresh.Steps(90);
            // The picture may come later than its screen, so only its presence is waited for; its
            // absence is judged after the 90 steps.
            if (signedIn) Fresh.StepUntil(static () => IsPhotoSeen, what: name);
            Assert.Equal((name, signedIn), (name, IsPhotoSeen));
            // Closes what is open, or a picture on this screen would count for the next one.
            foreach (var s in BaseScreen.GetActive()) s.Hide(false);
        }
        Fresh.Steps(30);
    }

    [Fact]
    public void The_mode_menu_leads_to_the_settings_only_while_something_waits_there() => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5\npress Save Turbo\nuntil Back\nwait 0.5");
        // A result other than null means that the press failed: there is no way to the settings
        // yet. The page added below opens it when the menu is shown again.
        Assert.NotNull(PlayScript.Run("press Settings"));
        Fresh.Play("press Back\nuntil Settings\nwait 0.5");
        AppSettingsService.Get()!.Add(Json.Parse("""{"URLs":{"FBPage":"https://pages.example/penalty"} }""")!);
        Fresh.Play("press Save Turbo\nuntil Back\nwait 0.5\npress Settings\nuntil Graphics\nwait 0.5\npress Back\nwait 0.5\nsee Save");
        Assert.True(BaseScreen.Instance<GMMenu>()!.Node.ActiveInTree);
    });
}
