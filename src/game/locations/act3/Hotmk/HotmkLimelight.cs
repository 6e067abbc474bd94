namespace Clv;

/// <summary>Lights the current speaker, and darkens the rest of the hall during conversations, because characters are small here.</summary>
public class HotmkLimelight : VexelBehavior
{
    /// <summary>How dark the hall gets while a visible character speaks, and during the rest of a conversation, from 0 to 1.</summary>
    const float Dark = 1, Dusk = 0.6f;
    const float Fading = 0.4f, Going = 0.18f;

    /// <summary>The overlay that darkens the hall, and the light on the speaker and on the ground.</summary>
    public Node darkOverlay, beam, lightPool;

    Renderer dark;
    Renderer[] shine;
    string spoken;
    SkinnedMesh speaker;
    float hushed, lit, hushing, lighting;
    Vector3 velocity;

    protected override void Start()
    {
        dark = darkOverlay.Get<Renderer>();
        shine = [beam.Get<Renderer>(), lightPool.Get<Renderer>()];
    }

    protected override void LateUpdate()
    {
        var talk = DialogManager.main.activeConversations.LastOrDefault();
        if (spoken != talk?.lastSpeakerNameInvariant) speaker = Faces.FindCharacter(spoken = talk?.lastSpeakerNameInvariant);
        bool speaks = speaker.Exists() && speaker.IsVisible;
        if (speaks)
        {
            var place = speaker.node.Position;
            node.Position = lit < 0.01f ? place : Maths.DampedSpring(node.Position, place, ref velocity, Going);
        }
        hushed = Maths.DampedSpring(hushed, talk == null ? 0 : speaks ? Dark : Dusk, ref hushing, Fading);
        lit = Maths.DampedSpring(lit, speaks ? 1 : 0, ref lighting, Fading);
        dark.enabled = hushed > 0.005f;
        dark.material.Set("_Alpha", hushed);
        foreach (var light in shine)
        {
            light.enabled = lit > 0.005f;
            light.material.Set("_Albedo", lit);
        }
    }
}
