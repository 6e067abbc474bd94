namespace Clv;

/// <summary>Keeps a shadow below a character's torso, and fades it in and out.</summary>
public class CharacterShadow : VexelBehavior
{
    /// <summary>Distance that the shadow sinks while it fades out, in metres. It becomes fainter with its distance from the ground.</summary>
    const float FadeDepth = 0.5f;

    public Node torso;
    /// <summary>Fraction of the fade per second.</summary>
    public float fadeSpeed = 1;
    public BlobShadow projector;
    public Vector3 offset;
    /// <summary>0 is visible, 1 is hidden.</summary>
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
        var torsoPosition = torso.Exists() ? node.Parent.PointToLocal(torso.Position) : Vector3.Zero;
        node.LocalPosition = new Vector3(torsoPosition.X + offset.X, offset.Y - FadeDepth * fade, torsoPosition.Z + offset.Z);
        projector.size = fade == 1 ? 0 : size * (1 - fade / 2);
        projector.enabled = fade < 1;
    }
}
