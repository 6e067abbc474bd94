namespace Clv;

/// <summary>The engine of a boat: it lowers its voice when there is nowhere to go.</summary>
public class RiverworldEngine : VexelBehavior
{
    public RiverworldBoat boat;
    public float idleVolume = 0.4f, idlePitch = 0.7f;

    protected override void Update()
    {
        float speed = Math.Clamp(boat.normalizedSpeed, 0, 1);
        myAudioSource.volume = idleVolume + (1 - idleVolume) * speed;
        myAudioSource.pitch = idlePitch + (1 - idlePitch) * speed;
    }
}
