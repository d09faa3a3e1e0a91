using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>
/// The lines of a letter, taken from the font that also sets the text. The drawing library would only open a font after reading through
/// all those of the system, at each start.
/// </summary>
internal static unsafe partial class Outline
{
    private const string Library = "libHarfBuzzSharp";
    private static readonly nint Pens = MakePens();

    /// <summary>In units of the font, upwards.</summary>
    public static SKPath Of(Font font, uint glyph)
    {
        using var pen = new SKPathBuilder();
        var handle = GCHandle.Alloc(pen);
        DrawGlyph(font.Handle, glyph, Pens, GCHandle.ToIntPtr(handle));
        handle.Free();
        return pen.Detach();
    }

    private static nint MakePens()
    {
        nint pens = CreatePens();
        SetMove(pens, &Move, 0, 0);
        SetLine(pens, &Line, 0, 0);
        SetQuadratic(pens, &Quadratic, 0, 0);
        SetCubic(pens, &Cubic, 0, 0);
        SetClose(pens, &Close, 0, 0);
        return pens;
    }

    private static SKPathBuilder Pen(nint handle) => (SKPathBuilder)GCHandle.FromIntPtr(handle).Target!;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Move(nint pens, nint pen, nint state, float x, float y, nint data) => Pen(pen).MoveTo(x, y);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Line(nint pens, nint pen, nint state, float x, float y, nint data) => Pen(pen).LineTo(x, y);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Quadratic(nint pens, nint pen, nint state, float ax, float ay, float x, float y, nint data) =>
        Pen(pen).QuadTo(ax, ay, x, y);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Cubic(nint pens, nint pen, nint state, float ax, float ay, float bx, float by, float x, float y, nint data) =>
        Pen(pen).CubicTo(ax, ay, bx, by, x, y);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Close(nint pens, nint pen, nint state, nint data) => Pen(pen).Close();

    [LibraryImport(Library, EntryPoint = "hb_font_draw_glyph")]
    private static partial void DrawGlyph(nint font, uint glyph, nint pens, nint pen);
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_create")]
    private static partial nint CreatePens();
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_set_move_to_func")]
    private static partial void SetMove(nint pens, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void> pen, nint data,
        nint free);
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_set_line_to_func")]
    private static partial void SetLine(nint pens, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void> pen, nint data,
        nint free);
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_set_quadratic_to_func")]
    private static partial void SetQuadratic(nint pens,
        delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, nint, void> pen, nint data, nint free);
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_set_cubic_to_func")]
    private static partial void SetCubic(nint pens,
        delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, float, float, nint, void> pen, nint data, nint free);
    [LibraryImport(Library, EntryPoint = "hb_draw_funcs_set_close_path_func")]
    private static partial void SetClose(nint pens, delegate* unmanaged[Cdecl]<nint, nint, nint, nint, void> pen, nint data, nint free);
}
