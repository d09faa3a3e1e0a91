namespace DuridaRuvir;

public enum TextAlign { Left, Center, Right }
public enum Overflow
{
    /// <summary>The widget takes the size of its text.</summary>
    Resize,
    /// <summary>Shrinks to 80 % of the size, then wraps, to stay inside Width.</summary>
    Fit,
    /// <summary>Wraps at Width; the height follows.</summary>
    Wrap,
    /// <summary>Like Resize, but smaller where a line would be wider than the Width that was set. Breaks only where the text does.</summary>
    Shrink,
    /// <summary>One line, cut at Width.</summary>
    Clip,
}

/// <summary>
/// Text. Understands line breaks and inline colours: [rrggbb]...[-]. <see cref="PrintedSize"/> is right as soon as the text is set.
/// Setting an equal text costs nothing.
/// </summary>
public sealed partial class Label : Widget
{
    public partial string Text { get; set; }
    /// <summary>Sets the text from characters without making a string unless it changed.</summary>
    public partial void SetText(ReadOnlySpan<char> text);
    public partial void SetNumber(long value);
    public partial float Size { get; set; }
    public partial Face Face { get; set; }
    public partial bool Italic { get; set; }
    public partial TextAlign Align { get; set; }
    public partial Overflow Overflow { get; set; }
    /// <summary>Share of the size added between letters (-0.025 for screen words).</summary>
    public partial float Tracking { get; set; }
    /// <summary>Distance of lines as a share of the size.</summary>
    public partial float LineHeight { get; set; }
    public partial int MaxLines { get; set; }
    /// <summary>Prints capitals whatever the text says.</summary>
    public partial bool Caps { get; set; }
    public partial Color OutlineColor { get; set; }
    /// <summary>Canvas units; 0 for none.</summary>
    public partial float OutlineWidth { get; set; }
    /// <summary>Size of the printed text in canvas units.</summary>
    public partial Vector2 PrintedSize { get; }
    /// <summary>The <see cref="Size"/>, or the smaller one that the text had to take.</summary>
    public partial float ShownSize { get; }
}

/// <summary>An icon, flag or other drawing by its path ("icon/ball", "flag/FI"). Height counts; the width follows the drawing unless it is set.</summary>
public sealed partial class Sprite : Widget
{
    public partial string Name { get; set; }
    /// <summary>Turned left and right.</summary>
    public partial bool Mirror { get; set; }
    /// <summary>Shows only this share of the width or height from the left or bottom: progress.</summary>
    public partial float Fill { get; set; }
    public partial bool FillVertical { get; set; }
}

/// <summary>A rounded rectangle, the stuff that plates, cards and buttons are made of. Crisp at any size.</summary>
public sealed partial class Box : Widget
{
    public partial float Radius { get; set; }
    /// <summary>Off rounds only the upper corners.</summary>
    public partial bool RoundBottom { get; set; }
    /// <summary>A line inside the edge; 0 for none.</summary>
    public partial float Border { get; set; }
    public partial Color BorderColor { get; set; }
    /// <summary>Height of the solid base under it ("press me"); drawn below the rectangle in <see cref="BaseColor"/>.</summary>
    public partial float Base { get; set; }
    public partial Color BaseColor { get; set; }
    /// <summary>Runs from <see cref="Widget.Color"/> at the left (or top) to this at the right (or bottom).</summary>
    public partial Color? GradientTo { get; set; }
    public partial bool GradientDown { get; set; }
}

/// <summary>A texture: a photo, a captured frame, a downloaded picture.</summary>
public sealed partial class Picture : Widget
{
    public partial Texture? Texture { get; set; }
    /// <summary>Part of the texture shown, 0 to 1, y up.</summary>
    public partial Rect Part { get; set; }
    /// <summary>Rounds the picture's corners.</summary>
    public partial float Radius { get; set; }
}

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>
/// Takes clicks in the rectangle of the widget on its node (or its own size). Sends <see cref="Message"/> to <see cref="Target"/>, looked up at
/// that moment; without a target, to the nearest component at or above it that has such a method. One click in 15 frames. Reached by mouse, keys and pad; the visible focus is drawn by whoever listens to <see cref="Look"/>.
/// </summary>
public sealed partial class Button : Component
{
    /// <summary>Method name (nameof); called without arguments, or with this button if it takes one.</summary>
    public string Message { get; set; } = "";
    /// <summary>Component that answers, or a node (any of its components).</summary>
    public EngineObject? Target { get; set; }
    /// <summary>Called besides the message.</summary>
    public Action? Clicked { get; set; }
    /// <summary>Whatever the owner wants to find again: a row's item, an index.</summary>
    public object? UserData { get; set; }
    public partial bool Interactable { get; set; }
    public partial ButtonState State { get; }
    public partial bool HasFocus { get; }
    /// <summary>Called when state or focus changed.</summary>
    public Action<Button>? Look { get; set; }
    /// <summary>Counts at the press, not at the release: for the tap that stops a highlight.</summary>
    public bool OnPress { get; set; }
    /// <summary>Left out when keys and pad move the focus.</summary>
    public bool SkipFocus { get; set; }
    /// <summary>Gets the focus when its screen opens; without one the first button does.</summary>
    public bool FirstFocus { get; set; }
    /// <summary>Reached by keys and pad, but never where the focus starts while there are others: back and close.</summary>
    public bool LastToFocus { get; set; }
    /// <summary>Own size, for a node without a widget; <see cref="Pivot"/> tells where it lies on the node.</summary>
    public float Width { get; set; }
    public float Height { get; set; }
    public Pivot Pivot { get; set; }
    /// <summary>Extra room around the rectangle that still counts as a hit.</summary>
    public float Margin { get; set; }

