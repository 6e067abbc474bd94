namespace Clv;

/// <summary>The hall of the machine, as the machine draws it.</summary>
public class ZaveriHotmk : ZaveriView
{
    /// <summary>Largest field of view in degrees.</summary>
    const float WideFieldOfView = 60;
    /// <summary>Smallest field of view in degrees, except during a flash.</summary>
    const float NarrowFieldOfView = 40;
    /// <summary>Field of view in degrees while the broken machine flashes.</summary>
    const float FlashFieldOfView = 20;

    /// <summary>The transform of the camera. The parent of its parent node turns.</summary>
    public Node cameraTransform;
    ZaveriNoiseSequencer seq;

    protected override void Start()
    {
        seq = Get<ZaveriNoiseSequencer>();
        SetFog(0, 20);
        if (!Simulation.glitched) return;
        var noise = ZaveriNoise.main;
        noise.timeoutX = noise.timeoutY = 0;
        noise.noiseLevel = 0.8f;
        noise.noiseScale = noise.noiseSpeed = 0.01f;
    }

    protected override void Update()
    {
        float orbitAngle = Clock.Cycle(OrbitSpeed);
        cameraTransform.Parent.Parent.LocalEuler = new Vector3(0, orbitAngle, 0);
        MoveCameraTo(cameraTransform);
        float zoomTime = 1 - MathF.Abs(2 * (orbitAngle / 180 % 1) - 1);
        SimulationCamera.fieldOfView = NarrowFieldOfView + (WideFieldOfView - NarrowFieldOfView) * Lerp.EaseInOut(0, 1, zoomTime, 0.4f, 0.2f);
        if (!Simulation.glitched || seq == null) return;
        bool isFlash = seq.cursor == 0;
        ZaveriDisplay.main.brightness = isFlash ? 10 : 1;
        if (isFlash) SimulationCamera.fieldOfView = FlashFieldOfView;
    }
}
