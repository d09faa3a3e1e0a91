namespace DuridaRuvir;

public partial class Menu
{
    /// <summary>
    /// A strong card on an ordinary display gets the better picture at the very first start. From then on the player decides.
    /// </summary>
    public static void AutoSetGraphicsSettingFirstLaunch()
    {
        if (!AnalyticsService.IsFirstLaunch()) return;
        int maxDpi = AppSettingsService.GetIntVal("AutoGraphics.MaxDPI", 300, false),
            level = AppSettingsService.GetIntVal("AutoGraphics.SwitchToQualityLevel", 4, false);
        int texture = AppSettingsService.GetIntVal("AutoGraphics.MinTextureSize", 2048, false),
            memory = AppSettingsService.GetIntVal("AutoGraphics.MinGFXMemorySize", 256, false);
        var device = Platform.Device;
        if (device.DotsPerInch > maxDpi || device.MaxTextureSize < texture || device.GraphicsMemoryMegabytes < memory) return;
        // The document may know more levels than this game has.
        level = Math.Clamp(level, 0, Util.GetQualitySettingNames().Length - 1);
        UserSettings.Graphics = Util.GetQualitySettingNames()[level];
        UtilExt.SetGraphicsQuality(level);
        UtilExt.GA_LogEvent("FirstLaunch", "AutoGraphicsSetting", UserSettings.Graphics, evCode: "FlAG");
    }
}
