namespace Clv;

/// <summary>Settings of a character, kept while somebody changes them.</summary>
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
