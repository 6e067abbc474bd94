namespace Clv;

/// <summary>Lights the current speaker, and darkens the rest of the hall during conversations, because characters are small here.</summary>
public class HotmkLimelight : VexelBehavior
{
    /// <summary>Darkness of the hall while a visible character speaks, and during the rest of a conversation, from 0 to 1.</summary>
    const float SpeechDarkness = 1, SilenceDarkness = 0.6f;
    const float FadeSmoothTime = 0.4f, MoveSmoothTime = 0.18f;

    /// <summary>The overlay that darkens the hall, and the light on the speaker and on the ground.</summary>
    public Node darkOverlay, beam, lightPool;

    Renderer overlayRenderer;
    Renderer[] lightRenderers;
    string speakerName;
    SkinnedMesh speaker;
    float darkness, brightness, darknessVelocity, brightnessVelocity;
    Vector3 positionVelocity;

    protected override void Start()
    {
        overlayRenderer = darkOverlay.Get<Renderer>();
        lightRenderers = [beam.Get<Renderer>(), lightPool.Get<Renderer>()];
    }

    protected override void LateUpdate()
    {
        var conversation = DialogManager.main.activeConversations.LastOrDefault();
        if (speakerName != conversation?.lastSpeakerNameInvariant) speaker = Faces.FindCharacter(speakerName = conversation?.lastSpeakerNameInvariant);
        bool isSpeakerVisible = speaker.Exists() && speaker.IsVisible;
        if (isSpeakerVisible)
        {
            var speakerPosition = speaker.node.Position;
            node.Position = brightness < 0.01f ? speakerPosition : Maths.DampedSpring(node.Position, speakerPosition, ref positionVelocity, MoveSmoothTime);
        }
        darkness = Maths.DampedSpring(darkness, conversation == null ? 0 : isSpeakerVisible ? SpeechDarkness : SilenceDarkness, ref darknessVelocity, FadeSmoothTime);
        brightness = Maths.DampedSpring(brightness, isSpeakerVisible ? 1 : 0, ref brightnessVelocity, FadeSmoothTime);
        overlayRenderer.enabled = darkness > 0.005f;
        overlayRenderer.material.Set("_Alpha", darkness);
        foreach (var light in lightRenderers)
        {
            light.enabled = brightness > 0.005f;
            light.material.Set("_Albedo", brightness);
        }
    }
}
