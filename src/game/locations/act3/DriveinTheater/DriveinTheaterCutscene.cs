namespace Clv;

/// <summary>One shot of the film.</summary>
public class DriveinTheaterCutscene
{
    /// <summary>Seconds.</summary>
    public float timeout = 1;
    public float luminance = 1;
    public Node gameObject;
}
