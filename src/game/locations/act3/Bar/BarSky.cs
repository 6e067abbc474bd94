namespace Clv;

/// <summary>The night sky. Follows the camera, so that it always looks equally far away, and turns slowly.</summary>
public class BarSky : VexelBehavior
{
    [Singleton] public static BarSky main;

    public float scale = 1;
    /// <summary>Turn about their z and x axes, at <see cref="yawSpeed"/> and <see cref="moonSpeed"/> degrees per second.</summary>
    public Node yaw, moon;
    public float yawSpeed = 1, moonSpeed = 0.2f;
    public float time;

    protected override void LateUpdate()
    {
        time += Clock.Delta;
        node.LocalScale = new Vector3(scale);
        node.Position = Camera.Main.node.Position;
        yaw.LocalRotation = Rotations.FromEuler(0, 0, time * yawSpeed);
        moon.LocalRotation = Rotations.FromEuler(time * moonSpeed, 0, 0);
    }
}

public class BarStars : VexelBehavior
{
    public int starCount = 1500;
    /// <summary>Distance in metres.</summary>
    public float starOffset = 100;

    protected override void Start() => myRenderer.mesh = StarBand.CreateMesh(starCount, starOffset);
}

/// <summary>Creates shooting stars with random orbits.</summary>
public class BarShootingStars : VexelBehavior
{
    public string template;
    public Node root;
    public int starCount = 5;

    protected override void Start()
    {
        for (int i = 0; i < starCount; i++)
        {
            var star = Templates.Create(template, root);
            star.LocalScale = Vector3.One;
            star.LocalPosition = Vector3.Zero;
            star.LocalRotation = Rotations.FromEuler(SharedRandom.Value * 360, SharedRandom.Value * 360, SharedRandom.Value * 360);
            star.Add<BarShootingStar>();
        }
    }
}

/// <summary>Circles the sky. Faster stars are brighter.</summary>
public class BarShootingStar : VexelBehavior
{
    public Node star;
    /// <summary>In degrees per second.</summary>
    public float speed;

    protected override void Start()
    {
        float v = SharedRandom.Value;
        star = Find("Star");
        speed = 2 + 8 * v;
        star.Get<Renderer>().material.Set("_Alpha", 0.1f + 0.4f * v);
    }

    protected override void Update() => star.LocalRotation = Rotations.FromEuler(-Clock.Cycle(speed), 0, 0);
}
