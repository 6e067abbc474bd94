namespace Clv;

/// <summary>A shot of the film.</summary>
public class DriveinTheaterCutscene
{
    /// <summary>Duration in seconds.</summary>
    public float timeout = 1;
    public float luminance = 1;
    public Node gameObject;
}
