namespace Clv;

/// <summary>Keeps a shadow below somebody's torso, wherever that leans or sits, and lets it fade.</summary>
public class CharacterShadow : VexelBehavior
{
    /// <summary>How far it sinks while it fades: the ground is further and further from it.</summary>
    const float Depth = 0.5f;

    public Node torso;
    /// <summary>Shares a second.</summary>
    public float fadeSpeed = 1;
    public BlobShadow projector;
    public Vector3 offset;
    /// <summary>From 0, there, to 1, gone.</summary>
    public float fade, fadeTarget;
    public float size;

    protected override void Start()
    {
        projector = Get<BlobShadow>();
        size = projector.size;
        offset = node.LocalPosition;
        if (!torso.Exists()) torso = TransformUtils.FuzzyFindRecursive(node.Parent, "Torso");
    }

    public void FadeOut() => fadeTarget = 1;
    public void FadeIn() => fadeTarget = 0;

    protected override void LateUpdate()
    {
        fade = Motion.MoveTowards(fade, fadeTarget, Clock.Delta * fadeSpeed);
        var place = torso.Exists() ? node.Parent.PointToLocal(torso.Position) : Vector3.Zero;
        node.LocalPosition = new Vector3(place.X + offset.X, offset.Y - Depth * fade, place.Z + offset.Z);
        projector.size = fade == 1 ? 0 : size * (1 - fade / 2);
        projector.enabled = fade < 1;
    }
}
