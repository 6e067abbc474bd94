namespace Clv;

/// <summary>An object that the leading light can illuminate, with the width of the light, and the largest distance to the player character at which the object is considered, in metres.</summary>
public class DistilleryLightTarget
{
    public Node node;
    public float width = 8, maxDistance = 20;
}

/// <summary>A cone of light on the object or worker of the current conversation, or else on the nearest target. Underground, lines are at full strength there and around the player character, and fainter elsewhere.</summary>
public class DistilleryLeadingLight : VexelBehavior
{
    const string LitAreaProperty = "_DistilleryLit", PlayerAreaProperty = "_DistilleryAround";
    const float FadeDuration = 0.7f, UpdateInterval = 0.3f;
    /// <summary>Distance from the player character, in metres, at which lines have faded halfway.</summary>
    const float PlayerRadius = 7;
    /// <summary>Width of the light on a worker during a conversation, in metres.</summary>
    const float WorkerWidth = 3.4f;
    /// <summary>Height of the light above the floor, in metres. Markings on the floor lie below it.</summary>
    const float HeightAboveFloor = 0.09f;

    /// <summary>Of several active targets in range, the nearest is lit.</summary>
    public List<DistilleryLightTarget> targets = [];
    public DistilleryLightTarget currentTarget;
    public float lightLevel;
    readonly DistilleryLightTarget workerTarget = new() { width = WorkerWidth };
    Renderer[] glows;
    Light[] lights;
    (float intensity, float range)[] initialSettings;

    protected override void Create()
    {
        glows = [.. node.GetAllInChildren<Renderer>()];
        lights = [.. node.GetAllInChildren<Light>()];
        initialSettings = [.. lights.Select(l => (l.intensity, l.range))];
    }

    protected override void Start() => StartCoroutine(UpdateTarget());

    protected override void OnDestroyed()
    {
        Material.Global.Remove(LitAreaProperty);
        Material.Global.Remove(PlayerAreaProperty);
    }

    DistilleryLightTarget nextTarget;

    IEnumerator<Wait> UpdateTarget()
    {
        while (true)
        {
            nextTarget = FindTarget();
            yield return Wait.Seconds(UpdateInterval);
        }
    }

    DistilleryLightTarget FindTarget()
    {
        if (DistilleryStaging.main?.playerUnderground != true) return null;
        if (DistilleryCameraRig.main.shuttleFocusTransform is { } explainedNode && explainedNode.Exists()) return targets.Find(s => s.node == explainedNode);
        if (Actor.current.OrNull()?.Get<DistillerySkeletonModal>() is { } worker)
        {
            workerTarget.node = worker.glitch.node;
            return workerTarget;
        }
        // Keep the current target during conversations. In full darkness, only while it is still active.
        if (DialogManager.main.dialogRunning && currentTarget != null && currentTarget != workerTarget && (currentTarget.node.IsActive || DistilleryStaging.main.darkness < 1)) return currentTarget;
        var playerPosition = Marker.main.manager.node.Position;
        DistilleryLightTarget nearestTarget = null;
        float nearestDistance = float.MaxValue;
        foreach (var candidate in targets)
        {
            float distance = Vector3.Distance(candidate.node.Position, playerPosition);
            if (!candidate.node.IsActive || distance > candidate.maxDistance || distance >= nearestDistance) continue;
            (nearestTarget, nearestDistance) = (candidate, distance);
        }
        return nearestTarget;
    }

    protected override void Update()
    {
        // Fade out at the old target before fading in at the new one.
        bool isOnTarget = currentTarget == nextTarget && currentTarget != null;
        lightLevel = Motion.MoveTowards(lightLevel, isOnTarget ? 1 : 0, Clock.Delta / FadeDuration);
        if (lightLevel == 0) currentTarget = nextTarget;
        if (currentTarget != null) ApplyTarget();
        var playerPosition = Marker.main.manager.node.Position;
        Material.Global.Set(PlayerAreaProperty, new Vector4(playerPosition, PlayerRadius));
        Material.Global.Set(LitAreaProperty, currentTarget == null ? new Vector4(0, 0, 0, 0) : new Vector4(node.Position, currentTarget.width * lightLevel));
    }

    void ApplyTarget()
    {
        node.Position = currentTarget.node.Position with { Y = HeightAboveFloor };
        node.LocalScale = new Vector3(currentTarget.width);
        float brightness = lightLevel * (DistilleryEnding.main.OrNull()?.RemainingLight ?? 1);
        foreach (var glow in glows)
        {
            glow.enabled = brightness > 0;
            glow.material.Set("_Albedo", brightness);
        }
        for (int i = 0; i < lights.Length; i++)
        {
            lights[i].enabled = brightness > 0;
            lights[i].intensity = initialSettings[i].intensity * brightness;
            lights[i].range = initialSettings[i].range * currentTarget.width;
        }
    }
}
