using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// Offers a text and a picture at once: a text field takes the one, a chat the other. Programs ask for them when somebody pastes, maybe
/// much later and on any thread, so they lie outside the managed memory until something else is copied.
/// </summary>
internal static unsafe class Clipboard
{
    [StructLayout(LayoutKind.Sequential)]
    private struct Offered
    {
        public nint Text, TextSize, Png, PngSize, Bmp, BmpSize;
    }

    private static readonly string[] Texts = ["text/plain;charset=utf-8", "text/plain", "UTF8_STRING"];
    private const string Png = "image/png", Bmp = "image/bmp";

    /// <summary>False when the system refuses. On the main thread.</summary>
    public static bool Offer(string text, byte[] png, byte[] bmp)
    {
        var offered = (Offered*)NativeMemory.AllocZeroed((nuint)sizeof(Offered));
        (offered->Text, offered->TextSize) = Keep(Encoding.UTF8.GetBytes(text));
        (offered->Png, offered->PngSize) = Keep(png);
        (offered->Bmp, offered->BmpSize) = Keep(bmp);
        string[] kinds = [.. png.Length > 0 ? [Png, Bmp] : Array.Empty<string>(), .. text.Length > 0 ? Texts : []];
        var names = stackalloc byte*[kinds.Length];
        for (int i = 0; i < kinds.Length; i++) names[i] = (byte*)Marshal.StringToCoTaskMemUTF8(kinds[i]);
        // Refused or replaced, the library gives the memory back through the second call.
        bool done = SDL_SetClipboardData(&Give, &Forget, (nint)offered, names, (nuint)kinds.Length);
        for (int i = 0; i < kinds.Length; i++) Marshal.FreeCoTaskMem((nint)names[i]);
        return done;
    }

    private static (nint, nint) Keep(byte[] bytes)
    {
        if (bytes.Length == 0) return default;
        var copy = NativeMemory.Alloc((nuint)bytes.Length);
        bytes.CopyTo(new Span<byte>(copy, bytes.Length));
        return ((nint)copy, bytes.Length);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Give(nint kept, byte* kind, nuint* size)
    {
        var offered = (Offered*)kept;
        *size = 0;
        // The library asks without a kind when the offer ends.
        if (kept == 0 || kind is null) return 0;
        var name = MemoryMarshal.CreateReadOnlySpanFromNullTerminated(kind);
        var (at, length) = name.SequenceEqual("image/png"u8) ? (offered->Png, offered->PngSize)
            : name.SequenceEqual("image/bmp"u8) ? (offered->Bmp, offered->BmpSize) : (offered->Text, offered->TextSize);
        *size = (nuint)length;
        return at;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Forget(nint kept)
    {
        if (kept == 0) return;
        var offered = (Offered*)kept;
        NativeMemory.Free((void*)offered->Text);
        NativeMemory.Free((void*)offered->Png);
        NativeMemory.Free((void*)offered->Bmp);
        NativeMemory.Free(offered);
    }
}
