namespace Clv;

/// <summary>An image between the rows of a menu.</summary>
public class MenuImage : MenuWidget
{
    public TextureMesh image;
    public Renderer rend;
    public int cols = -1, rows = -1;
    /// <summary>Offset of the image, in pixels.</summary>
    public int[] offset = [0, 0];
    /// <summary>Images by text size, in steps.</summary>
    public Dictionary<int, Texture> sizes = [];
    /// <summary>Whether the image depends on the text size, and whether the row takes its size from the image.</summary>
    public bool scalable, autosize;

    protected override void Create()
    {
        base.Create();
        image = Get<TextureMesh>();
        rend = Get<Renderer>();
    }

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        if (data.size is [var c, var r]) (cols, rows) = (c, r);
        else autosize = true;
        if (data.offset is [_, _]) offset = data.offset;
        if (!string.IsNullOrEmpty(data.resource)) image.texture = Resources.Find<Texture>(data.resource);
        scalable = data.sizes is { Length: > 0 };
        foreach (var size in data.sizes ?? []) sizes[size.scale] = Resources.Find<Texture>(size.resource);
    }

    public override void Layout()
    {
        if (scalable && sizes.TryGetValue(TextSettings.scale["Menu"], out var fitting)) image.texture = fitting;
        if (!autosize || image.texture == null) return;
        cols = (int)MathF.Ceiling(image.texture.Width / menu.window.glyph.X);
        rows = (int)MathF.Ceiling(image.texture.Height / menu.window.glyph.Y);
    }

    public override int GetWidth() => cols;
    public override int GetHeight() => rows;

    protected override void LateUpdate()
    {
        if (image.texture == null || !menu.Exists()) return;
        int width = image.texture.Width, height = image.texture.Height;
        image.offset = new Vector2(offset[0] - width / 2, (int)(-height / 2 - menu.window.glyph.Y * rows / 2 + offset[1]));
        image.color = Colour.White.Faded(visibility * fade);
    }
}
