namespace Clv;

public enum StickInput { Move, Look, Manual }
public enum StickState { Rest, Start, Stop, Move }
public enum StickMode { Default, WorldMarker, ScreenMarker, ScreenGeneric, Manual }

public readonly record struct StickEvent(Collider collider, string message);

/// <summary>Walks the character with a stick: puts the marker ahead of it, or points at things around it.</summary>
public class Stick : VexelBehavior
{
    public static Stick main;
    public static bool inUse, locked;

    public StickInput input;
    public StickMode mode;
    public bool obstacleCollision = true, wallCollision = true;
    public float altitudeFactor = 0.25f, scaleFactor = 1;
    public bool correctAspect = true;
    public float smoothing;
    public float sampleDistance = 10;
    public float obstacleBuffer = 0.1f;
    public bool fallbackSlopeSample;
    public StickState state;
    public Vector2 offsetInput, offsetRaw;
    public float maxOffsetSpeed = 32;
    public int obstacleMask = 0x4000;
    public float obstacleStepHeight = 0.1f;
    public Node player;
    public Func<Vector2> source;
    public Vector2 offset;
    public Vector3 origin, direction, position, normal;
    public Queue<StickEvent> events = new();

    public bool atRest => state == StickState.Rest;
    public bool started => state == StickState.Start;
    public bool stopped => state == StickState.Stop;
    public bool moving => state == StickState.Move;

    public static bool Instantiate() => false;
    public void Clear() { }
    public Node FindPlayer() => player;
}
