namespace Clv;

/// <summary>An object that the leading light can show: the width of the light, and the distance to the player up to which it counts, in metres.</summary>
public class DistilleryLightTarget
{
    public Node node;
    public float width = 8, maxDistance = 20;
}

/// <summary>A cone of light on the object that is being explained, or else on the player's next goal. Lines are at full strength there and around the player, and fainter everywhere else.</summary>
public class DistilleryLeadingLight : VexelBehavior
{
    const string Lit = "_DistilleryLit", Around = "_DistilleryAround";
    const float Fade = 0.7f, Look = 0.3f;
    /// <summary>Metres around the player in which lines are at full strength.</summary>
    const float Near = 7;
    /// <summary>Width of the light on a worker whom the player talks to, in metres.</summary>
    const float WidthOfSomebody = 3.4f;
    /// <summary>Height of the light above the floor, in metres. Markings on the floor lie below it.</summary>
    const float Above = 0.09f;

    /// <summary>Of several active targets in range, the nearest is lit.</summary>
    public List<DistilleryLightTarget> targets = [];
    public DistilleryLightTarget current;
    public float level;
    readonly DistilleryLightTarget somebody = new() { width = WidthOfSomebody };
    Renderer[] glows;
    Light[] lamps;
    (float intensity, float range)[] strengths;

    protected override void Create()
    {
        glows = [.. node.GetAllInChildren<Renderer>()];
        lamps = [.. node.GetAllInChildren<Light>()];
        strengths = [.. lamps.Select(l => (l.intensity, l.range))];
    }

    protected override void Start() => StartCoroutine(Choose());

    protected override void OnDestroyed()
    {
        Material.Global.Remove(Lit);
        Material.Global.Remove(Around);
    }

    DistilleryLightTarget wanted;

    IEnumerator<Wait> Choose()
    {
        while (true)
        {
            wanted = Wanted();
            yield return Wait.Seconds(Look);
        }
    }

    DistilleryLightTarget Wanted()
    {
        if (DistilleryStaging.main?.playerUnderground != true) return null;
        if (DistilleryCameraRig.main.shuttleFocusTransform is { } explained && explained.Exists()) return targets.Find(s => s.node == explained);
        if (Actor.current.OrNull()?.Get<DistillerySkeletonModal>() is { } colleague)
        {
            somebody.node = colleague.glitch.node;
            return somebody;
        }
        // Keep the current target during conversations. In full darkness, only while it is still active.
        if (DialogManager.main.dialogRunning && current != null && current != somebody && (current.node.Active || DistilleryStaging.main.darkness < 1)) return current;
        var player = Marker.main.manager.node.Position;
        DistilleryLightTarget nearest = null;
        float least = float.MaxValue;
        foreach (var sight in targets)
        {
            float away = Vector3.Distance(sight.node.Position, player);
            if (!sight.node.Active || away > sight.maxDistance || away >= least) continue;
            (nearest, least) = (sight, away);
        }
        return nearest;
    }

    protected override void Update()
    {
        // Fade out at the old target before fading in at the new one.
        bool stays = current == wanted && current != null;
        level = Motion.MoveTowards(level, stays ? 1 : 0, Clock.Delta / Fade);
        if (level == 0) current = wanted;
        if (current != null) Stand();
        var player = Marker.main.manager.node.Position;
        Material.Global.Set(Around, new Vector4(player, Near));
        Material.Global.Set(Lit, current == null ? new Vector4(0, 0, 0, 0) : new Vector4(node.Position, current.width * level));
    }

    void Stand()
    {
        node.Position = current.node.Position with { Y = Above };
        node.LocalScale = new Vector3(current.width);
        float shine = level * (DistilleryEnding.main.OrNull()?.lightLeft ?? 1);
        foreach (var glow in glows)
        {
            glow.enabled = shine > 0;
            glow.material.Set("_Albedo", shine);
        }
        for (int i = 0; i < lamps.Length; i++)
        {
            lamps[i].enabled = shine > 0;
            lamps[i].intensity = strengths[i].intensity * shine;
            lamps[i].range = strengths[i].range * current.width;
        }
    }
}
