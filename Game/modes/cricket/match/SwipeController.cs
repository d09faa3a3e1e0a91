namespace DuridaRuvir;

/// <summary>A field of the display on which a finger drags and taps.</summary>
public sealed class SwipeController : Component
{
    public interface Observer
    {
        /// <param name="delta">From where the pointer is to where it was.</param>
        void OnSwipeDrag(Vector3 delta);
        void OnSwipeMouseUp();
        void OnTap();
    }

    public Observer? observer;
    /// <summary>A pointer that moved farther did not tap.</summary>
    public float tapMaxDeltaInch = 0.1f;
    public Vector3 prevMousePos, mouseDownPos;
    public bool m_IsDragging;

    /// <summary>Ends a drag.</summary>
    public void Reset() => m_IsDragging = false;
}
