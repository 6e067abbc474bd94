namespace Clv;

/// <summary>A spark at one of the mammoth's joints. Only emitted on the side that the camera sees.</summary>
public class TugboatSpark : VexelBehavior
{
    public float glowTime;
    LineParticleSystem particles;
    Renderer glow;

    protected override void Create()
    {
        particles = node.GetInChildren<LineParticleSystem>();
        glow = node.Find("Glow").Get<Renderer>();
    }

    public void Emit()
    {
        var sounds = TugboatMammothSounds.main;
        if (Rotations.Angle(node.Forward, Camera.Main.node.Forward) >= sounds.maxSparkAngle) return;
        glowTime = 1;
        particles.Emit();
        sounds.Spark();
    }

    protected override void Update()
    {
        glowTime = Motion.MoveTowards(glowTime, 0, 2 * Clock.Delta);
        glow.material.Set("_Albedo", glowTime);
        glow.enabled = particles.myRenderer.enabled = glowTime > 0;
    }
}
