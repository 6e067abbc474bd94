using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Position and size of a Classic text on the pixels of the screen.</summary>
public static partial class TextMeshExt
{
    const string offset = "_Offset";

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();

    /// <summary>Returns the size of a glyph's cell, in pixels.</summary>
    public static Vector2 GetCharSize(this BitmapText text, string refChar)
    {
        var size = text.Measure(string.IsNullOrEmpty(refChar) ? LocManager.main.activeLanguage.glyphRefChar : refChar);
        return new Vector2(MathF.Round(size.X), MathF.Ceiling(size.Y * text.lineSpacing));
    }

    /// <summary>Returns the text's area in pixels, not moved by its pixel offset.</summary>
    public static Rect GetScreenRect(this BitmapText text, Camera camera = null)
    {
        var viewSize = camera?.PixelRect.Size ?? new Vector2(View.width, View.height);
        var position = new Vector2(text.node.Position.X, text.node.Position.Y) * viewSize;
        var size = text.Measure();
        int column = (int)text.anchor % 3, row = (int)text.anchor / 3;
        return new Rect(position.X - size.X * column / 2, position.Y - size.Y * (2 - row) / 2, size.X, size.Y);
    }

    public static Rect GetViewportRect(this BitmapText text, Camera camera = null, bool logme = false)
    {
        var rect = text.GetScreenRect(camera).ToViewport();
        if (logme) DebugManager.Log($"'{text.text}' -- with cam {camera}, rect: {rect}");
        return rect;
    }

    /// <summary>Returns the length of the longest line and the number of lines, without tags.</summary>
    public static Vector2 GetColsRows(this BitmapText text)
    {
        var lines = Tag().Replace(text.text, "").Replace("\r\n", "\n").Split('\n');
        return new Vector2(lines.Max(l => l.Length), lines.Length);
    }

    /// <summary>Returns the length of the text without white space and, if it has markup, without tags.</summary>
    public static int GetQuadCount(this BitmapText text) => text.markup ? TextUtils.QuadCount(text.text) : text.text.Count(c => !char.IsWhiteSpace(c));

    /// <summary>Returns by how many pixels the material moves the text.</summary>
    public static Vector2 GetPixelOffset(this BitmapText text)
    {
        var v = text.sharedMaterial.GetVector(offset);
        return new Vector2(v.X, v.Y);
    }

    public static void SetPixelOffset(this BitmapText text, Vector2 pixels)
    {
        foreach (var material in text.Materials)
        {
            var v = material.GetVector(offset);
            material.Set(offset, new Vector4(pixels, v.Z, v.W));
        }
    }

    public static void InstantiateMaterials(this BitmapText text) => _ = text.Materials;

    /// <summary>Returns the text's corners in the world, just in front of the camera: lower left, upper left, upper right, lower right.</summary>
    public static Vector3[] GetViewportRectLines(this BitmapText text, Camera camera = null)
    {
        camera ??= Camera.Main;
        var r = text.GetViewportRect(camera);
        float depth = camera.near + 0.1f;
        return [.. new[] { r.Min, new Vector2(r.X, r.Top), r.Max, new Vector2(r.Right, r.Y) }.Select(p => camera.ViewportToWorld(new Vector3(p, depth)))];
    }
}
