/*
 * Builds the cricket part of the screen on first need and afterwards only switches it on and off.
 * The buttons stay null until then, which the update methods in this class allow for. Each row
 * pairs a sample with the button that resizes it.
 */
namespace DuridaRuvir;

// Three more sizes, along the foot, while somebody bats.
public sealed partial class UICustomizeHUD
{
    private const float SmallWidth = 384, SmallSample = 88;

    private Node place = null!;
    private Node? goCricket;
    private Button? btnFieldMap, btnBallSpeed, btnUndoDelivery;

    private void ShowCricket(bool shows)
    {
        if (shows && goCricket is null) LayOutCricket();
        goCricket?.SetActive(shows);
    }

    private void LayOutCricket()
    {
        // Assigned first, because Add hangs its rows on it.
        goCricket = new Node("Cricket");
        btnFieldMap = Add("Field", "flag", 0, nameof(OnBtnFieldingMap));
        btnBallSpeed = Add("BallSpeed", "speed", 1, nameof(OnBtnBallSpeed));
        btnUndoDelivery = Add("UndoDelivery", "undo", 2, nameof(OnBtnUndoDelivery));
        goCricket.Parent = place;
        goCricket.LocalPosition = Vector3.Zero;

        Button Add(string sample, string icon, int column, string click)
        {
            // Columns start at 40, 448 and 856, since each is 384 wide with a gap of 24.
            var row = goCricket.Group(sample + " row").At(40 + column * (SmallWidth + 24), 606);
            // The icon of 60 is centred on its group's origin, so it grows evenly to all sides.
            row.Group(sample).At(SmallSample / 2, SmallSample / 2).Icon(icon, 60, Palette.Chalk).At(-30, -30);
            return row.Button(ButtonKind.Blue, "Size:", "next", click, SmallWidth - SmallSample - 8, 60, 21).Named(click)
                .At(SmallSample + 8, 14);
        }
    }
}
