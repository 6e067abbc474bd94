using Clv;

namespace Ziruvodo.Modern;

/// <summary>Ruled lines of a page: one below each line of text, and one along the margin.</summary>
public class RuledPage : VexelBehavior
{
    /// <summary>Sections of a line, between which it can bend together with the page.</summary>
    const int SegmentsPerLine = 12;

    public SdfText text;
    /// <summary>Lines without a rule, at the top and bottom of the page.</summary>
    public int headerSize, footerSize;
    public float marginOffset = 0.1f;
    public Colour ruleColor = Colour.White, marginColor = Colour.White;
    Mesh mesh;
    float lineHeight;

    protected override void Create() => RebuildMesh();

    protected override void LateUpdate()
    {
        if (ZiruvodoUtility.CalculateLineHeight(text) != lineHeight) RebuildMesh();
    }

    public void RebuildMesh()
    {
        lineHeight = ZiruvodoUtility.CalculateLineHeight(text);
        var size = Get<Rectangle>().Size;
        float firstRuleY = TextMeshUtility.GetLocLineOffset(text.size) / 10;
        int lineCount = Math.Max((int)MathF.Ceiling(size.Y / lineHeight) - headerSize - footerSize, 0);

        mesh ??= new Mesh { Name = "Rules" };
        mesh.Clear();
        var part = mesh.AddPart(Primitive.Lines);
        for (int k = 0; k < lineCount; k++)
        {
            float y = firstRuleY - lineHeight * (k + headerSize);
            for (int i = 0; i < SegmentsPerLine; i++) DrawLine(new(size.X * i / SegmentsPerLine, y), new(size.X * (i + 1) / SegmentsPerLine, y), ruleColor);
        }
        float margin = LocManager.main.isRightToLeftLanguage ? size.X - marginOffset : marginOffset;
        if (marginOffset > 0) DrawLine(new(margin, 0), new(margin, -size.Y), marginColor);
        mesh.MarkChanged();
        Get<Renderer>().mesh = mesh;

        void DrawLine(Vector2 from, Vector2 to, Colour colour)
        {
            foreach (var end in (Vector2[])[from, to])
            {
                part.Indices.Add(mesh.Positions.Count);
                mesh.Positions.Add(new Vector3(end, 0));
                mesh.Uv.Add(new Vector4(end, 0, 0));
                mesh.Colours.Add(colour);
            }
        }
    }
}
