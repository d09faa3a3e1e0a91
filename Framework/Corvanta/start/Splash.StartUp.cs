namespace DuridaRuvir;

// The start-up, step by step.
public partial class Splash
{
    protected virtual void ShowMenu() => Menu.s_Show(null);
    /// <summary>Kept dark while the menu is put together under the splash.</summary>
    protected virtual UICamera? MenuCamera => Menu.instance.OrNull()?.uiCam;

    private async Routine CheckPixel()
    {
        lstProgressOps.Clear();
        SetProgress(5, "", 0);
        await PlayInitAnim();
        // The stadium is seen first.
        await Wait.NextFrame;
        SetProgress(25, "Firebase Initialize");
        UtilExt.GA_LogScreen("Splash");
        if (!CheckForWriteAndSpace()) await corWaitForRoom();
        await corDelayedInit(25);
        if (FrameworkServices.Missing is { } service)
        {
            await corSayMissing(service);
            Platform.Exit();
            return;
        }
        PlayerProgressService.bAllServicesCreated = true;
        // The lamps are heard going on.
        if (Scenes.Find("SoundList") is null) Scenes.Load("SoundList");

        if (Deployment.ReadsPixels)
        {
            SetProgress(30, "CheckPixel: bReadPixelsCheck");
            await corReadPixels();
        }
        double splashStart = Time.RealTime;
        float from = Progress;
        bool menu = false;
        // Without the menu there is no game: it gets a second chance.
        for (int tries = 0; tries < 2 && !menu; tries++)
        {
            var load = Scenes.LoadAsync(menuScene);
            while (load is { IsDone: false })
            {
                SetProgress(from + 30 * load.Progress, "CheckPixel: LoadMenu");
                await Wait.NextFrame;
            }
            BaseScreen.DiscardUnlessAwake(load);
            menu = load?.Scene is not null;
        }
        if (!menu)
        {
            await corSayMissing(menuScene);
            Platform.Exit();
            return;
        }
        Menu.instance.OrNull()?.DoAllDelayedLoads(lstProgressOps);
        await WaitForScreensToLoad(Progress, 80);
        foreach (var load in lstProgressOps)
        {
            BaseScreen.DiscardUnlessAwake(load);
            if (load.Scene is null) await corSayMissing(load.Name);
        }

        SetProgress(80, "CheckPixel: splashHoldTime");
        DialogService.Get().PrefetchMessageDialog();
        while (Time.RealTime - splashStart < splashHoldTime) await Wait.NextFrame;
        SetProgress(90, "CheckPixel: PlayerProgressService, BrandPlacementService");
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        AnalyticsService.SetFirstLaunchFlag();

        if (newcomer) await Wait.Frames(waitFramesLoadDone);
        ShowMenu();
        if (MenuCamera is { } hidden) hidden.Visible = false;
        // The menu's first frame is the longest; it comes behind the splash.
        await Wait.Frames(newcomer ? waitFramesShowDone : 2);
        SetProgress(100, "CheckPixel: menu");
        // Those who know the game wait for no ball: it comes to the foot while the menu comes in.
        while (newcomer && !BarIsFull) await Wait.NextFrame;

        AdsService.ShowFixedBanner();
        // Its words stay where the menu has them, the rest of the menu joins them.
        ScreenMotion.Remember(Node.Find("Fade")!);
        Node.Need<UICamera>().Visible = false;
        if (MenuCamera is { } shown)
        {
            shown.Visible = true;
            shown.Node.GetBelow<ScreenMotion>()?.Restart();
            shown.Node.GetBelow<SplashShade>()?.Spread();
        }
        UtilExt.StopActivityIndicator();
        AnalyticsService.MenuLoaded();
        UtilExt.SetFirebaseUserProperties();
        while (!BarIsFull) await Wait.NextFrame;
        var scene = Node.Scene;
        TimerService.m_Instance.ExecuteOnNextUpdate(() =>
        {
            // What a service moved to the lasting nodes stays, and so does the backdrop of the menus.
            foreach (var root in rootGOs)
                if (root.Exists() && root.Scene == scene && root != s_uiRootSplash) root.Destroy();
        });
    }

    /// <summary>A scanner may hold the folder for a moment, or somebody makes room: then the start goes on by itself.</summary>
    private static async Routine corWaitForRoom()
    {
        UtilExt.GA_LogEvent("InsufficientSpaceOrAccess", "LaunchFail");
        await Wait.RealSeconds(1);
        while (!CheckForWriteAndSpace())
        {
            DialogService.Get().ShowMessge(Loc("msgWriteChkTitle"), Loc("msgWriteChkBody"), MessageBoxType.None);
            await Wait.RealSeconds(1);
        }
        DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
    }

    /// <summary>Ends when all loads are done.</summary>
    protected virtual async Routine WaitForScreensToLoad(float progressStart, float progressEnd)
    {
        float average;
        do
        {
            average = lstProgressOps.Count == 0 ? 1 : lstProgressOps.Average(static l => l.Progress);
            if (lstProgressOps.Count > 0) SetProgress(progressStart + average * (progressEnd - progressStart), "Loading Scenes");
            await Wait.NextFrame;
        }
        while (average < 1);
    }

    /// <summary>Nothing waits for ever for a scene that cannot be had: the player is told which one it is.</summary>
    private static async Routine corSayMissing(string sceneName)
    {
        await Wait.Until(static () => !DialogService.Get().IsDialogActive());
        await DialogService.Get().corShowMessge(Loc("Error"), UtilExt.WhyMissing(sceneName), MessageBoxType.OK,
            static _ => { });
    }
}
