using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>
/// The lines of a letter, taken from the font that also sets the text, and of an icon. The drawing library would only open a font after
/// reading through all those of the system, at each start.
/// </summary>
internal static unsafe partial class Outline
{
    private const string Library = "libHarfBuzzSharp", Painter = "libSkiaSharp";
    private static readonly nint Pens = MakePens();

    /// <summary>In units of the font, upwards.</summary>
    public static void Draw(Font font, uint glyph, SKPathBuilder pen)
    {
        var handle = GCHandle.Alloc(pen);
        DrawGlyph(font.Handle, glyph, Pens, GCHandle.ToIntPtr(handle));
        handle.Free();
    }

    /// <summary>
    /// Moves what the pen has drawn into a path that is there already. The library's own way makes a new one each time, and a match draws
    /// letters for the first time between two kicks.
    /// </summary>
    public static void Take(SKPathBuilder pen, SKMatrix matrix, SKPath into)
    {
        nint drawn = Detach(pen.Handle);
        Transform(drawn, &matrix, into.Handle);
        Delete(drawn);
    }

    /// <summary>Reads a path as icons write it into one that is there already. False when it makes no sense.</summary>
    public static bool Read(string path, SKPath into)
    {
        into.Reset();
        return ReadPath(into.Handle, path);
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

    [LibraryImport(Painter, EntryPoint = "sk_pathbuilder_detach_path")]
    private static partial nint Detach(nint pen);
    [LibraryImport(Painter, EntryPoint = "sk_path_transform_to_dest")]
    private static partial void Transform(nint path, SKMatrix* matrix, nint into);
    [LibraryImport(Painter, EntryPoint = "sk_path_delete")]
    private static partial void Delete(nint path);
    [LibraryImport(Painter, EntryPoint = "sk_path_parse_svg_string", StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool ReadPath(nint into, string path);
}
