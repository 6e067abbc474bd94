namespace Clv;

public enum VorozedFarmHouseActionMode { Enter, Exit }

/// <summary>Takes Ravida up or down the stairs, and the farm's clock with him.</summary>
public class VorozedFarmHouseAction : ActorAction
{
    /// <summary>Speed at which he is moved to the start of the stairs, and turned towards them, per second.</summary>
    const float ApproachSpeed = 2;

    public VorozedFarmHouseActionMode mode;
    /// <summary>Clock times at the start and at the end of the stairs.</summary>
    public float startTime, endTime;
    /// <summary>Where he walks after the stairs, and his rotation at their end.</summary>
    public Node endTransform, endRotation;
    public bool transitionEnabled;
    public string animName = "";

    bool IsExit => mode == VorozedFarmHouseActionMode.Exit;
    static VorozedFarmRavida Ravida => VorozedFarmRavida.main;

    public override void OnActionStart() => minDuration = IsExit ? 0.25f : 1;

    public override void OnActionReady()
    {
        transitionEnabled = true;
        Ravida.Get<CharacterManager>().ClearMove(false);
        animName = (IsExit ? "VorozedFarmRavidaWalkDown" : "VorozedFarmRavidaWalkUp") + (Ravida.carryTv ? "Tv" : "");
        var stairsClip = Ravida.myAnimation[animName];
        stairsClip.Layer = 100;
        stairsClip.Time = stairsClip.Weight = 0;
        stairsClip.Enabled = true;
        Ravida.myAnimation.Blend(animName, 1, 0.25f);
        Ravida.agent.enabled = Ravida.Get<CharacterPlatformMovement>().enabled = false;
        var footsteps = Ravida.Get<CharacterFootsteps>();
        footsteps.stepWhenIdle = true;
        if (!IsExit) footsteps.SetFootstepCollectionByName(GameStateManager.CheckCondition("ravida-limp", false) ? "limp" : "wood");
        EventManager.TriggerEvent(IsExit ? "player-start-stairs-down" : "player-start-stairs-up");
    }

    protected override void LateUpdate()
    {
        if (!transitionEnabled) return;
        var body = Ravida.node;
        body.Position = Motion.MoveTowards(body.Position, playerPosition.Position, ApproachSpeed * Clock.Delta);
        body.Forward = Motion.MoveTowards(body.Forward, playerPosition.Forward, ApproachSpeed * Clock.Delta);
        var stairsClip = Ravida.myAnimation[animName];
        VorozedFarm.main.SetTime(float.Lerp(startTime, endTime, Math.Clamp(stairsClip.NormalizedTime, 0, 1)));
        if (stairsClip.NormalizedTime >= 1) FinishTransition(stairsClip);
    }

    /// <summary>Moves Ravida to where the clip has carried his body, all in one frame, so that he does not jump.</summary>
    void FinishTransition(ClipState stairsClip)
    {
        transitionEnabled = false;
        minDuration = 1;
        Ravida.node.SetPositionAndRotation(Ravida.root.Position, endRotation.Rotation);
        Ravida.root.LocalPosition = default;
        Ravida.root.LocalRotation = Quaternion.Identity;
        stairsClip.Enabled = false;
        Ravida.agent.enabled = true;
        Ravida.agent.ClearPath();

        var movement = Ravida.Get<CharacterPlatformMovement>();
        if (!Ravida.limp.limpEnabled) movement.mobility = IsExit ? 1 : 0;
        movement.enabled = true;
        var footsteps = Ravida.Get<CharacterFootsteps>();
        footsteps.stepWhenIdle = false;
        Ravida.UpdateTvPose();
        Ravida.myAnimation.Sample();
        Marker.main.Drop(endTransform.Position, true, true);
        Release();

        if (IsExit)
        {
            EventManager.TriggerEvent("enable-input");
            footsteps.currentFootstepCollection = footsteps.footstepCollections[1];
            VorozedFarmSounds.main.OrNull()?.FadeOutMusic();
        }
        EventManager.TriggerEvent(IsExit ? "player-end-stairs-down" : "player-end-stairs-up");
    }
}
