namespace Clv;

public enum GestureState { Inactive, InClip, MainClipOnce, MainClipLoop, OutClip, ForceExit }

/// <summary>One gesture: perhaps a lead-in, a main clip, perhaps a lead-out.</summary>
public class Gesture
{
    public string name;
}
