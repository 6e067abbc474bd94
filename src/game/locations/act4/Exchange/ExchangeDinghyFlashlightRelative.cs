namespace Clv;

/// <summary>Keeps the direction of the light relative to the camera, so that it moves along with the boat. A point below the water is moved to its surface.</summary>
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
        var toCamera = Camera.Main.node.Position - point;
        return toCamera.Y <= 0 ? point : point - toCamera * (point.Y / toCamera.Y);
    }
}
