/*
 * Turns script steps into pointer and key events pushed to Input, as iterators that give up a
 * frame at each yield so that the game can take one event before the next comes. Press aims by a
 * button's name and checks who took the click; Drag and Strike send their events without checking.
 */
namespace DuridaRuvir;

public sealed partial class PlayScript
{
    private Vector2 _pointer;
    /// <summary>
    /// Static, so a script started later also keeps its distance from the last press of the one
    /// before.
    /// </summary>
    private static double _pressedAt = double.NegativeInfinity;
    /// <summary>An offer is read before it is taken.</summary>
    private const double LongestToRead = 1.5;

    private void Mouse(InputKind kind, Vector2 pixels)
    {
        _pointer = pixels;
        Input.Push(new InputEvent(kind, kind == InputKind.Move ? Key.None : Key.MouseLeft, pixels, Time.RealTime));
    }

    /// <summary>Goes there, presses, and lets go in the frame after; then looks whether it was this button that took the click.</summary>
    private IEnumerator<int> Press(Line line)
    {
        // A click that follows too soon would be taken for the same one.
        while (Button.IsSameClick(_pressedAt) && World.HasFocus) yield return 0;
        if (FindButton(line.Rest) is not { } button)
        {
            Fail(line, "no such button\n" + Describe());
            yield break;
        }
        for (double end = Time.RealTime + LongestToRead; Time.RealTime < end && button.Exists()
            && button is { Waits: true, Interactable: true };) yield return 0;
        if (!button.Interactable)
        {
            Fail(line, "the button is off\n" + Describe());
            yield break;
        }
        var before = Button.LastClicked;
        // Emptied so that whatever stands here after the release came from this click; the old
        // value returns if none did.
        Button.LastClicked = null;
        Mouse(InputKind.Move, Screen.ToPixels(button.Center));
        yield return 0;
        // Looked up before the press, since the click itself may change what lies there. It only
        // serves the failure text.
        var there = button.Exists() ? HitTest.At(button.Center) : default;
        if (button.Exists()) Mouse(InputKind.Down, Screen.ToPixels(button.Center));
        yield return 0;
        Mouse(InputKind.Up, _pointer);
        yield return 0;
        _pressedAt = Time.RealTime;
        var hit = Button.LastClicked;
        Button.LastClicked ??= before;
        if (hit is not null && hit == button.Node) yield break;
        var instead = hit ?? there.Button?.Node ?? there.Canvas?.Node;
        Fail(line, (instead is null || instead == button.Node ? "it takes no click" : $"'{instead.Path}' lies over it") + "\n"
            + Describe());
    }

    /// <summary>From the first place to the last; a tap has only one.</summary>
    private IEnumerator<int> Drag(float[] places, int frames, bool letGo = true)
    {
        // A tap's two numbers are both the first and the last pair, so it starts and ends in one
        // place.
        Vector2 from = Pixels(places), to = Pixels(places.AsSpan(^2..));
        Mouse(InputKind.Move, from);
        yield return 0;
        Mouse(InputKind.Down, from);
        yield return 0;
        // With 12 frames the last move lands exactly on the end; with 0 the loop, and its
        // division, is skipped.
        for (int i = 1; i <= frames; i++)
        {
            Mouse(InputKind.Move, Vector2.Lerp(from, to, i / (float)frames));
            yield return 0;
        }
        if (letGo) Mouse(InputKind.Up, to);
        yield return 0;
    }

    /// <summary>
    /// From the upper left with y down to the middle with y up: 640 360 gives 0, 0 and 0 0 gives
    /// -640, 360.
    /// </summary>
    private static Vector2 Pixels(ReadOnlySpan<float> place) => Screen.ToPixels(new Vector2(place[0] - 640, 360 - place[1]));

    /// <summary>
    /// Both events in one frame would show the edges, but IsDown would never be true.
    /// </summary>
    private IEnumerator<int> Strike(Key key)
    {
        Input.Push(new InputEvent(InputKind.Down, key, _pointer, Time.RealTime));
        yield return 0;
        Input.Push(new InputEvent(InputKind.Up, key, _pointer, Time.RealTime));
        yield return 0;
    }
}
