/*
 * Holds a framebuffer with two renderbuffers, one for colour and one for depth with stencil. Size
 * must come first and makes them anew only when the size or the sample count changes. After
 * drawing, CopyTo blits the colour to another framebuffer, or Read brings a region back to memory.
 */
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>A picture to draw into, with depth and stencil; with several samples a pixel, or readable.</summary>
internal sealed unsafe class GlCanvas(GL gl) : IDisposable
{
    private uint _color, _depth;
    /// <summary>
    /// Matches no real sample count, so that the first call of Size builds.
    /// </summary>
    private int _samples = -1;
    public uint Framebuffer { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    public void Size(int width, int height, int samples)
    {
        if (Width == width && Height == height && _samples == samples) return;
        Dispose();
        (Width, Height, _samples) = (width, height, samples);
        Framebuffer = gl.GenFramebuffer();
        // Store attaches to the framebuffer that is bound, so this comes before both calls; it is
        // still bound when Size returns after building.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        _color = Store(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        _depth = Store(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"No picture of {width} x {height} with {samples} samples: {status}");
    }

    private uint Store(InternalFormat format, FramebufferAttachment attachment)
    {
        uint id = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, id);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)_samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, id);
        return id;
    }

    public void CopyTo(uint framebuffer, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, framebuffer);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit,
            width == Width && height == Height ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    /// <summary>A region in pixels, y down.</summary>
    public Texture Read(int x, int y, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        var upside = new byte[width * height * 4];
        // OpenGL counts rows from the bottom: with a Height of 100, a region at y 10 that is 20
        // high starts at row 70. The loop below then turns the rows over.
        fixed (byte* data = upside)
            gl.ReadPixels(x, Height - y - height, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        var texture = new Texture(width, height);
        int row = width * 4;
        for (int i = 0; i < height; i++) System.Buffer.BlockCopy(upside, (height - 1 - i) * row, texture.Pixels, i * row, row);
        return texture;
    }

    public void Dispose()
    {
        // Zero means that nothing is held, so a call before the first Size or a second call does
        // nothing.
        if (Framebuffer == 0) return;
        gl.DeleteFramebuffer(Framebuffer);
        gl.DeleteRenderbuffer(_color);
        gl.DeleteRenderbuffer(_depth);
        Framebuffer = 0;
    }
}
