using DuridaRuvir;

namespace Tests;

public class AutoGraphicsTests
{
    /// <summary>Which quality a machine gets at its first start, and that the second leaves it as it is.</summary>
    [Theory]
    [InlineData(300, 2048, 256, "High")]
    [InlineData(320, 8192, 4096, "Medium")]
    [InlineData(96, 2047, 4096, "Medium")]
    [InlineData(96, 8192, 255, "Medium")]
    // Without a card the program starts with the better picture, and keeps it.
    [InlineData(96, 8192, 0, "High", 2)]
    public void A_strong_card_gets_the_better_picture_once(float dpi, int texture, int memory, string expected, int first = 1)
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Quality.Level = first;
            Platform.Device = new TestDevice { DotsPerInch = dpi, MaxTextureSize = texture, GraphicsMemoryMegabytes = memory };
            Scenes.Load("Empty");
            Fresh.Play("until Settings\nwait 1");
            Assert.Equal(expected, Quality.Names[Quality.Level]);
            // The player's own choice stands.
            UserSettings.SetNextGraphicsQuality();
            Assert.NotEqual(expected, UserSettings.Graphics);
            Prefs.SetText("test", UserSettings.Graphics);
        }, data);
        Fresh.Run(() =>
        {
            Quality.Level = first;
            Platform.Device = new TestDevice { DotsPerInch = 96, MaxTextureSize = 8192, GraphicsMemoryMegabytes = 4096 };
            Scenes.Load("Empty");
            Fresh.Play("until Settings\nwait 1");
            Assert.Equal(Prefs.GetText("test", ""), Quality.Names[Quality.Level]);
        }, data);
    }
}
