namespace Clv;

/// <summary>Areas of all characters' heads, in pixels. Neither tabs nor text windows should cover them.</summary>
public static class Faces
{
    /// <summary>Radius of a head, in metres.</summary>
    const float HeadRadius = 0.16f;
    /// <summary>Distance from the head's joint up to its centre, in metres.</summary>
    const float HeadCentreHeight = 0.1f;

    static readonly List<Rect> visible = [];
    static int updatedFrame = -1;

    /// <summary>Areas of all visible characters' faces, updated once per frame.</summary>
    public static List<Rect> Visible
    {
        get
        {
            if (updatedFrame == Clock.Frame) return visible;
            updatedFrame = Clock.Frame;
            visible.Clear();
            if (Camera.Main is not { } camera) return visible;
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh { IsVisible: true } body && GetRect(body) is { } face) visible.Add(face);
            return visible;
        }
    }

    public static Rect? GetRect(SkinnedMesh body) =>
        Camera.Main is { } camera && Array.Find(body.bones, static b => b.name == "Head") is { } head ? GetRect(camera, head, body.node.WorldScale.Y) : null;

    /// <summary>Returns the character with this name, preferably a visible one. "RavidaOnChair" is found as Ravida, and "Weaver" as The Weaver.</summary>
    public static SkinnedMesh FindCharacter(string name)
    {
        SkinnedMesh hiddenCharacter = null;
        if (string.IsNullOrEmpty(name)) return null;
        if (name.StartsWith("The ", StringComparison.Ordinal)) name = name[4..];
        foreach (var renderer in Cameras.Renderers)
        {
            if (renderer is not SkinnedMesh body || !BelongsToCharacter(body.node)) continue;
            if (body.IsVisible) return body;
            hiddenCharacter ??= body;
        }
        return hiddenCharacter;

        bool BelongsToCharacter(Node node) => node != null
            && (node.name.StartsWith(name, StringComparison.OrdinalIgnoreCase) && !char.IsLower(node.name.ElementAtOrDefault(name.Length)) || BelongsToCharacter(node.Parent));
    }

    public static Rect GetRect(Camera camera, Node head, float scale)
    {
        var centre = head.Position + head.Up * HeadCentreHeight * scale;
        var viewportPoint = camera.WorldToViewport(centre);
        if (viewportPoint.Z <= 0) return default;
        var edge = camera.WorldToViewport(centre + camera.node.Up * HeadRadius * scale);
        return TabPositioner.CreateCentredRect(new Vector2(viewportPoint.X, viewportPoint.Y) / View.frag, new Vector2(2 * MathF.Abs(edge.Y - viewportPoint.Y) * View.height));
    }
}
