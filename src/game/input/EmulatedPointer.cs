namespace Clv;

/// <summary>A pointer that a location moves by itself.</summary>
public class EmulatedPointer
{
    public bool press;
    public Vector2 position = new(0.5f);
    public bool continuous = true;
    public bool pressed { get; private set; }
    public bool released { get; private set; }
    public bool overlay { get; private set; }
    public float depth { get; private set; }
    public Node hover { get; private set; }
    public Node active { get; private set; }
    public Node receiver { get; private set; }

    public EmulatedPointer() { }
    public EmulatedPointer(Vector2 p) => position = p;
    public void Reset() { }
    public void Cancel() { }
    public void Send(Node obj, string message) { }
    public void Dispatch() { }
    public Vector3 GetWorldPoint(Camera cam = null) => (cam ?? Camera.Main)?.ViewportToWorld(new Vector3(position, depth)) ?? default;
}
