/*
 * Keeps a table of vectors in memory and mirrors it to a buffer texture. Change hands out a row
 * and marks the table, and Send uploads it once however many rows were written, so Send must run
 * before anything is drawn with Use. Ranges tells which rows are taken, and its end bounds the
 * upload.
 */
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>Rows of numbers that shaders look up; sent again when one of them changed.</summary>
internal sealed unsafe class CardTable
{
    private readonly GL _gl;
    private readonly int _width;
    private readonly uint _buffer, _texture;
    private Vector4[] _rows;
    private bool _changed;
    public Ranges Ranges { get; } = new();

    /// <param name="gl">The card.</param>
    /// <param name="width">Vectors in a row.</param>
    public CardTable(GL gl, int width)
    {
        (_gl, _width, _rows) = (gl, width, new Vector4[width * 64]);
        (_buffer, _texture) = (gl.GenBuffer(), gl.GenTexture());
        gl.BindBuffer(BufferTargetARB.TextureBuffer, _buffer);
        gl.BindTexture(TextureTarget.TextureBuffer, _texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, _buffer);
    }

    /// <summary>A row to write into.</summary>
    public Span<Vector4> Change(int row)
    {
        _changed = true;
        // With a width of 4, row 2 ends at 12 and starts at 8. Growing replaces the array, so a
        // span from an earlier call then points into the old one and must not be kept.
        int end = (row + 1) * _width;
        if (end > _rows.Length) Array.Resize(ref _rows, Math.Max(end, _rows.Length * 2));
        return _rows.AsSpan(end - _width, _width);
    }

    /// <summary>Whether anything had changed.</summary>
    public bool Send()
    {
        if (!_changed) return false;
        _changed = false;
        _gl.BindBuffer(BufferTargetARB.TextureBuffer, _buffer);
        fixed (Vector4* data = _rows)
            _gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(Ranges.End * _width * sizeof(Vector4)), data, BufferUsageARB.StreamDraw);
        return true;
    }

    public void Use(TextureUnit unit)
    {
        _gl.ActiveTexture(unit);
        _gl.BindTexture(TextureTarget.TextureBuffer, _texture);
    }
}
