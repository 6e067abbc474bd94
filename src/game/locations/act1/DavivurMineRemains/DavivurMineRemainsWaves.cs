namespace Clv;

/// <summary>Waves on the black water. They are caused by Raverav's steps, and by <see cref="DavivurMineRemainsCellphone"/>.</summary>
public class DavivurMineRemainsWaves : VexelBehavior
{
    /// <summary>Amplitude and speed that the telephone adds. Set in every frame.</summary>
    public static float globalAmp, globalSpeed;

    /// <summary>Centre of the waves.</summary>
    public Node origin;
    public float time, totalAmplitude, speed;
    public Vector3 lastPosition;

    float acceleration;

    protected override void Start() => lastPosition = origin.Position;

    protected override void Update()
    {
        float movedDistance = Vector3.Distance(origin.Position, lastPosition);
        speed = Maths.DampedSpring(speed, movedDistance, ref acceleration, 0.5f);
        time += speed * 0.2f + globalSpeed;
        totalAmplitude = (Clock.Delta > 0 ? Math.Clamp(speed / Clock.Delta, 0, 1) * 0.25f : 0) + globalAmp;
        var water = myRenderer.material;
        water.Set("_Origin", new Vector4(origin.Position, 1));
        water.Set("_Timescale", time);
        water.Set("_Amp", totalAmplitude);
        lastPosition = origin.Position;
    }
}
