/*
 * Keeps up to two copies of a picture on the card, one for the scene and one for the interface,
 * made when first asked for and filled again when the picture's version changes. SceneTexture and
 * FlatTexture find the record through UploadOf and send pixels through Fill, which also raises the
 * flag that tells SceneRests of a change. The list of uploads holds its owners weakly, so
 * SweepTextures can free the copies of pictures that are gone.
 */
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>Pictures on the card. A picture lives there as long as somebody holds it.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>The scene wants pictures in linear light and not multiplied by their alpha; the interface the other way round.</summary>
    private sealed class Uploaded
    {
        /// <summary>
        /// 0 until that copy is made. Afterwards the number stays and only the contents change.
        /// </summary>
        public uint Scene, Flat;
        public int SceneVersion, FlatVersion;
    }

    /// <summary>
    /// The copy is held firmly beside its weak owner, so the card's numbers are still known once
    /// the owner is collected.
    /// </summary>
    private readonly List<(WeakReference<Texture> Owner, Uploaded Copy)> _uploads = [];
    private readonly SmallerCopies _smaller = new();
    /// <summary>
    /// Shared by all pictures and only ever grown, so it can be longer than the picture in hand.
    /// </summary>
    private byte[] _premultiplied = [];
    private float _anisotropy;

    private Uploaded UploadOf(Texture t)
    {
        if (t.Drawn is Uploaded u) return u;
        t.Drawn = u = new Uploaded();
        _uploads.Add((new WeakReference<Texture>(t), u));
        return u;
    }

    private uint SceneTexture(Texture t)
    {
        var u = UploadOf(t);
        if (u.SceneVersion == t.Version) return u.Scene;
        // Without pixels nothing can be sent, so the other copy serves, or 0 if there is none. The
        // version is not noted, and the next call tries again.
        if (t.Pixels.Length == 0) return u.Flat;
        u.SceneVersion = t.Version;
        // With the sRGB format the card turns colours into linear light as it reads them.
        // Multiplied pictures are taken as they are.
        Fill(ref u.Scene, t, t.Multiplied ? InternalFormat.Rgba8 : InternalFormat.Srgb8Alpha8, t.Pixels);
        return u.Scene;
    }

    private uint FlatTexture(Texture t)
    {
        var u = UploadOf(t);
        if (u.FlatVersion == t.Version) return u.Flat;
        if (t.Pixels.Length == 0) return u.Scene;
        u.FlatVersion = t.Version;
        if (t.Multiplied)
        {
            Fill(ref u.Flat, t, InternalFormat.Rgba8, t.Pixels);
            return u.Flat;
        }
        if (_premultiplied.Length < t.Pixels.Length) _premultiplied = new byte[t.Pixels.Length];
        for (int i = 0; i < t.Pixels.Length; i += 4)
        {
            int a = t.Pixels[i + 3];
            // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100. Alpha
            // 255 leaves a colour unchanged and alpha 0 makes it 0.
            for (int k = 0; k < 3; k++) _premultiplied[i + k] = (byte)((t.Pixels[i + k] * a + 127) / 255);
            _premultiplied[i + 3] = (byte)a;
        }
        Fill(ref u.Flat, t, InternalFormat.Rgba8, _premultiplied);
        return u.Flat;
    }

    private void Fill(ref uint id, Texture t, InternalFormat format, byte[] pixels)
    {
        // SceneRests reads and resets this, so a picture with new contents under an old number
        // still causes a drawing.
        _sent = true;
        if (id == 0) id = _gl.GenTexture();
        // The picture stays bound to the active unit, so whoever draws must bind its own
        // afterwards.
        _gl.BindTexture(TextureTarget.Texture2D, id);
        fixed (byte* data = pixels)
            _gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)t.Width, (uint)t.Height, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, data);
        int wrap = (int)(t.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(t.Multiplied && IsSoftware ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.LinearMipmapLinear));
        if (_anisotropy > 1)
            _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxAnisotropy, Math.Min(16, _anisotropy));
        // The filters above need all smaller levels. Ready-made ones fit only the picture's own
        // pixels, not the premultiplied copy. Sides are halved but never fall below 1: 256 x 64
        // has 2 x 1 at level 7. Make gets an exact slice because the shared buffer may be longer.
        if (!IsSoftware) _gl.GenerateMipmap(TextureTarget.Texture2D);
        else if (t.Smaller is { } made && ReferenceEquals(pixels, t.Pixels))
            for (int i = 0; i < made.Length; i++) Copy(i + 1, Math.Max(1, t.Width >> i + 1), Math.Max(1, t.Height >> i + 1), made[i]);
        else _smaller.Make(pixels.AsSpan(0, t.Width * t.Height * 4), t.Width, t.Height, format == InternalFormat.Srgb8Alpha8, Copy);
        t.Sent();

        void Copy(int level, int width, int height, ReadOnlySpan<byte> copy)
        {
            fixed (byte* data = copy)
                _gl.TexImage2D(TextureTarget.Texture2D, level, format, (uint)width, (uint)height, 0, PixelFormat.Rgba,
                    PixelType.UnsignedByte, data);
        }
    }

    /// <summary>Frees the copies of pictures that nobody holds any more.</summary>
    private void SweepTextures()
    {
        // Backwards, so that removing an entry does not shift those still to be visited.
        for (int i = _uploads.Count - 1; i >= 0; i--)
        {
            var (owner, copy) = _uploads[i];
            if (owner.TryGetTarget(out var t) && !t.IsDestroyed) continue;
            if (copy.Scene != 0) _gl.DeleteTexture(copy.Scene);
            if (copy.Flat != 0) _gl.DeleteTexture(copy.Flat);
            // A destroyed picture may still be held by somebody; without this it would keep
            // pointing to deleted numbers.
            if (t is not null) t.Drawn = null;
            _uploads.RemoveAt(i);
        }
    }
}
