namespace Clv;

/// <summary>One of the parts of Clara's concert.</summary>
public class ThereminMovement
{
    public string name = "";
    /// <summary>Where her hands are meanwhile.</summary>
    public TextAsset data;
    /// <summary>Its music, in the scene's table of sounds.</summary>
    public string clipName = "";
    /// <summary>Seconds.</summary>
    public float phaseOffset, duration;
}
