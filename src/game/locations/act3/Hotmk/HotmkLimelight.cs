namespace Clv;

/// <summary>People are small down here. While they talk the rest of the hall goes dark, and a light goes from one who speaks to the next.</summary>
public class HotmkLimelight : VexelBehavior
{
    /// <summary>How dark the rest gets while somebody speaks, and while only something happens.</summary>
    const float Dark = 1, Dusk = 0.6f;
    const float Fading = 0.4f, Going = 0.18f;

    /// <summary>What lies over the hall, and what stands on whoever speaks.</summary>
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
