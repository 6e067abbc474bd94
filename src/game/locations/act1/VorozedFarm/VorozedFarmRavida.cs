namespace Clv;

/// <summary>Ravida, who may carry a television while he walks.</summary>
public class VorozedFarmRavida : VexelBehavior
{
    [Singleton] public static VorozedFarmRavida main;

    public bool carryTv = true;
    public Node tv;
    /// <summary>The carrying clips only move this bone and those below it.</summary>
    public Node shoulder;
    /// <summary>Ravida's body, which the clips of the stairs move away from the node.</summary>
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
        idleTvState = PrepareClip("VorozedFarmRavidaIdleTv", 111);
        walkTvState = PrepareClip("VorozedFarmRavidaWalkTv", 100);
        runTvState = PrepareClip("VorozedFarmRavidaRunTv", 100);
        var footsteps = Get<CharacterFootsteps>();
        footsteps.currentFootstepCollection = footsteps.footstepCollections[1];
    }

    ClipState PrepareClip(string clip, int layer)
    {
        var state = myAnimation[clip];
        state.Layer = layer;
        state.AddBone(shoulder);
        return state;
    }

    protected override void LateUpdate() => UpdateTvPose();

    /// <summary>Shows the television while Ravida carries it, and synchronises the carrying clips with his steps.</summary>
    public void UpdateTvPose()
    {
        if (limp.limpEnabled) carryTv = false;
        tv.IsActive = carryTv;
        float tvWeight = carryTv ? 1 : 0;
        idleTvState.Follow(idleState, tvWeight);
        walkTvState.Follow(walkState, tvWeight);
        runTvState.Follow(runState, tvWeight);
    }

    // Scripts and clips may call these, but his look does not depend on the light.
    public void SetLampLight() { }
    public void SetInteriorLight() { }
}
