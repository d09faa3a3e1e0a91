/*
 * Shows one child of its node at a time and moves on after a delay, starting over after the last.
 * FirstFrame hides the children but the first and sets the first timer; RotateVisibility then sets
 * the next one itself, so the chain goes on by itself.
 */
namespace DuridaRuvir;

/// <summary>Shows its children one after another: <c>--scene RotateTest</c> goes through all backdrops of the menus.</summary>
public sealed class RotateChildVisibility : Component
{
    public float delay { get; set; } = 1;
    private int iVisibleChild;

    [Scene("RotateTest")]
    private static void Layout(Scene scene)
    {
        var stage = scene.Add("Stage");
        Resources.Instantiate("Stadium", stage);
        stage.Add("Backdrops", static n =>
        {
            n.Add<RotateChildVisibility>(static r => r.delay = 2);
            foreach (var path in Resources.TemplatePaths.Where(static p => p.StartsWith("Backdrops/", StringComparison.Ordinal)).Order())
                Resources.Instantiate(path, n);
        });
    }

    protected override void FirstFrame()
    {
        // Without children no timer is set, which keeps RotateVisibility from taking a remainder
        // by zero.
        if (Node.ChildCount == 0) return;
        foreach (var child in Node.Children) child.SetActive(false);
        Node.Child(0).SetActive(true);
        CallAfter(delay, RotateVisibility);
    }

    private void RotateVisibility()
    {
        Node.Child(iVisibleChild).SetActive(false);
        // The remainder leads back to the start: with three children 0, 1, 2 and then 0 again.
        iVisibleChild = (iVisibleChild + 1) % Node.ChildCount;
        Node.Child(iVisibleChild).SetActive(true);
        CallAfter(delay, RotateVisibility);
    }
}
