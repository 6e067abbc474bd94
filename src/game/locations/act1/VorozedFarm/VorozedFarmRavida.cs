namespace Clv;

/// <summary>Ravida, who may have a television in his arms, whatever his legs do.</summary>
public class VorozedFarmRavida : VexelBehavior
{
    [Singleton] public static VorozedFarmRavida main;

    public bool carryTv = true;
    public Node tv;
    /// <summary>From here on down the arms hold it.</summary>
    public Node shoulder;
    /// <summary>What the clips of stairs move, away from where he stands.</summary>
    public Node root;
    public NavAgent agent;
    public RavidaLimp limp;

    ClipState idleState, walkState, runState, idleTvState, walkTvState, runTvState;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        limp = Get<RavidaLimp>();
        idleState = myAnimation["RavidaIdle"];
        walkState = myAnimation["RavidaWalk"];
        runState = myAnimation["RavidaRun"];
        idleTvState = Prepare("VorozedFarmRavidaIdleTv", 111);
        walkTvState = Prepare("VorozedFarmRavidaWalkTv", 100);
        runTvState = Prepare("VorozedFarmRavidaRunTv", 100);
        var footsteps = Get<CharacterFootsteps>();
        footsteps.currentFootstepCollection = footsteps.footstepCollections[1];
    }

    ClipState Prepare(string clip, int layer)
    {
        var state = myAnimation[clip];
        state.layer = layer;
        state.AddBone(shoulder);
        return state;
    }

    protected override void LateUpdate() => Carry();

    /// <summary>The arms follow the steps.</summary>
    public void Carry()
    {
        if (limp.limpEnabled) carryTv = false;
        tv.Active = carryTv;
        float share = carryTv ? 1 : 0;
        idleTvState.Follow(idleState, share);
        walkTvState.Follow(walkState, share);
        runTvState.Follow(runState, share);
    }

    // Offered to scripts and clips; nothing of him changes with the light.
    public void SetLampLight() { }
    public void SetInteriorLight() { }
}
