/*
 * Paints the quads that a UIPainter collected, run by run, with one shader and one index buffer
 * for all. OpenInterface must have set these up; DrawInterface then uploads the vertices and asks
 * PageTexture for the atlas page of each run without a picture of its own. PageTexture sends the
 * changed rows and makes a page's texture higher when it fills.
 */
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>Draws the quads of the interface over the scene, one call for each run.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>Pages of the atlas on the card, each only as high as it is full.</summary>
    private readonly List<(uint Id, int Rows)> _pages = [];
    private GlProgram _flat = null!;
    private uint _quads, _quadOrder, _quadLayout;
    /// <summary>
    /// Quads that the index buffer has room for; zero makes the first draw fill it.
    /// </summary>
    private int _quadRoom;

    private void OpenInterface()
    {
        _flat = new GlProgram(_gl, Shaders.FlatVertex, Shaders.FlatFragment);
        (_quads, _quadOrder) = (_gl.GenBuffer(), _gl.GenBuffer());
        _quadLayout = _gl.GenVertexArray();
        _gl.BindVertexArray(_quadLayout);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _quads);
        uint size = (uint)sizeof(UIVertex);
        for (uint i = 0; i < 3; i++) _gl.EnableVertexAttribArray(i);
        _gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        _gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        _gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        // This binding belongs to the vertex array bound above, so DrawInterface gets it back with
        // the layout.
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _quadOrder);
    }

    private uint PageTexture(int page)
    {
        // Makes each page up to the wanted one, so that a page's number is its place in the list.
        // New ones have no rows yet, and so no storage.
        while (_pages.Count <= page)
        {
            uint made = _gl.GenTexture();
            _gl.BindTexture(TextureTarget.Texture2D, made);
            _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
            _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
            _pages.Add((made, 0));
        }
        var (id, height) = _pages[page];
        var pixels = _atlas.TakeChanges(page, out int top, out int rows);
        if (rows == 0) return id;
        _gl.BindTexture(TextureTarget.Texture2D, id);
        // The row below the lowest letter stays empty.
        if (top + rows >= height && height < InterfaceAtlas.PageSize)
        {
            // At least 512 rows, otherwise a power of two with a row to spare, but no more than a
            // page has: 300 used rows give 512, 600 give 1024.
            height = Math.Min(InterfaceAtlas.PageSize, Math.Max(512, (int)BitOperations.RoundUpToPowerOf2((uint)(top + rows + 1))));
            _pages[page] = (id, height);
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, InterfaceAtlas.PageSize, (uint)height, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, null);
            // The new storage is empty, so all rows from the top must be sent, not just the
            // changed ones.
            pixels = _atlas.TopOf(page, top + rows);
            (top, rows) = (0, top + rows);
        }
        fixed (byte* data = pixels)
            _gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, top, InterfaceAtlas.PageSize, (uint)rows, PixelFormat.Rgba,
                PixelType.UnsignedByte, data);
        return id;
    }

    private void DrawInterface(UIPainter painter, int width, int height)
    {
        if (painter.QuadCount == 0) return;
        _gl.Viewport(0, 0, (uint)width, (uint)height);
        _gl.BindVertexArray(_quadLayout);
        if (painter.QuadCount > _quadRoom)
        {
            // Twice the need, so that a slowly growing interface does not rebuild the indices for
            // each new quad.
            _quadRoom = Math.Max(4096, painter.QuadCount * 2);
            var order = new uint[_quadRoom * 6];
            // Quad 1 gets 4 5 6 and 4 6 7, two triangles over its four corners.
            for (uint i = 0; i < _quadRoom; i++)
                for (int k = 0; k < 6; k++) order[i * 6 + k] = i * 4 + (uint)(k switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 });
            fixed (uint* data = order)
                _gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(order.Length * 4), data, BufferUsageARB.StaticDraw);
        }
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _quads);
        var vertices = painter.Vertices;
        fixed (UIVertex* data = vertices)
            _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(vertices.Length * sizeof(UIVertex)), data, BufferUsageARB.StreamDraw);

        _gl.UseProgram(_flat.Id);
        _gl.Uniform2(_flat.Size, (float)width, height);
        _gl.ActiveTexture(TextureUnit.Texture0);
        _gl.Disable(EnableCap.DepthTest);
        _gl.Disable(EnableCap.CullFace);
        _gl.Enable(EnableCap.Blend);
        // Fits colours that are already multiplied by their alpha.
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        for (int i = 0; i < painter.Runs.Count; i++)
        {
            var run = painter.Runs[i];
            if (run.Texture is { IsDestroyed: true }) continue;
            uint texture = run.Texture is { } picture ? FlatTexture(picture) : PageTexture(run.Page);
            _gl.BindTexture(TextureTarget.Texture2D, texture);
            // Read after PageTexture, which may have changed the page's rows. A texture with a
            // quarter of the page's rows gives 4.
            _gl.Uniform1(_flat.Share, run.Texture is null ? (float)InterfaceAtlas.PageSize / _pages[run.Page].Rows : 1);
            if (run.Clip is { } clip)
            {
                int left = (int)MathF.Round(clip.X), top = (int)MathF.Round(clip.Y), right = (int)MathF.Round(clip.Right),
                    bottom = (int)MathF.Round(clip.Y + clip.Height);
                if (right <= left || bottom <= top) continue;
                _gl.Enable(EnableCap.ScissorTest);
                // OpenGL measures from the bottom: a clip that ends at 200 in a height of 600
                // starts at 400.
                _gl.Scissor(left, height - bottom, (uint)(right - left), (uint)(bottom - top));
            }
            else _gl.Disable(EnableCap.ScissorTest);
            // The offset is in bytes: six indices of four bytes make 24 for each quad.
            _gl.DrawElements(PrimitiveType.Triangles, (uint)run.Quads * 6, DrawElementsType.UnsignedInt, (void*)(run.FirstQuad * 24));
            Counted(run.Quads * 2);
        }
        // Depth test and culling stay off, so whatever needs them must switch them on again.
        _gl.Disable(EnableCap.ScissorTest);
        _gl.Disable(EnableCap.Blend);
    }
}
