namespace Clv;

/// <summary>Draws fading copies of its node where it was a moment ago; of somebody with a skin also how they stood.</summary>
public class MeshTrail : VexelBehavior
{
    /// <summary>What is remembered of one moment. It is written over when its turn comes again.</summary>
    sealed class Snapshot
    {
        public Matrix4x4 place;
        public float time;
        public Mesh mesh;
        public Material material;
    }

    public int frameCount;
    /// <summary>The part of the mesh that is drawn.</summary>
    public int submeshIndex;
    public float fadeMultiplier = 1;
    /// <summary>The value of the material that says how strong a copy is.</summary>
    public string fadePropertyName = "_Albedo";
    public float timeStep = 1f / 60;
    /// <summary>Of the copies; the node's own when there is none.</summary>
    public Material material;
    public float timeScale = 1;

    /// <summary>The share of the copies that is drawn.</summary>
    public float frameMultiplier = 1;
    /// <summary>Others may set values on it that all copies shall have.</summary>
    public Material frameMaterial;
    public MeshTrailManager manager;

    Material baseMaterial;
    SkinnedMesh skin;
    Snapshot[] snapshots;
    int newest;
    /// <summary>Moments remembered since it came into sight; older ones lie somewhere else.</summary>
    int remembered;
    bool isVisible;
    float time, timeElapsed;

    protected override void Start()
    {
        baseMaterial = material ?? myRenderer.material;
        frameMaterial = baseMaterial.Copy();
        skin = myRenderer as SkinnedMesh;
        snapshots = new Snapshot[frameCount];
        for (int i = 0; i < frameCount; i++)
            snapshots[i] = new Snapshot { place = node.ToWorld, mesh = skin == null ? myRenderer.mesh : new Mesh { isDynamic = true }, material = frameMaterial.Copy() };
    }

    void OnVisible()
    {
        time = remembered = 0;
        isVisible = true;
    }

    void OnInvisible() => isVisible = false;

    protected override void LateUpdate()
    {
        if (!isVisible || !myRenderer.enabled || frameCount == 0) return;
        int first = newest, drawn = Math.Min(remembered, (int)(frameMultiplier * frameCount));
        time += Clock.Delta * timeScale;
        timeElapsed += Clock.Delta * timeScale;
        if (timeElapsed >= timeStep)
        {
            timeElapsed -= timeStep;
            Remember();
        }
        DrawFrom(first, drawn);
        myRenderer.material.Set("_MeshTime", time);
        if (manager.Exists()) myRenderer.material.Set("_TrailBoost", fadeMultiplier * (1 - frameMultiplier));
    }

    void Remember()
    {
        newest = Maths.Mod(newest - 1, frameCount);
        remembered++;
        var snapshot = snapshots[newest];
        snapshot.place = node.ToWorld;
        snapshot.time = time;
        skin?.Bake(snapshot.mesh);
    }

    /// <summary>From the newest one before this frame to the oldest, ever weaker.</summary>
    void DrawFrom(int first, int drawn)
    {
        float strength = baseMaterial.GetFloat(fadePropertyName) * fadeMultiplier;
        for (int i = 0; i < drawn; i++)
        {
            var snapshot = snapshots[(first + i) % frameCount];
            float fade = 1 - i / (float)frameCount;
            snapshot.material.CopyFrom(frameMaterial);
            snapshot.material.Set(fadePropertyName, strength * fade * fade);
            snapshot.material.Set("_MeshTrail", 1);
            snapshot.material.Set("_MeshTime", snapshot.time);
            Immediate.Draw(snapshot.mesh, snapshot.place, snapshot.material, node.layer, submeshIndex);
        }
    }
}
