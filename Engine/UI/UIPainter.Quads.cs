/*
 * Turns rectangles into quads of four vertices and groups them into runs for the renderer. Add
 * decides where clipping happens: an upright rectangle is dropped, passed on whole or cut up by
 * AddCut, while a turned one keeps its clip rectangle for the renderer. Both ways end in Push,
 * which appends the vertices and lengthens the last run or starts another.
 */
using System.Runtime.InteropServices;

namespace DuridaRuvir;

public sealed partial class UIPainter
{
    private void Clear()
    {
        // Runs refer to quads by index, so both are emptied together; the vertex array keeps its
        // size for the next frame.
        QuadCount = 0;
        _runs.Clear();
    }

    /// <summary>
    /// Upright coordinates are already screen pixels; turned ones are still measured along the
    /// node's two axes.
    /// </summary>
    private Vector2 Place(Vector2 p) => _upright ? p : _origin + p.X * _axisX + p.Y * _axisY;

    /// <summary>
    /// A rectangle with colours clockwise from the upper left. Upright ones are cut at the clip rectangle here, so that lists that scroll
    /// need no draw call of their own.
    /// </summary>
    private void Add(float x0, float y0, float x1, float y1, Vector2 uv0, Vector2 uv1, uint c0, uint c1, uint c2, uint c3, int page,
        Texture? texture)
    {
        if (_clip is { } clip && _upright)
        {
            if (x0 >= clip.Right || x1 <= clip.X || y0 >= clip.Top || y1 <= clip.Y) return;
            // With any softness even a rectangle wholly inside is cut, since its corners may need
            // fading.
            if (x0 < clip.X || x1 > clip.Right || y0 < clip.Y || y1 > clip.Top || _soft != default)
            {
                AddCut(new(x0, y0, x1, y1), uv0, uv1, c0, c1, c2, c3, page, texture, clip);
                return;
            }
        }
        // Upright quads carry no clip, so pieces from different panels can share a run.
        Push(page, texture, _upright ? null : _clip,
            new(Place(new(x0, y0)), uv0, c0), new(Place(new(x1, y0)), new(uv1.X, uv0.Y), c1),
            new(Place(new(x1, y1)), uv1, c2), new(Place(new(x0, y1)), new(uv0.X, uv1.Y), c3));
    }

    private void AddCut(Vector4 q, Vector2 uv0, Vector2 uv1, uint c0, uint c1, uint c2, uint c3, int page, Texture? texture, in Rect clip)
    {
        // The faded edges divide the rectangle into at most three by three parts.
        Span<float> xs = stackalloc float[4], ys = stackalloc float[4];
        var soft = new SoftClip(clip, _soft);
        // The counts are of cut positions, one more than the parts between them.
        int nx = soft.CutsX(xs, q.X, q.Z), ny = soft.CutsY(ys, q.Y, q.W);
        for (int j = 0; j + 1 < ny; j++)
            for (int i = 0; i + 1 < nx; i++)
            {
                var (ax, ay, bx, by) = (xs[i], ys[j], xs[i + 1], ys[j + 1]);
                if (bx <= ax || by <= ay) continue;
                // Shares of the full rectangle: a part from 125 to 150 of one from 100 to 200 gets
                // 0.25 and 0.5, and texture and colours are blended by these.
                var (fa, ga, fb, gb) = ((ax - q.X) / (q.Z - q.X), (ay - q.Y) / (q.W - q.Y), (bx - q.X) / (q.Z - q.X),
                    (by - q.Y) / (q.W - q.Y));
                Vector2 ua = uv0 + (uv1 - uv0) * new Vector2(fa, ga), ub = uv0 + (uv1 - uv0) * new Vector2(fb, gb);
                Push(page, texture, null,
                    new(new(ax, ay), ua, Mix(fa, ga, soft.Fade(ax, ay))),
                    new(new(bx, ay), new(ub.X, ua.Y), Mix(fb, ga, soft.Fade(bx, ay))),
                    new(new(bx, by), ub, Mix(fb, gb, soft.Fade(bx, by))),
                    new(new(ax, by), new(ua.X, ub.Y), Mix(fa, gb, soft.Fade(ax, by))));
            }

        uint Mix(float f, float g, float fade)
        {
            if (c0 == c1 && c1 == c2 && c2 == c3 && fade >= 1) return c0;
            uint result = 0;
            for (int shift = 0; shift < 32; shift += 8)
            {
                // Blends along the upper edge and the lower edge first, then between the two by g.
                float top = Part(c0, shift) + (Part(c1, shift) - Part(c0, shift)) * f,
                    low = Part(c3, shift) + (Part(c2, shift) - Part(c3, shift)) * f;
                float v = top + (low - top) * g;
                // Only the top byte, alpha, fades. Adding 0.5 rounds: 255 at fade 0.5 is stored as
                // 128.
                result |= (uint)((shift == 24 ? v * fade : v) + 0.5f) << shift;
            }
            return result;
        }

        static float Part(uint c, int shift) => c >> shift & 255;
    }

    /// <summary>Turned pieces and free shapes leave their cutting to the renderer.</summary>
    private void Push(int page, Texture? texture, Rect? clip, in UIVertex a, in UIVertex b, in UIVertex c, in UIVertex d)
    {
        // Only the last run may grow, because joining an earlier one would change the drawing
        // order.
        if (_runs.Count > 0 && _runs[^1] is var last && last.Page == page && ReferenceEquals(last.Texture, texture) && last.Clip == clip)
            CollectionsMarshal.AsSpan(_runs)[^1] = last with { Quads = last.Quads + 1 };
        else
            _runs.Add(new UIRun(QuadCount, 1, page, texture, clip));
        int i = QuadCount++ * 4;
        // Doubling once is enough for four vertices: quad 1024 starts at index 4096, and the first
        // array of 4096 becomes 8192.
        if (i + 4 > _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        _vertices[i] = a;
        _vertices[i + 1] = b;
        _vertices[i + 2] = c;
        _vertices[i + 3] = d;
    }
}
