namespace Clv;

/// <summary>One movement of Clara's concert.</summary>
public class ThereminMovement
{
    public string name = "";
    /// <summary>Hand positions, as read by <see cref="ThereminPlayer.ParseMovementData"/>.</summary>
    public TextAsset data;
    /// <summary>Name of the music, as <see cref="AudioEventManager"/> knows it.</summary>
    public string clipName = "";
    /// <summary>In seconds. <see cref="phaseOffset"/> is added to the time of the music to find the hand positions.</summary>
    public float phaseOffset, duration;
}
