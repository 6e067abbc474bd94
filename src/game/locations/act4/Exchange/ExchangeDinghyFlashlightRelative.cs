namespace Clv;

/// <summary>The light keeps its direction, and goes along with the boat. Whoever points into the water means its surface.</summary>
public class ExchangeDinghyFlashlightRelative : ExchangeDinghyFlashlightVolume
{
    protected override void Aim(Vector3 point)
    {
        Flashlight.flashlightMode = ExchangeDinghyFlashlightMode.Relative;
        Flashlight.relativeTarget.Position = ProjectAboveWater(point);
    }

    public static Vector3 ProjectAboveWater(Vector3 point)
    {
        if (point.Y >= 0) return point;
        var way = Camera.Main.node.Position - point;
        return way.Y <= 0 ? point : point - way * (point.Y / way.Y);
    }
}
