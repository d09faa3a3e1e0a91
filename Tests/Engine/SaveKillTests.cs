/*
 * Expects `SaveKills` to report no loss over a hundred kills; the count of saves keeps an idle run
 * from passing.
 */
using DuridaRuvir;

namespace Tests;

public class SaveKillTests
{
    [Fact]
    public void A_hundred_kills_in_the_midst_of_saving_lose_nothing()
    {
        Assert.Empty(SaveKills.Run(100, Fresh.Folder(), out int saves));
        Assert.True(saves > 100, $"only {saves} saves");
    }
}
