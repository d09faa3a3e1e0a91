namespace DuridaRuvir;

/// <summary>
/// One layer of a drawing: an SVG path, filled or stroked with round ends and joints. A null colour takes the widget's own.
/// </summary>
public sealed record ArtLayer(string Path, bool Fill, Color? Color = null, float Stroke = 0, float Alpha = 1);

/// <summary>
/// A flat drawing from number tables (icon, flag, shape). The desktop rasterises it once for each size it is shown in.
/// Found by path through <c>Resources.Load&lt;VectorArt&gt;("icon/ball")</c>.
/// </summary>
public sealed record VectorArt(string Name, float Width, float Height, ArtLayer[] Layers)
{
    /// <summary>Rounds the corners of the whole drawing (flags).</summary>
    public float CornerRadius { get; init; }
}
