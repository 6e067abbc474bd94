namespace Clv;

public enum VorozedFarmSignalState { Barn, Tune, Cave }

/// <summary>A part of the scenery that looks like a weak signal during the transition.</summary>
public class VorozedFarmSignalMaterialReplacement
{
    public Renderer renderer;
    public Material material;
    internal Material original, instance;
}

/// <summary>Changes the barn behind the house into a cave and back, like a television that is being tuned.</summary>
public class VorozedFarmSignal : VexelBehavior
{
    [Singleton] public static VorozedFarmSignal main;
    /// <summary>Fraction of the transition per second.</summary>
    public static float tuneSpeed = 0.15f;
    /// <summary>The shader's tuning value at the beginning and at the end of the change to the cave.</summary>
    public static float tuneStart = 0.4f, tuneStop = 1.1f;

    public List<Node> barnObjects = [], caveObjects = [];
    public List<VorozedFarmSignalMaterialReplacement> materialReplacements = [];
    public Renderer backdropLeaves, backdropBranches;
    /// <summary>0 is the barn, 1 the cave.</summary>
    public float time, timeTarget;
    public VorozedFarmSignalState state;
    public float baseTreeWind, baseTreeLow;

    protected override void Start()
    {
        foreach (var replacement in materialReplacements)
        {
            replacement.original = replacement.renderer.sharedMaterial.Copy();
            replacement.instance = replacement.material.Copy();
        }
        baseTreeWind = backdropLeaves.material.GetFloat("_Wind");
        baseTreeLow = backdropLeaves.material.GetFloat("_Low");
        SetState(VorozedFarmSignalState.Barn);
        EventManager.AddEventListener("vorozed-farm-tune-to-cave", TuneToCave);
        EventManager.AddEventListener("vorozed-farm-tune-to-barn", TuneToBarn);
    }

    public void TuneToCave() => Tune(1);
    public void TuneToBarn() => Tune(0);

    void Tune(float target)
    {
        timeTarget = target;
        SetState(VorozedFarmSignalState.Tune);
    }

    void SetState(VorozedFarmSignalState newState)
    {
        state = newState;
        foreach (var barnObject in barnObjects) barnObject.IsActive = state != VorozedFarmSignalState.Cave;
        foreach (var caveObject in caveObjects) caveObject.IsActive = state != VorozedFarmSignalState.Barn;
        foreach (var replacement in materialReplacements) replacement.renderer.material = state == VorozedFarmSignalState.Tune ? replacement.instance : replacement.original;
    }

    protected override void Update()
    {
        if (state != VorozedFarmSignalState.Tune) return;
        time = Motion.MoveTowards(time, timeTarget, tuneSpeed * Clock.Delta);
        float tuneValue = float.Lerp(tuneStart, tuneStop, time);
        // On the way back to the barn, the value keeps rising, so that the image arrives from the other side.
        if (timeTarget != 1) tuneValue = tuneStart + 2 - tuneValue;
        foreach (var replacement in materialReplacements) replacement.instance.Set("_Tune", tuneValue);
        foreach (var tree in (Renderer[])[backdropLeaves, backdropBranches])
        {
            tree.material.Set("_Wind", float.Lerp(baseTreeWind, 1, time));
            tree.material.Set("_Low", float.Lerp(baseTreeLow, 12, time));
        }
        if (time == timeTarget) SetState(time == 0 ? VorozedFarmSignalState.Barn : VorozedFarmSignalState.Cave);
    }
}
