namespace Clv;

/// <summary>A character's umbrella, and the arm that holds it. It closes below low ceilings.</summary>
public class MuseumCharacterUmbrella : VexelBehavior
{
    public Node umbrella;
    public BlobShadow umbrellaShadow;
    public string idleAnimationName, walkAnimationName;
    public string openEventName = "umbrella-open", closeEventName = "umbrella-close";
    public bool loadSavedUmbrellaState;
    /// <summary>0 closed, 1 open.</summary>
    public float umbrellaTime;
    /// <summary>Whether the umbrella should be open.</summary>
    public bool umbrellaEnabled;
    /// <summary>Whether the character was below a low ceiling in the last physics step.</summary>
    public bool suppress;
    public CharacterPlatformMovement platform;
    public ClipState idleState, walkState, umbrellaState;

    protected override void Start() => SetUp();

    protected virtual void SetUp()
    {
        platform = Get<CharacterPlatformMovement>();
        idleState = PrepareClip(idleAnimationName, 30);
        walkState = PrepareClip(walkAnimationName, 21);
        SetupUmbrellaAnimationState();
        EventManager.AddEventListener(openEventName, Open);
        EventManager.AddEventListener(closeEventName, Close);
        if (loadSavedUmbrellaState && !suppress && GameStateManager.CheckCondition("museum-umbrella-is-open", false)) umbrellaEnabled = true;
    }

    ClipState PrepareClip(string clip, int layer)
    {
        var state = myAnimation[clip];
        if (state == null) return null;
        (state.Enabled, state.Layer, state.Speed, state.Weight) = (true, layer, 1, 0);
        return state;
    }

    /// <summary>Code sets the position in the clip, which does not play by itself.</summary>
    public void SetupUmbrellaAnimationState()
    {
        umbrellaState = umbrella.Get<ClipPlayer>()["UmbrellaOpenClose"];
        if (umbrellaState != null) (umbrellaState.Enabled, umbrellaState.Weight, umbrellaState.Speed) = (true, 1, 0);
    }

    public void Open() => umbrellaEnabled |= !suppress;
    public void Close() => umbrellaEnabled = false;

    /// <summary>Removes the umbrella at once, because the wind has taken it.</summary>
    public void Lose()
    {
        umbrellaEnabled = false;
        umbrellaTime = 0;
    }

    protected override void PhysicsStep() => suppress = false;

    protected virtual void OnTriggerStay(Collider other) => suppress |= other.node.tag == "Hunch";

    protected override void LateUpdate()
    {
        umbrellaEnabled &= !suppress;
        umbrellaTime = Motion.MoveTowards(umbrellaTime, umbrellaEnabled ? 1 : 0, Clock.Delta);
        if (umbrellaTime == 0) umbrella.IsActive = false;
        else if (!umbrella.IsActive)
        {
            umbrella.IsActive = true;
            SetupUmbrellaAnimationState();
        }
        if (umbrella.IsActive) PoseUmbrella();
        UpdateAnimation();
    }

    void PoseUmbrella()
    {
        if (umbrellaState != null) umbrellaState.NormalizedTime = Lerp.EaseInOut(0, 1, umbrellaTime);
        umbrella.LocalScale = new Vector3(Lerp.EaseInOut(0, 1, umbrellaTime, 0, 0.25f));
        if (umbrellaShadow.Exists()) umbrellaShadow.size = Lerp.EaseInOut(0, 0.7f, umbrellaTime, 0.25f, 0.5f);
    }

    /// <summary>Blends the clips of the arm in step with those of the legs.</summary>
    public virtual void UpdateAnimation() =>
        BlendArm(platform.idleState, platform.idleState?.Weight ?? 0, platform.walkState, platform.walkState?.Weight ?? 0);

    protected void BlendArm(ClipState legIdleState, float idleWeight, ClipState legWalkState, float walkWeight)
    {
        float openness = Math.Clamp(umbrellaTime, 0, 1);
        SyncClip(idleState, legIdleState, idleWeight * openness);
        SyncClip(walkState, legWalkState, walkWeight * openness);
    }

    static void SyncClip(ClipState armState, ClipState legState, float weight)
    {
        if (armState == null || legState == null) return;
        armState.Weight = weight;
        armState.NormalizedTime = legState.NormalizedTime;
    }
}
