namespace Clv;

public enum VorozedFarmHouseActionMode { Enter, Exit }

/// <summary>Takes Ravida up or down the stairs, and the farm's clock with him.</summary>
public class VorozedFarmHouseAction : ActorAction
{
    /// <summary>Metres per second at which he is moved to the start of the stairs.</summary>
    const float Approach = 2;

    public VorozedFarmHouseActionMode mode;
    /// <summary>Clock times at the start and at the end of the stairs.</summary>
    public float startTime, endTime;
    /// <summary>Where he walks afterwards, and his rotation when he arrives.</summary>
    public Node endTransform, endRotation;
    public bool transitionEnabled;
    public string animName = "";

    bool Leaves => mode == VorozedFarmHouseActionMode.Exit;
    static VorozedFarmRavida Ravida => VorozedFarmRavida.main;

    public override void OnActionStart() => minDuration = Leaves ? 0.25f : 1;

    public override void OnActionReady()
    {
        transitionEnabled = true;
        Ravida.Get<CharacterManager>().ClearMove(false);
        animName = (Leaves ? "VorozedFarmRavidaWalkDown" : "VorozedFarmRavidaWalkUp") + (Ravida.carryTv ? "Tv" : "");
        var stairs = Ravida.myAnimation[animName];
        stairs.layer = 100;
        stairs.time = stairs.weight = 0;
        stairs.enabled = true;
        Ravida.myAnimation.Blend(animName, 1, 0.25f);
        Ravida.agent.enabled = Ravida.Get<CharacterPlatformMovement>().enabled = false;
        var footsteps = Ravida.Get<CharacterFootsteps>();
        footsteps.stepWhenIdle = true;
        if (!Leaves) footsteps.SetFootstepCollectionByName(GameStateManager.CheckCondition("ravida-limp", false) ? "limp" : "wood");
        EventManager.TriggerEvent(Leaves ? "player-start-stairs-down" : "player-start-stairs-up");
    }

    protected override void LateUpdate()
    {
        if (!transitionEnabled) return;
        var body = Ravida.node;
        body.Position = Motion.MoveTowards(body.Position, playerPosition.Position, Approach * Clock.Delta);
        body.Forward = Motion.MoveTowards(body.Forward, playerPosition.Forward, Approach * Clock.Delta);
        var stairs = Ravida.myAnimation[animName];
        VorozedFarm.main.SetTime(float.Lerp(startTime, endTime, Math.Clamp(stairs.normalizedTime, 0, 1)));
        if (stairs.normalizedTime >= 1) Arrive(stairs);
    }

    /// <summary>Moves Ravida to where the clip has carried his body, all in one frame, so that he does not jump.</summary>
    void Arrive(ClipState stairs)
    {
        transitionEnabled = false;
        minDuration = 1;
        Ravida.node.SetPositionAndRotation(Ravida.root.Position, endRotation.Rotation);
        Ravida.root.LocalPosition = default;
        Ravida.root.LocalRotation = Quaternion.Identity;
        stairs.enabled = false;
        Ravida.agent.enabled = true;
        Ravida.agent.ClearPath();

        var movement = Ravida.Get<CharacterPlatformMovement>();
        if (!Ravida.limp.limpEnabled) movement.mobility = Leaves ? 1 : 0;
        movement.enabled = true;
        var footsteps = Ravida.Get<CharacterFootsteps>();
        footsteps.stepWhenIdle = false;
        Ravida.Carry();
        Ravida.myAnimation.Sample();
        Marker.main.Drop(endTransform.Position, true, true);
        Release();

        if (Leaves)
        {
            EventManager.TriggerEvent("enable-input");
            footsteps.currentFootstepCollection = footsteps.footstepCollections[1];
            VorozedFarmSounds.main.OrNull()?.FadeOutMusic();
        }
        EventManager.TriggerEvent(Leaves ? "player-end-stairs-down" : "player-end-stairs-up");
    }
}
