namespace Clv;

/// <summary>A ring that answers each tap.</summary>
public class Tap : VexelBehavior
{
    public static Tap main;
    public float scale = 0.01f;
    public float time;
    public bool pinging;

    /// <summary>At a place of the picture, from 0 to 1.</summary>
    public static void Ping(Vector2 pos) { }
    public void Ping() { }
}
