/*
 * Lays a sitting and a sniffing clip over the movement of the platform character. OnEnabled keeps
 * both clips enabled at weight 0, and LateUpdate then only moves their weights, driven by idle
 * time, manual requests and the sniff timer. The ears are posed last, after the weights.
 */
namespace Clv;

/// <summary>A hound: sits down when idle, sniffs on request and lets its ears hang.</summary>
public class Hound : VexelBehavior
{
    /// <summary>Time after which an idle hound sits down, in seconds.</summary>
    const float SitDelay = 5;
    /// <summary>The ears hang down when a clip rotates them by minus this angle, in degrees.</summary>
    const float HangingEarAngle = 70;

    public CharacterPlatformMovement platform;
    public bool sitting, sittingManual;
    public ClipState sit, sniff;

    float idleTime, sitWeight, sitWeightVelocity, sniffWeight, sniffWeightVelocity, sniffTimeout;
    Node earLeft, earRight, earForward;

    protected override void Start()
    {
        platform = Get<CharacterPlatformMovement>();
        platform.mobility = 0;
        EventManager.AddEventListener("hound-sniff", OnSniff);
        earLeft = Find("HoundArmature/Root/Torso/Neck/Ear_L");
        earRight = Find("HoundArmature/Root/Torso/Neck/Ear_R");
        earForward = Find("HoundArmature/Root/Torso/Neck/Head/Base/EarForward");
    }

    protected override void OnEnabled()
    {
        sit = PrepareClip("HoundSit", 20);
        sniff = PrepareClip("HoundSniff", 30);
        var torso = Find("HoundArmature/Root/Torso");
        // OnEnabled can run repeatedly, and the bone should be added only once.
        if (!sniff.Bones.Contains(torso)) sniff.AddBone(torso);
    }

    ClipState PrepareClip(string clip, int layer)
    {
        var state = myAnimation[clip];
        state.Layer = layer;
        state.Weight = 0;
        state.Enabled = true;
        return state;
    }

    public void Sit() => sittingManual = true;
    /// <summary>
    /// Ends only a manual sit; one caused by idling lasts until the hound moves.
    /// </summary>
    public void Stand() => sittingManual = false;
    public void Sniff(string t) => OnSniff();
    /// <summary>
    /// Each request restarts the timer, so sniffing begins to fade one second after the last.
    /// </summary>
    public void OnSniff() => sniffTimeout = 1;

    protected override void LateUpdate()
    {
        // Waits until the platform movement and its idle state exist.
        if (platform is not { idleState: not null }) return;
        idleTime = platform.idleState.Weight == 1 ? idleTime + Clock.Delta : 0;
        // Sitting starts after the delay, but then continues until idleTime falls back to 0.
        sitting = idleTime > 0 && (sitting || idleTime > SitDelay);
        sitWeight = Maths.DampedSpring(sitWeight, sitting || sittingManual ? 1 : 0, ref sitWeightVelocity, 0.5f);
        sit.Weight = sitWeight;

        sniffTimeout = MathF.Max(sniffTimeout - Clock.Delta, 0);
        sniffWeight = Maths.AccelerateTowards(sniffWeight, sniffTimeout > 0 ? 1 : 0, ref sniffWeightVelocity, 0.5f);
        sniff.Weight = sniffWeight;
        if (earForward != null) UpdateEars();
    }

    void UpdateEars()
    {
        earForward.Forward = GeometryUtils.Orthogonal(earForward.Parent.Forward);
        earForward.Rotate(Axis.Forward, 90);
        // Read before the loop overwrites the ear's rotation. An angle of 290, that is -70, gives
        // 0; at 320 and no idle weight, both ears turn by -30.
        float earAngle = -(earLeft.LocalEuler.Y + HangingEarAngle - 360) * (1 - platform.idleState.Weight);
        foreach (var ear in (ReadOnlySpan<Node>)[earLeft, earRight])
        {
            ear.Rotation = earForward.Rotation;
            ear.Rotate(Axis.Up, earAngle);
        }
    }
}
