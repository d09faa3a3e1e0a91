namespace DuridaRuvir;

/// <summary>The 27 squares of the goal mouth, numbered from the striker's lower left.</summary>
public static class Cells
{
    public const float Width = 7.32f, Height = 2.44f;
    /// <summary>How far before the line a keeper meets the ball.</summary>
    public const float SavedBefore = 0.38f;

    /// <summary>In metres, on the goal line.</summary>
    public static Vector2 Middle(int cell) => new((cell % 9 - 4) * Width / 9, (cell / 9 + 0.5f) * Height / 3);
}
