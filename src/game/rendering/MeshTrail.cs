namespace Clv;

/// <summary>Draws fading copies of its node at its recent positions. Copies of a skinned mesh also keep the pose.</summary>
public class MeshTrail : VexelBehavior
{
    /// <summary>One recorded moment. Snapshots are reused in a ring.</summary>
    sealed class Snapshot
    {
        public Matrix4x4 ToWorld;
        public float Time;
        public Mesh Mesh;
        public Material Material;
    }

    public int frameCount;
    /// <summary>Index of the mesh part to draw.</summary>
    public int submeshIndex;
    public float fadeMultiplier = 1;
    /// <summary>Material property that controls the strength of a copy.</summary>
    public string fadePropertyName = "_Albedo";
    public float timeStep = 1f / 60;
    /// <summary>Material of the copies. If not set, the node's own material is used.</summary>
    public Material material;
    public float timeScale = 1;

    /// <summary>Fraction of the copies that is drawn. With a <see cref="manager"/>, the object itself glows more the fewer there are.</summary>
    public float frameMultiplier = 1;
    /// <summary>Values that other components set here apply to all copies.</summary>
    public Material frameMaterial;
    public MeshTrailManager manager;

    Material baseMaterial;
    SkinnedMesh skinnedMesh;
    Snapshot[] snapshots;
    int newestIndex;
    /// <summary>Snapshots recorded since the node became visible. Older ones are not drawn, because they show where it was last seen.</summary>
    int snapshotCount;
    bool isVisible;
    float time, timeElapsed;

    protected override void Start()
    {
        baseMaterial = material ?? myRenderer.material;
        frameMaterial = baseMaterial.Copy();
        skinnedMesh = myRenderer as SkinnedMesh;
        snapshots = new Snapshot[frameCount];
        for (int i = 0; i < frameCount; i++)
            snapshots[i] = new Snapshot { ToWorld = node.ToWorld, Mesh = skinnedMesh == null ? myRenderer.mesh : new Mesh { IsDynamic = true }, Material = frameMaterial.Copy() };
    }

    void OnVisible()
    {
        time = snapshotCount = 0;
        isVisible = true;
    }

    void OnInvisible() => isVisible = false;

    protected override void LateUpdate()
    {
        if (!isVisible || !myRenderer.enabled || frameCount == 0) return;
        int first = newestIndex, drawnCount = Math.Min(snapshotCount, (int)(frameMultiplier * frameCount));
        time += Clock.Delta * timeScale;
        timeElapsed += Clock.Delta * timeScale;
        if (timeElapsed >= timeStep)
        {
            timeElapsed -= timeStep;
            RecordSnapshot();
        }
        DrawFrom(first, drawnCount);
        myRenderer.material.Set("_MeshTime", time);
        if (manager.Exists()) myRenderer.material.Set("_TrailBoost", fadeMultiplier * (1 - frameMultiplier));
    }

    void RecordSnapshot()
    {
        newestIndex = Maths.Mod(newestIndex - 1, frameCount);
        snapshotCount++;
        var snapshot = snapshots[newestIndex];
        snapshot.ToWorld = node.ToWorld;
        snapshot.Time = time;
        skinnedMesh?.Bake(snapshot.Mesh);
    }

    /// <summary>Draws copies, starting with the newest snapshot from before this frame, and fading out towards older ones.</summary>
    void DrawFrom(int first, int drawnCount)
    {
        float strength = baseMaterial.GetFloat(fadePropertyName) * fadeMultiplier;
        for (int i = 0; i < drawnCount; i++)
        {
            var snapshot = snapshots[(first + i) % frameCount];
            float fade = 1 - i / (float)frameCount;
            snapshot.Material.CopyFrom(frameMaterial);
            snapshot.Material.Set(fadePropertyName, strength * fade * fade);
            snapshot.Material.Set("_MeshTrail", 1);
            snapshot.Material.Set("_MeshTime", snapshot.Time);
            Immediate.Draw(snapshot.Mesh, snapshot.ToWorld, snapshot.Material, node.layer, submeshIndex);
        }
    }
}
