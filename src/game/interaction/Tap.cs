namespace Clv;

/// <summary>A ring that appears where the player taps.</summary>
public class Tap : VexelBehavior
{
    /// <summary>Animations per second.</summary>
    const float Speed = 2;
    /// <summary>Growth of the ring during the animation, relative to its initial size.</summary>
    const float Growth = 5;
    const float Brightness = 0.125f;

    public static Tap main;

    /// <summary>Relative to the height of the screen.</summary>
    public float scale = 0.01f;
    /// <summary>Progress of the animation, from 0 to 1.</summary>
    public float time;
    public bool pinging;
    Node ring;
    Renderer ringRender, circleRender;

    /// <summary>Shows the ring at a position in viewport coordinates, from 0 to 1.</summary>
    public static void Ping(Vector2 pos)
    {
        if (!main.Exists()) Templates.Create("_Tap");
        if (!main.Exists()) return;
        main.node.Position = new Vector3(pos, 0);
        main.Ping();
    }

    protected override void Create()
    {
        main = this;
        ring = Find("Ring");
        ringRender = ring.Get<Renderer>();
        circleRender = Find("Circle").Get<Renderer>();
        ringRender.neverCulled = circleRender.neverCulled = true;
        SetVisible(false);
    }

    public void Ping()
    {
        time = 0;
        pinging = true;
        SetVisible(true);
        UpdateRings();
    }

    protected override void Update()
    {
        if (!pinging) return;
        time = MathF.Min(1, time + Speed * Clock.Delta);
        UpdateRings();
        if (time < 1) return;
        pinging = false;
        SetVisible(false);
    }

    void UpdateRings()
    {
        node.LocalScale = new Vector3(scale / View.aspect, scale, scale);
        ring.LocalScale = new Vector3(1 + Growth * time);
        ringRender.material.Set("_Albedo", (1 - time) * Brightness);
        circleRender.material.Set("_Albedo", MathF.Max(0, 1 - 2 * time) * Brightness);
    }

    void SetVisible(bool value) => ringRender.enabled = circleRender.enabled = value;
}
