using System.Runtime.InteropServices;

namespace Clv.UI.Modern;

/// <summary>Measurements and small conversions for Modern text.</summary>
public static class TextMeshUtility
{
    const string boldInputTagOpen = "<b>", boldInputTagClose = "</b>";
    const string weightOutputTagOpen = "<font-weight={0}>", weightOutputTagClose = "</font-weight>";

    /// <summary>Replaces bold text by a weight that is <paramref name="step"/> × 100 heavier than the surrounding text, up to 900.</summary>
    public static string ConvertBoldTagToWeight(string source, int baseFontWeight, int step) => source
        .Replace(boldInputTagOpen, string.Format(weightOutputTagOpen, Math.Min(baseFontWeight + step * 100, 900)))
        .Replace(boldInputTagClose, weightOutputTagClose);

    public static float CalculateLineHeight(FontAsset fontAsset, float fontSize) => fontAsset.LineHeight * fontSize / fontAsset.PointSize;

    /// <summary><paramref name="useRendered"/> measures a line with the text's own settings instead of using the font's line height.</summary>
    public static float CalculateLineHeight(SdfText textMesh, bool useRendered) =>
        useRendered ? textMesh.GetPreferredSize("0").Y : CalculateLineHeight(textMesh.font, textMesh.size);

    /// <summary>Returns how much higher the first baseline of <paramref name="fromTextMesh"/> is than that of <paramref name="toTextMesh"/>, each relative to its own node.</summary>
    public static float GetBaselineDelta(SdfText fromTextMesh, SdfText toTextMesh)
    {
        var (fromLines, toLines) = (fromTextMesh.Layout.Lines, toTextMesh.Layout.Lines);
        return fromLines.Count == 0 || toLines.Count == 0 ? 0 : fromLines[0].baseline - toLines[0].baseline;
    }

    public static float GetDingbatBaselineOffset() => LocManager.main.activeLanguage.dingbatBaselineOffset / 1000;
    public static float GetDingbatBaselineOffset(float fontSize) => GetDingbatBaselineOffset() * fontSize;
    public static float GetLocLineOffset() => LocManager.main.activeLanguage.modernLineOffset / 1000;
    public static float GetLocLineOffset(float fontSize) => GetLocLineOffset() * fontSize;
    public static Vector4 GetNormalizedTextMeshMargin(SdfText textMesh) => textMesh.margin / textMesh.size;

    /// <summary>Writes the position of each vertex within the text's rectangle, from 0 to 1, to the second UV set, for shaders that shade the text as a whole.</summary>
    public static void GenerateUVsNormalizedToRectTransform(SdfText textMesh)
    {
        if (textMesh.HasPendingChanges) textMesh.Rebuild();
        for (int i = 0; i < textMesh.Layout.Parts.Count; i++) GenerateUVsNormalizedToRectTransform(textMesh, i);
    }

    public static void GenerateUVsNormalizedToRectTransform(SdfText textMesh, int meshIndex)
    {
        var area = textMesh.Get<Rectangle>().Rect;
        var part = textMesh.Layout.Parts[meshIndex];
        var corners = CollectionsMarshal.AsSpan(textMesh.mesh.Positions).Slice(part.First, part.Count);
        var uvs = CollectionsMarshal.AsSpan(textMesh.mesh.Uv2).Slice(part.First, part.Count);
        for (int i = 0; i < corners.Length; i++)
        {
            var uv = (new Vector2(corners[i].X, corners[i].Y) - area.Min) / area.Size;
            uvs[i] = new Vector4(Vector2.Clamp(uv, Vector2.Zero, Vector2.One), 0, 0);
        }
        textMesh.mesh.MarkChanged(false);
    }
}
