namespace DuridaRuvir;

/// <summary>
/// Whether the player can see a piece of a screen now: help stands only beside such pieces, and a lesson waits for them.
/// </summary>
public static class Sight
{
    public static bool IsSeen(this Node piece)
    {
        if (!piece.ActiveInTree) return false;
        for (var n = piece; n is not null; n = n.Parent)
        {
            if (n.LocalScale.X == 0 || n.LocalScale.Y == 0) return false;
            if (n.Get<Panel>() is { } p && (!p.Enabled || p.Alpha < 0.5f && n.Get<Pale>() is null)) return false;
            if (n.Get<UICamera>() is { Visible: false }) return false;
        }
        return true;
    }

    /// <summary>... and press it: nothing lies over it.</summary>
    public static bool IsInReach(this Button button) =>
        button.Interactable && button.Node.IsSeen() && UICamera.ButtonAt(button.Center) == button;
}
