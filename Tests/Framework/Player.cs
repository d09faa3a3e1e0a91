using DuridaRuvir;

namespace Tests;

/// <summary>A player with every service around, as the start of the game leaves them, but without a screen.</summary>
internal static class Player
{
    /// <param name="late">A further row at the end of the list.</param>
    public static void Arrives(Action? late = null)
    {
        foreach (var start in GameServices.All) start();
        Fresh.Steps(30);
        Assert.False(PlayerProgressService.IsInitialized());
        FrameworkServices.Start(late is null ? [] : [late]);
    }

    public static void IsReady()
    {
        Fresh.StepUntil(PlayerProgressService.IsInitialized, 2);
        AnalyticsService.SetFirstLaunchFlag();
    }

    public static void ArrivesAndIsReady()
    {
        Arrives();
        IsReady();
    }

    /// <summary>New settings arrive while the game runs.</summary>
    public static void GetsSettings(string json)
    {
        var doc = Json.Parse(json)!;
        doc["build_version"] = Util.GetVersion();
        Assert.True(AppSettingsService.Get()!.ApplyNewAppSettings(doc.ToString(), "test"));
        Fresh.Steps(2);
    }

    /// <summary>Everything that is changed is in the document, and the document on the disk.</summary>
    public static void Saves()
    {
        PlayerProgressService.Get()!.Save(bLastSaveFrameCheckON: false);
        PlayerProgressService.Get()!.FinishSaving();
    }
}
