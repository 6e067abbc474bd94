/*
 * Runs the fall as a chain of events. "pre-begin-meteor-event" leads to "begin-meteor-event" after
 * three seconds, which starts the camera, and the camera's "enter-meteor" then plays the fall clip
 * here. OnFallStart and OnFallEnd switch hasFallen, by which LateUpdate chooses between the
 * flickering meteor and the dissolving tail. Update lights the landscape independently of that.
 */
namespace Clv;

/// <summary>The falling meteor, which lights up the landscape and leaves a tail.</summary>
public class MeteorSighting : VexelBehavior
{
    const string ClipName = "MeteorSightingMeteorFall", Albedo = "_Albedo";

    /// <summary>How much the meteor lights up the landscape, 0 to 1. Set by this node's clip.</summary>
    public float ambientIntensity;
    public Node[] ambientAlbedoObjects = [], ambientEmitObjects = [];
    public Node tail, meteor, meteorGlow;
    public Light meteorLight;
    public bool hasFallen;
    /// <summary>Shader parameter of the tail: 0 at the impact, when all of it is visible. Below 0 the tail drifts apart.</summary>
    public float tailMeteorProp;

    readonly Noise1 flicker = new(32);
    Renderer[] albedoRenderers, emitRenderers;
    Material tailMaterial, meteorMaterial, glowMaterial;

    protected override void Start()
    {
        albedoRenderers = Array.ConvertAll(ambientAlbedoObjects, litObject => litObject.Get<Renderer>());
        emitRenderers = Array.ConvertAll(ambientEmitObjects, litObject => litObject.Get<Renderer>());
        tailMaterial = tail.Get<Renderer>().material;
        meteorMaterial = meteor.Get<Renderer>().material;
        glowMaterial = meteorGlow.Get<Renderer>().material;
        // At this speed one second of the clip takes 20 seconds. Playing, sampling and stopping it
        // poses the scene as at the start of the clip until "enter-meteor" plays it properly.
        myAnimation.GetRequiredClip(ClipName).Speed = 0.05f;
        myAnimation.Play(ClipName);
        myAnimation.Sample();
        myAnimation.Stop();
        EventManager.AddEventListener("pre-begin-meteor-event", () => StartCoroutine(TimeUtils.Delay(() => EventManager.TriggerEvent("begin-meteor-event"), 3, false)));
        EventManager.AddEventListener("enter-meteor", () =>
        {
            myAnimation.Play(ClipName);
            Subtitler.main.LocAndShowCaption("[unearthly noise from the sky]", "Captions.json|40", 20);
        });
    }

    public void OnFallStart() => hasFallen = false;

    public void OnFallEnd()
    {
        hasFallen = true;
        // The tail starts whole at the impact, and LateUpdate counts down from here, to -0.5 after
        // five seconds.
        tailMeteorProp = 0;
        EventManager.TriggerEvent("meteor-crashed");
        Subtitler.main.LocAndShowCaption("[muffled, distant meteor impact]", "Captions.json|41");
    }

    protected override void Update()
    {
        // The landscape keeps 0.4 of its brightness without the meteor. An intensity of 0.5 gives
        // 0.7, and values above 1 are cut off.
        float brightness = 0.4f + 0.6f * Math.Clamp(ambientIntensity, 0, 1);
        foreach (var renderer in albedoRenderers) renderer.material.Set(Albedo, brightness);
        foreach (var renderer in emitRenderers) renderer.material.Set("_Emit", brightness);
    }

    protected override void LateUpdate()
    {
        if (hasFallen)
        {
            tailMeteorProp -= 0.1f * Clock.Delta;
            tailMaterial.Set("_Meteor", tailMeteorProp);
            return;
        }
        // The flicker stays between 0.5 and 1. The meteor's albedo is set outright, but glow and
        // light are multiplied by it, so their result builds on the values they hold when
        // LateUpdate runs.
        float brightness = 0.5f + 0.5f * Math.Clamp(flicker.Linear(0.5f * Clock.Time), 0, 1);
        meteorMaterial.Set(Albedo, brightness);
        glowMaterial.Set(Albedo, brightness * glowMaterial.GetFloat(Albedo));
        meteorLight.intensity *= brightness;
    }
}
