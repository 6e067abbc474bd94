namespace Clv;

/// <summary>Settings of a character that are restored after a temporary change.</summary>
public class CharacterManagerState
{
    public float platformMobility;
    public bool platformAutoRotate;
    public bool poiManual;
    public bool poiUseEulers;
    public Vector3 poiEulers;
    public Node poiTransform;
    public NavAgent followerTarget;
}
