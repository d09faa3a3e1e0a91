namespace DuridaRuvir;

/// <summary>A field of the display on which a finger drags and taps.</summary>
public sealed class SwipeController : Component
{
    public interface Observer
    {
        /// <param name="delta">From where the pointer is to where it was, in inches, faster or slower as the player likes it.</param>
        void OnSwipeDrag(Vector3 delta);
        void OnSwipeMouseUp();
        void OnTap();
    }

    /// <summary>Of a screen that does not know.</summary>
    private const float UsualDotsPerInch = 160;

    public Observer? observer;
    /// <summary>A pointer that moved farther did not tap.</summary>
    public float tapMaxDeltaInch = 0.1f;
    /// <summary>On the canvas.</summary>
    public Vector3 prevMousePos, mouseDownPos;
    public bool m_IsDragging;

    /// <summary>Ends a drag.</summary>
    public void Reset() => m_IsDragging = false;

    protected override void Update()
    {
        var pointer = new Vector3(Input.Pointer, 0);
        if (Input.Pressed(Key.MouseLeft))
        {
            if (UITutorial.IsBlockTouches()) return;
            if (IsMine(Input.Pointer)) (m_IsDragging, prevMousePos, mouseDownPos) = (true, pointer, pointer);
        }
        float dpi = Platform.Device.DotsPerInch, inch = Screen.Scale / (dpi > 0 ? dpi : UsualDotsPerInch);
        if (m_IsDragging && Input.IsDown(Key.MouseLeft))
        {
            observer?.OnSwipeDrag((prevMousePos - pointer) * (UserSettings.GetSwipeSpeedFactor() * inch));
            prevMousePos = pointer;
        }
        if (!Input.Released(Key.MouseLeft)) return;
        if (m_IsDragging) observer?.OnSwipeMouseUp();
        m_IsDragging = false;
        if (Vector3.Distance(mouseDownPos, pointer) * inch < tapMaxDeltaInch) observer?.OnTap();
    }

    /// <summary>On the field, and on no button that lies over it.</summary>
    private bool IsMine(Vector2 place)
    {
        if (!Node.IsSeen() || UICamera.ButtonAt(place) is not null) return false;
        foreach (var part in Node.Components)
            if (part is Widget w)
            {
                var local = Node.InverseTransformPoint(new Vector3(place, 0));
                if (w.LocalRect.Contains(new Vector2(local.X, local.Y))) return true;
            }
        return false;
    }
}
