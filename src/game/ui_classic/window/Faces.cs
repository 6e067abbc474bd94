namespace Clv;

/// <summary>Areas of all characters' heads, in pixels. Neither tabs nor text windows should cover them.</summary>
public static class Faces
{
    /// <summary>Radius of a head, in metres.</summary>
    const float size = 0.16f;
    /// <summary>Distance from the head's joint up to its centre, in metres.</summary>
    const float height = 0.1f;

    static readonly List<Rect> seen = [];
    static int frame = -1;

    /// <summary>Updated once per frame.</summary>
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

    /// <summary>Returns the character with this name, preferably a visible one. "RavidaOnChair" is found as Ravida, and "Weaver" as The Weaver.</summary>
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
