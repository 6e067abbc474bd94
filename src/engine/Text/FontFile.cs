/*
 * Opens a font file through HarfBuzz and answers for its glyphs: number, advance, extents, shaping
 * and outline. The constructor maps the file, builds face and font on it and stores the vertical
 * metrics. The font keeps HarfBuzz's default scale of font units, so measures are divided by the
 * units per em on the way out; only Shape leaves font units in its buffer, for ToEm to convert.
 * GetOutline hands HarfBuzz a table of static callbacks, which collect the contours in a Pen
 * reached through a GCHandle.
 */
using System.IO.MemoryMappedFiles;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;

namespace Engine;

/// <summary>A font file of the system. All measures are fractions of the em.</summary>
sealed unsafe class FontFile
{
    readonly Face face;
    readonly Font font;
    /// <summary>
    /// Font units per em, kept as a float so that dividing the integer measures does not cut off
    /// their fractions.
    /// </summary>
    readonly float em;

    public string Path { get; }
    public int GlyphCount => face.GlyphCount;
    public float Ascent { get; }
    public float Descent { get; }
    public float LineGap { get; }

    public FontFile(string path, int index)
    {
        Path = path;
        face = new Face(Map(path), index);
        font = new Font(face);
        font.SetFunctionsOpenType();
        em = face.UnitsPerEm;
        font.TryGetHorizontalFontExtents(out var extents);
        Ascent = extents.Ascender / em;
        Descent = extents.Descender / em;
        LineGap = extents.LineGap / em;
    }

    /// <summary>Maps the file instead of reading it: East Asian fonts are large, and the game needs little of them.</summary>
    static Blob Map(string path)
    {
        // Closed on return, but the view keeps the mapping alive on its own.
        using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        // The blob points into the view without copying it, so the view must live until HarfBuzz
        // releases the blob and calls Dispose. The view starts at offset 0, so its handle is the
        // first byte of the file.
        return new Blob(view.SafeMemoryMappedViewHandle.DangerousGetHandle(), (int)view.Capacity, MemoryMode.ReadOnly, view.Dispose);
    }

    /// <summary>Returns 0 if the file has no such glyph.</summary>
    public uint GetGlyph(int code) => font.TryGetNominalGlyph((uint)code, out uint glyph) ? glyph : 0;
    public float GetAdvance(uint glyph) => font.GetHorizontalGlyphAdvance(glyph) / em;
    /// <summary>
    /// HarfBuzz gives the top edge and a negative height, while the Rect starts at the bottom. With
    /// an em of 2000, YBearing 1400 and Height -1500 become a bottom of -0.05 and a height of 0.75.
    /// </summary>
    public Rect GetExtents(uint glyph) => font.TryGetGlyphExtents(glyph, out var e)
        ? new Rect(e.XBearing / em, (e.YBearing + e.Height) / em, e.Width / em, -e.Height / em) : default;

    /// <summary>
    /// Replaces the characters in the buffer with glyphs and their positions, in font units.
    /// </summary>
    public void Shape(HarfBuzzSharp.Buffer buffer, Feature[] features) => font.Shape(buffer, features);
    public float ToEm(int units) => units / em;

    public Outline GetOutline(uint glyph)
    {
        var pen = new Pen(1 / em);
        // Native code cannot hold a managed reference, so it carries this handle as its data. The
        // callbacks run only during the draw call, so the handle can be freed right after it.
        var handle = GCHandle.Alloc(pen);
        hb_font_draw_glyph(font.Handle, glyph, drawFunctions, GCHandle.ToIntPtr(handle));
        handle.Free();
        // A contour that returns to its start would hold that point twice; the edge from last to
        // first point is implied.
        foreach (var edge in pen.Outline.Edges)
            if (edge.Count > 1 && edge[0] == edge[^1]) edge.RemoveAt(edge.Count - 1);
        // Runs after the closing points are gone: a line drawn there and back has three points
        // before and two now, and encloses no area.
        pen.Outline.Edges.RemoveAll(static e => e.Count < 3);
        return pen.Outline;
    }

    sealed class Pen(float scale)
    {
        public readonly Outline Outline = new();
        public readonly float Scale = scale;
        /// <summary>
        /// The contour being drawn. MoveTo has to start one before the other callbacks can add to
        /// it.
        /// </summary>
        public List<Vector2> Edge => Outline.Edges[^1];
    }

    // HarfBuzz can draw glyphs, but its .NET wrapper does not offer these functions yet.

    const string Library = "libHarfBuzzSharp";
    /// <summary>
    /// One table serves all font files, since the callbacks keep their state in the Pen and not in
    /// the table.
    /// </summary>
    static readonly nint drawFunctions = CreateDrawFunctions();

    static nint CreateDrawFunctions()
    {
        nint functions = hb_draw_funcs_create();
        hb_draw_funcs_set_move_to_func(functions, &MoveTo, 0, 0);
        hb_draw_funcs_set_line_to_func(functions, &LineTo, 0, 0);
        hb_draw_funcs_set_quadratic_to_func(functions, &QuadraticTo, 0, 0);
        hb_draw_funcs_set_cubic_to_func(functions, &CubicTo, 0, 0);
        return functions;
    }

    static Pen GetPen(nint data) => (Pen)GCHandle.FromIntPtr(data).Target;

    /// <summary>
    /// Called from native code only, and the calling convention must match the function pointer
    /// types in the imports below. Starts a new contour.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void MoveTo(nint functions, nint data, nint state, float x, float y, nint userData)
    {
        var pen = GetPen(data);
        pen.Outline.Edges.Add([new Vector2(x, y) * pen.Scale]);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void LineTo(nint functions, nint data, nint state, float x, float y, nint userData)
    {
        var pen = GetPen(data);
        pen.Edge.Add(new Vector2(x, y) * pen.Scale);
    }

    /// <summary>
    /// One control point, then the end point. The curve's start is not passed; it is the last point
    /// already in the edge.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void QuadraticTo(nint functions, nint data, nint state, float ax, float ay, float x, float y, nint userData)
    {
        var pen = GetPen(data);
        Outline.AddCurve(pen.Edge, new Vector2(ax, ay) * pen.Scale, new Vector2(x, y) * pen.Scale);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void CubicTo(nint functions, nint data, nint state, float ax, float ay, float bx, float by, float x, float y, nint userData)
    {
        var pen = GetPen(data);
        Outline.AddCurve(pen.Edge, new Vector2(ax, ay) * pen.Scale, new Vector2(bx, by) * pen.Scale, new Vector2(x, y) * pen.Scale);
    }

    [DllImport(Library)]
    static extern nint hb_draw_funcs_create();
    [DllImport(Library)]
    static extern void hb_draw_funcs_set_move_to_func(nint functions, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void> callback, nint userData, nint destroy);
    [DllImport(Library)]
    static extern void hb_draw_funcs_set_line_to_func(nint functions, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void> callback, nint userData, nint destroy);
    [DllImport(Library)]
    static extern void hb_draw_funcs_set_quadratic_to_func(nint functions, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, nint, void> callback, nint userData, nint destroy);
    [DllImport(Library)]
    static extern void hb_draw_funcs_set_cubic_to_func(nint functions, delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, float, float, nint, void> callback, nint userData, nint destroy);
    [DllImport(Library)]
    static extern void hb_font_draw_glyph(nint font, uint glyph, nint functions, nint data);
}
