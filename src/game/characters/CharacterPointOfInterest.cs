namespace Clv;

/// <summary>Turns a head towards what is worth a look, on top of whatever the clips pose.</summary>
public class CharacterPointOfInterest : VexelBehavior
{
    public bool onlyWhenVisible;
    /// <summary>Looks at what it is given and ignores what lies around.</summary>
    public bool manual;
    public Node poi;
    public Node defaultPoi;
    public Node head;
    /// <summary>Maps a look onto the axes of the head bone.</summary>
    public Vector3 offset = new(180, 0, 90);
    public float limit = 1;
    public float speed = 6;
    /// <summary>How many bones, from the head upward, share the turn.</summary>
    public int chainLength = 1;
    /// <summary>Bones that stay as they were, such as shoulders.</summary>
    public Node[] excluded = [];
    public float excludedRollCorrection;
    public Vector2 delayRange;
    public float delayPriorityFactor = 0.2f;
    public bool disabled;
    public Node baseTransform;
    public float blend;
    public int poiPriority;
    public bool useEulers;
    public Vector3 eulers;
    public Node currentPoi;
    public bool limited;

    public void SetLimitedLook() => limited = true;
    public void SetUnlimitedLook() => limited = false;
    public void GoManualPoi() => manual = true;
    public void GoAutomaticPoi() => manual = false;
    public void DisableLook() => disabled = true;
    public void EnableLook() => disabled = false;
    public void SetPOIOffsetFromString(string raw) { }
    public void SetPoiChainLength(string length) { }
}
