namespace DuridaRuvir;

/// <summary>
/// A place on the screen where one thing is on show at a time.
/// Nobody gives it back: it is free as soon as whatever was there is out of sight.
/// </summary>
public sealed class Spot
{
    /// <summary>The middle of the upper edge: the new score, toasts, the star banner.</summary>
    public static readonly Spot Top = new();
    /// <summary>The upper right corner. What always stands there <see cref="MakesRoom"/>.</summary>
    public static readonly Spot Corner = new();

    /// <summary>Stands at a place until something more urgent needs it.</summary>
    public interface Guest
    {
        /// <summary>Goes out of sight, at once or as soon as it can.</summary>
        void GiveWay();
    }

    private readonly List<Node> claims = new(4);
    private Node? taken;
    private Guest? guest;

    public bool IsFree => !IsClaimed && !IsShown(taken);
    private bool IsClaimed => claims.Exists(static n => IsShown(n));

    /// <summary>Asked before the node is shown. False while another piece stands there.</summary>
    /// <param name="overPause">It tells of the screen over a match, and what the match has there is covered.</param>
    public bool Take(Node node, Guest guest, bool overPause = false)
    {
        if (IsClaimed && !(overPause && BaseScreen.OnTop is { IsMatch: false }) || taken != node && IsShown(taken)) return false;
        (taken, this.guest) = (node, guest);
        return true;
    }

    /// <summary>For what is on show already and cannot wait.</summary>
    public void Claim(Node node)
    {
        claims.RemoveAll(static n => !IsShown(n));
        if (!claims.Contains(node)) claims.Add(node);
        Clear();
    }

    /// <summary>Sends the guest away.</summary>
    public void Clear()
    {
        if (IsShown(taken)) guest!.GiveWay();
    }

    private static bool IsShown(Node? n) => n is { ActiveInTree: true } && n.GetAbove<UICamera>() is not { Visible: false };
}
