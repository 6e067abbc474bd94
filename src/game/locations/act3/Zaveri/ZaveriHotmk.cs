namespace Clv;

/// <summary>The hall in which the machine stands, as it remembers it.</summary>
public class ZaveriHotmk : ZaveriView
{
    const float Wide = 60, Near = 40, Flash = 20;

    /// <summary>Two levels below a node that turns.</summary>
    public Node cameraTransform;
    ZaveriNoiseSequencer seq;

    protected override void Start()
    {
        seq = Get<ZaveriNoiseSequencer>();
        Fog(0, 20);
        if (!simulation.glitched) return;
        var noise = ZaveriNoise.main;
        noise.timeoutX = noise.timeoutY = 0;
        noise.noiseLevel = 0.8f;
        noise.noiseScale = noise.noiseSpeed = 0.01f;
    }

    protected override void Update()
    {
        float turn = Clock.Cycle(Orbit);
        cameraTransform.Parent.Parent.LocalEuler = new Vector3(0, turn, 0);
        LookFrom(cameraTransform);
        float there = 1 - MathF.Abs(2 * (turn / 180 % 1) - 1);
        eye.fieldOfView = Near + (Wide - Near) * Lerp.EaseInOut(0, 1, there, 0.4f, 0.2f);
        if (!simulation.glitched || seq == null) return;
        bool flash = seq.cursor == 0;
        ZaveriDisplay.main.brightness = flash ? 10 : 1;
        if (flash) eye.fieldOfView = Flash;
    }
}
