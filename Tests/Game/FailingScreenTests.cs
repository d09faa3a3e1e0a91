/*
 * Makes each screen throw the first time it wakes, and checks that the player gets a message, can
 * go on, and reaches the screen at the next try. The hook in World.Waking notes each type in
 * Failed, which Opens reads to know whether a failure is still due. The test first walks from the
 * start into a match and back, then opens the remaining screens one by one through reflection.
 */
using System.Reflection;
using DuridaRuvir;

namespace Tests;

public class FailingScreenTests
{
    private static readonly HashSet<Type> Failed = [];

    /// <summary>Reads and closes one message after the other, as they come.</summary>
    private static void AnswerUntil(Func<bool> done)
    {
        // A limit on the messages turns an endless chain of failures into a failed test. The wait
        // may end with done and no dialog, hence the second look before pressing.
        for (int messages = 0; !done(); messages++)
        {
            Assert.True(messages < 40, "The messages never end");
            Fresh.StepUntil(() => DialogService.Get().IsDialogActive() || done(), 40);
            if (!done()) Fresh.Play("wait 0.5\nsee could not be opened\npress msgOK\nwait 0.5");
        }
    }

    private static void Opens<T>() where T : BaseScreen
    {
        // Must be read before opening, because the failure itself adds the type to Failed.
        bool fails = !Failed.Contains(typeof(T));
        BaseScreen.Open<T>(MenuScreen.instance);
        Fresh.StepUntil(static () => BaseScreen.Instance<T>() is { Node.ActiveInTree: true } || DialogService.Get().IsDialogActive(), 10,
            typeof(T).Name);
        Fresh.Steps(30);
        // The type stands on both sides only to name the screen when the check fails. A busy
        // indicator left on would block the player after the message.
        Assert.Equal((typeof(T), fails, false), (typeof(T), DialogService.Get().IsDialogActive(), UtilExt.bActivityIndicatorActive));
        if (fails)
        {
            AnswerUntil(static () => !DialogService.Get().IsDialogActive());
            Assert.True(MenuScreen.IsActive());
            // Goes round once more at most: the type is in Failed by now, so this time the screen
            // has to open.
            Opens<T>();
        }
        BaseScreen.HideAllActiveScreens();
        Fresh.Steps(60);
    }

    [Fact]
    public void A_screen_that_fails_on_waking_says_so_and_comes_at_the_next_try() => Fresh.Run(static () =>
    {
        World.Waking = static c =>
        {
            // Add is true only for a type not seen before, so each one throws once and wakes
            // normally afterwards.
            if (c is BaseScreen && Failed.Add(c.GetType())) throw new InvalidOperationException("Fails once");
        };
        Scenes.Load("Splash");
        AnswerUntil(static () => MenuScreen.instance is { uiCam: { Visible: true, Enabled: true } });
        // Some screens ask for a country first.
        PlayerProgressService.Get()!.SetCountrySelection("FR, France");
        // The way into the first match and back, pressing again whenever it failed.
        for (int tries = 0; !GameScreen.IsActive(); tries++)
        {
            Assert.True(tries < 5, "No way into the match");
            Fresh.Play("press Play");
            Fresh.StepUntil(static () => GameScreen.IsActive() || DialogService.Get().IsDialogActive());
            AnswerUntil(static () => !DialogService.Get().IsDialogActive());
        }
        Fresh.Play("wait 4\nuntil pause\nwait 1\npress pause\nwait 0.5\npress Menu");
        AnswerUntil(static () => MenuScreen.IsActive() || GMMenu.IsActive());

        var opens = typeof(FailingScreenTests).GetMethod(nameof(Opens), BindingFlags.Static | BindingFlags.NonPublic)!;
        var screens = typeof(BaseScreen).Assembly.GetTypes().Concat(typeof(MenuScreen).Assembly.GetTypes())
            .Where(static t => t.IsSubclassOf(typeof(BaseScreen)) && Scenes.LaidOutBy(t) is not (null or "Game")).ToList();
        // Drops a screen that another in the list derives from, leaving the derived one to be
        // opened.
        screens.RemoveAll(t => screens.Exists(other => other.IsSubclassOf(t)));
        // Without wrapping, a failed assertion arrives as itself and not inside a
        // TargetInvocationException.
        foreach (var type in screens) opens.MakeGenericMethod(type).Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        // Proves that each screen in the list did fail once, so none passed merely by opening
        // well.
        Assert.Empty(screens.Except(Failed));
        Assert.All(Fresh.TakeErrors(), static e => Assert.Contains("Fails once", e));
    });
}
