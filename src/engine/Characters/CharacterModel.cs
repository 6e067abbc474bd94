using System.Numerics;

namespace Engine.Characters;

/// <summary>The appearance of a person: measurements, colours and clothes.</summary>
public sealed class CharacterModel
{
    public float height = 1.75f;
    /// <summary>Relative width of the body: 1 is average, more is broader.</summary>
    public float build = 1;
    public Colour skin = new(0.72f, 0.52f, 0.42f);
    public Colour shirt = new(0.8f, 0.78f, 0.7f);
    public Colour trousers = new(0.2f, 0.22f, 0.32f);
    public Colour shoes = new(0.1f, 0.1f, 0.14f);
    /// <summary>1 are long trousers; anything less ends above the knee.</summary>
    public float trouserLength = 1;
    /// <summary>Shows bones instead of a body, in the colour of the skin. Clothes such as a hat stay.</summary>
    public bool bones;
    /// <summary>If set, the left leg is transparent below the knee and shows bones of this colour.</summary>
    public Colour? transparentLeg;
    public Hair hair;
    public Beard beard;
    public Hat hat;
    public Coat coat;
    public Skirt skirt;
    public Bag bag;
    public Headphones headphones;
    /// <summary>The character model that this one is based on. Attributes with the value "none" remove its clothes, hair or accessories.</summary>
    public CharacterModel like;
    Mesh bodyMesh;

    /// <summary>Clips that the character can play. In its <see cref="ClipPlayer"/>, they have the node's name in front: "RavidaWalk" is "Walk" for Ravida.</summary>
    public List<string> clips = ["Idle", "Walk", "Run", "SitDown", "SitLoop", "StandUp", "TurnQcw", "TurnQccw", "TurnHcw", "TurnHccw"];

    /// <summary>Built once, and shared by all characters with this model.</summary>
    internal Mesh BodyMesh => bodyMesh ??= BuildMesh();

    Mesh BuildMesh()
    {
        var builder = new BodyMeshBuilder(build);
        if (bones) BareBones.Build(builder, skin);
        else Characters.Body.Build(builder, this);
        foreach (var attachment in (ReadOnlySpan<BodyAttachment>)[skirt, coat, beard, hair, hat, bag, headphones]) attachment?.Build(builder, this);
        return builder.Finish();
    }

    /// <summary>Returns a copy whose clothes can be changed without changing the original.</summary>
    internal CharacterModel Copy()
    {
        var copy = (CharacterModel)MemberwiseClone();
        copy.bodyMesh = null;
        foreach (var member in Members.Get(typeof(CharacterModel)).All)
            if (member.Get(this) is BodyAttachment attachment) member.Set(copy, attachment.Copy());
        return copy;
    }

    /// <summary>Adds bones, a body, a shadow and missing clips to a node. The nodes "Rig/Body" and "Shadow" may already exist, with further components.</summary>
    internal void AddTo(Node node, Colour? outline)
    {
        var rig = FindOrCreate(node, "Rig");
        var boneNodes = Skeleton.CreateBones(rig);
        var bodyNode = FindOrCreate(rig, "Body");
        var skinnedMesh = bodyNode.Add<SkinnedMesh>();
        skinnedMesh.SetSharedMaterials(Resources.Find<Material>(this.bones ? "Bone" : "Character"), Resources.Find<Material>("Line"));
        skinnedMesh.outline = outline ?? new Colour(1, 0.92f, 0.82f, 0.5f);
        skinnedMesh.mesh = BodyMesh;
        skinnedMesh.Bind(boneNodes);
        var shadow = FindOrCreate(node, "Shadow").GetOrAdd<BlobShadow>();
        (shadow.size, shadow.aspect) = (0.35f * build * height / Skeleton.Height, 1.2f);
        rig.LocalScale = new Vector3(height / Skeleton.Height);

        var player = node.Get<ClipPlayer>() ?? node.Add(new ClipPlayer { playOnStart = true }) as ClipPlayer;
        foreach (string clip in clips)
            if (!player.clips.Exists(c => c.Split('=')[0] == node.name + clip)) player.clips.Add($"{node.name}{clip}={clip}");

        static Node FindOrCreate(Node node, string name) => node.Find(name) ?? new Node(name, node);
    }
}

/// <summary>Clothes, hair or an accessory.</summary>
public abstract class BodyAttachment
{
    public Colour colour = new(0.3f, 0.3f, 0.4f);
    internal BodyAttachment Copy() => (BodyAttachment)MemberwiseClone();
    internal abstract void Build(BodyMeshBuilder builder, CharacterModel wearer);
}
