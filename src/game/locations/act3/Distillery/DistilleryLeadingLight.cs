namespace Clv;

/// <summary>Something that deserves the light: how wide it is, and from how far away.</summary>
public class DistillerySight
{
    public Node place;
    public float width = 8, within = 20;
}

/// <summary>One cone of light, on whatever is being explained, or else on what comes next. Lines are whole there and around the player; everywhere else they stand back.</summary>
public class DistilleryLeadingLight : VexelBehavior
{
    const string Lit = "_DistilleryLit", Around = "_DistilleryAround";
    const float Fade = 0.7f, Look = 0.3f;
    /// <summary>Metres around the player in which lines are whole.</summary>
    const float Near = 7;
    /// <summary>Of whom one talks to.</summary>
    const float WidthOfSomebody = 3.4f;
    /// <summary>What is painted on the floor lies below its shine.</summary>
    const float Above = 0.09f;

    /// <summary>Where several are near, the nearest; a place that is not there now does not count.</summary>
    public List<DistillerySight> sights = [];
    public DistillerySight shown;
    public float level;
    readonly DistillerySight somebody = new() { width = WidthOfSomebody };
    Renderer[] glows;
    Light[] lamps;
    (float intensity, float range)[] strengths;

    protected override void Create()
    {
        glows = [.. node.GetAllBelow<Renderer>()];
        lamps = [.. node.GetAllBelow<Light>()];
        strengths = [.. lamps.Select(l => (l.intensity, l.range))];
    }

    protected override void Start() => Run(Choose());

    protected override void Destroyed()
    {
        Material.Global.Forget(Lit);
        Material.Global.Forget(Around);
    }

    DistillerySight wanted;

    IEnumerator<Wait> Choose()
    {
        while (true)
        {
            wanted = Wanted();
            yield return Wait.Seconds(Look);
        }
    }

    DistillerySight Wanted()
    {
        if (DistilleryStaging.main?.playerUnderground != true) return null;
        if (DistilleryCameraRig.main.shuttleFocusTransform is { } explained && explained.Exists()) return sights.Find(s => s.place == explained);
        if (Actor.current.Alive()?.Get<DistillerySkeletonModal>() is { } colleague)
        {
            somebody.place = colleague.glitch.node;
            return somebody;
        }
        // While somebody talks it stays where it is; once all lamps are out, only for as long as it is wanted there.
        if (DialogManager.main.dialogRunning && shown != null && shown != somebody && (shown.place.Active || DistilleryStaging.main.darkness < 1)) return shown;
        var player = Marker.main.manager.node.Position;
        DistillerySight nearest = null;
        float least = float.MaxValue;
        foreach (var sight in sights)
        {
            float away = Vector3.Distance(sight.place.Position, player);
            if (!sight.place.Active || away > sight.within || away >= least) continue;
            (nearest, least) = (sight, away);
        }
        return nearest;
    }

    protected override void Update()
    {
        // It goes out here before it comes on there.
        bool stays = shown == wanted && shown != null;
        level = Motion.Towards(level, stays ? 1 : 0, Clock.Delta / Fade);
        if (level == 0) shown = wanted;
        if (shown != null) Stand();
        var player = Marker.main.manager.node.Position;
        Material.Global.Set(Around, new Vector4(player, Near));
        Material.Global.Set(Lit, shown == null ? new Vector4(0, 0, 0, 0) : new Vector4(node.Position, shown.width * level));
    }

    void Stand()
    {
        node.Position = shown.place.Position with { Y = Above };
        node.LocalScale = new Vector3(shown.width);
        float shine = level * (DistilleryEnding.main.Alive()?.lightLeft ?? 1);
        foreach (var glow in glows)
        {
            glow.enabled = shine > 0;
            glow.material.Set("_Albedo", shine);
        }
        for (int i = 0; i < lamps.Length; i++)
        {
            lamps[i].enabled = shine > 0;
            lamps[i].intensity = strengths[i].intensity * shine;
            lamps[i].range = strengths[i].range * shown.width;
        }
    }
}
