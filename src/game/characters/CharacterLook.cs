namespace Clv;

/// <summary>Head directions in degrees: x is pitch, y is yaw, z is roll. Scripts use them by name, such as "$UpLeft".</summary>
public static class CharacterLook
{
    public static readonly Vector3 Up = new(-45, 0, 0);
    public static readonly Vector3 FarUp = new(-90, 0, 0);
    public static readonly Vector3 Down = new(45, 0, 0);
    public static readonly Vector3 FarDown = new(90, 0, 0);
    public static readonly Vector3 Left = new(0, -45, 0);
    public static readonly Vector3 FarLeft = new(0, -90, 0);
    public static readonly Vector3 Right = new(0, 45, 0);
    public static readonly Vector3 FarRight = new(0, 90, 0);
    public static readonly Vector3 UpLeft = new(-45, -45, 0);
    public static readonly Vector3 UpRight = new(-45, 45, 0);
    public static readonly Vector3 DownLeft = new(45, -45, 0);
    public static readonly Vector3 DownRight = new(45, 45, 0);
    public static readonly Vector3 TiltLeft = new(0, 0, 22.5f);
    public static readonly Vector3 TiltFarLeft = new(0, 0, 45);
    public static readonly Vector3 TiltRight = new(0, 0, -22.5f);
    public static readonly Vector3 TiltFarRight = new(0, 0, -45);

    /// <summary>Returns null if there is no direction with this name.</summary>
    public static Vector3? Find(string name) => typeof(CharacterLook).GetField(name)?.GetValue(null) as Vector3?;
}
