namespace Clv;

/// <summary>Where the heads of all people are, in pixels of the picture. Neither signs nor windows shall hide them.</summary>
public static class Faces
{
    /// <summary>Half of a head, in metres, and how high its middle is above its joint.</summary>
    const float size = 0.16f, height = 0.1f;

    static readonly List<Rect> seen = [];
    static int frame = -1;

    /// <summary>Looked for once a frame.</summary>
    public static List<Rect> Visible
    {
        get
        {
            if (frame == Clock.Frame) return seen;
            frame = Clock.Frame;
            seen.Clear();
            if (Camera.Main is not { } camera) return seen;
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh { IsVisible: true } body && Of(body) is { } face) seen.Add(face);
            return seen;
        }
    }

    public static Rect? Of(SkinnedMesh body) =>
        Camera.Main is { } camera && Array.Find(body.bones, static b => b.name == "Head") is { } head ? Of(camera, head, body.node.WorldScale.Y) : null;

    /// <summary>Whoever is here under that name, and rather one who is seen. "RavidaOnChair" is Ravida, too, and "Weaver" the Weaver.</summary>
    public static SkinnedMesh FindCharacter(string name)
    {
        SkinnedMesh found = null;
        if (string.IsNullOrEmpty(name)) return null;
        if (name.StartsWith("The ", StringComparison.Ordinal)) name = name[4..];
        foreach (var renderer in Cameras.Renderers)
        {
            if (renderer is not SkinnedMesh body || !IsHis(body.node)) continue;
            if (body.IsVisible) return body;
            found ??= body;
        }
        return found;

        bool IsHis(Node node) => node != null
            && (node.name.StartsWith(name, StringComparison.OrdinalIgnoreCase) && !char.IsLower(node.name.ElementAtOrDefault(name.Length)) || IsHis(node.Parent));
    }

    public static Rect Of(Camera camera, Node head, float scale)
    {
        var middle = head.Position + head.Up * height * scale;
        var seen = camera.WorldToViewport(middle);
        if (seen.Z <= 0) return default;
        var edge = camera.WorldToViewport(middle + camera.node.Up * size * scale);
        return TabPositioner.Around(new Vector2(seen.X, seen.Y) / View.frag, new Vector2(2 * MathF.Abs(edge.Y - seen.Y) * View.height));
    }
}
