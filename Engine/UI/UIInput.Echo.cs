namespace DuridaRuvir;

/// <summary>
/// The second half of a double click is meant for the button that got the first, not for what that has just opened or uncovered.
/// </summary>
internal static partial class UIInput
{
    private const float EchoReach = 48;

    private static Button? _first;
    private static InputDevice _firstBy;
    private static Vector2 _firstPlace;
    private static Rect _firstBounds;
    private static double _firstAt;
    private static int _cameBefore;

    private static void Act(Button b, Vector2 place)
    {
        (_first, _firstBy, _firstPlace, _firstBounds) = (b, Input.LastDevice, place, b.Bounds);
        (_firstAt, _cameBefore) = (Time.RealTime, Button.Comings);
        b.Click();
    }

    private static bool IsEcho(Button b, Vector2 place)
    {
        if (_first is not { } first || ReferenceEquals(first, b) || first.GoesOn && b.GoesOn) return false;
        if (Input.LastDevice != _firstBy) return false;
        if (_firstBy == InputDevice.Mouse && !_firstBounds.Contains(place)
            && Vector2.DistanceSquared(place, _firstPlace) > EchoReach * EchoReach) return false;
        if (b.Came > _cameBefore) return Input.IsEcho(_firstAt, b.CameAt);
        return Time.RealTime - _firstAt <= Input.EchoSecs && (!first.CanClick || first.Canvas is not { TakesTouch: true });
    }
}
