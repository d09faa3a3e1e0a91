using DuridaRuvir;

namespace Tests.Framework;

public class AccountTests
{
    [Fact]
    public void Who_signs_in_finds_everything_on_the_second_computer_and_leaves_an_empty_one()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Anna", () =>
        {
            Computer.Scores(7);
            Computer.SignsIn();
            Assert.Equal(20 + 25, CommodityService.GetHCBalance());
            Assert.Equal("Anna", PlayerProgressService.GetSocialName(false));
            Fresh.Play("until 25 diamonds\npress OK\nwait 0.5\nsee Sign out of Google");
            // The present was given after the copy was made.
            Computer.Syncs();
        });
        Computer.On(second, "Anna", () =>
        {
            Assert.Equal(0, Computer.Goals);
            Computer.SignsIn();
            Assert.Equal((7, 45), (Computer.Goals, CommodityService.GetHCBalance()));
            Computer.Scores(2);
            Fresh.Play("until Sign out of Google\nwait 0.5\npress Sign out of Google\nwait 0.5\nsee waits online\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
            Fresh.Steps(30);
            Assert.Equal((0, 20, ""), (Computer.Goals, CommodityService.GetHCBalance(), PlayerProgressService.GetSocialId()));
        });
        // Signed in as before the restart, without a question; what was played elsewhere is there.
        Computer.On(first, "Anna", () =>
        {
            Assert.Equal("Anna", PlayerProgressService.GetSocialName(false));
            Computer.Syncs();
            Assert.Equal(9, Computer.Goals);
        });
        Computer.On(second, "Bert", static () => Assert.Equal(0, Computer.Goals));
    }
}