    /// <summary>As if the player clicked; respects the 15 frames.</summary>
    public partial void Click();
    public partial void TakeFocus();

    /// <summary>The node of the last button clicked.</summary>
    public static Node? LastClicked { get; internal set; }
    /// <summary>Told of every click, before its message.</summary>
    public static Action<Button>? AnyClicked { get; set; }
}

/// <summary>A check box or switch: the button on its node turns it (one is added where there is none). Boxes with the same <see cref="Group"/> other than 0 under one canvas are radio buttons.</summary>
public sealed partial class CheckBox : Component
{
    public partial bool Checked { get; set; }
    public partial void SetWithoutNotify(bool on);
    public int Group { get; set; }
    public Action<bool>? Changed { get; set; }
}

/// <summary>Set by dragging, by the wheel and by arrow keys.</summary>
public sealed partial class Slider : Component
{
    /// <summary>0 to 1.</summary>
    public partial float Value { get; set; }
    public int Steps { get; set; }
    public float Width { get; set; } = 200;
    public float Height { get; set; } = 40;
    public Pivot Pivot { get; set; }
    public Node? Thumb { get; set; }
    public Widget? Filled { get; set; }
    public Action<float>? Changed { get; set; }
}

/// <summary>One line to type in: a click, Enter or the pad opens it, Enter submits, Escape takes the old text back.</summary>
public sealed partial class TextField : Component
{
    /// <summary>The field that takes typed text now.</summary>
    public static TextField? Editing { get; private set; }
    public partial string Text { get; set; }
    public int MaxLength { get; set; } = 100;
    public Label? Label { get; set; }
    public string Hint { get; set; } = "";
    public Action<string>? Submitted { get; set; }
    public partial bool IsEditing { get; }
}

/// <summary>
/// A panel whose content the player drags, wheels or steps through; keeps it in bounds and springs to a place. What is seen is the clip
/// rectangle of the <see cref="Panel"/> on its node.
/// </summary>
public sealed partial class DragPanel : Component
{
    /// <summary>The node that moves; the first child unless it is set.</summary>
    public Node? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>Room of the whole content in its own space, where only a part of it stands there; null measures what is there.</summary>
    public partial Rect? Extent { get; set; }
    public partial void SpringTo(Vector2 contentPosition);
    /// <summary>So that the node lies in view.</summary>
    public partial void ScrollTo(Node child);
    public partial void ResetPosition();
}

/// <summary>
/// Lays children out in a line, each after its own size; with <see cref="Columns"/> the line breaks and columns line up.
/// <see cref="Pivot"/> is the point of the whole that lies on the node. Rows that come, go or change places are laid out before the frame
/// is drawn; call <see cref="Reposition"/> to have it at once.
/// </summary>
public sealed partial class Table : Component
{
    public int Columns { get; set; }
    public Vector2 Gap { get; set; } = new(8, 8);
    public bool Vertical { get; set; }
    public bool SkipInactive { get; set; } = true;
    public bool SortByName { get; set; }
    public Pivot Pivot { get; set; } = Pivot.TopLeft;
    /// <summary>Children of different sizes stand in the middle across the line, not at its start.</summary>
    public bool Centered { get; set; }
    /// <summary>Also lays out again by itself when a child grew or shrank.</summary>
    public bool Watch { get; set; }
    public partial void Reposition();
    /// <summary>Lays out now if the rows or their sizes changed since the last time.</summary>
    public partial void RepositionIfChanged();
    public void RepositionLater() => Dirty = true;
    internal bool Dirty = true;
    /// <summary>Size of the laid out content.</summary>
    public Vector2 ContentSize { get; internal set; }
}

/// <summary>Lays children out in equal cells, before a frame is drawn in which they are others than before.</summary>
public sealed partial class Grid : Component
{
    public float CellWidth { get; set; } = 100;
    public float CellHeight { get; set; } = 100;
    /// <summary>Cells in a row; 0 for one row without end.</summary>
    public int PerLine { get; set; }
    public bool Vertical { get; set; }
    public bool SkipInactive { get; set; } = true;
    public bool SortByName { get; set; }
    public Pivot Pivot { get; set; } = Pivot.TopLeft;
    public partial void Reposition();
    public void RepositionLater() => Dirty = true;
    internal bool Dirty = true;
    /// <summary>Size of all cells.</summary>
    public Vector2 ContentSize { get; private set; }
}
