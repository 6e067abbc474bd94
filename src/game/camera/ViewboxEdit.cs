namespace Clv;

[Flags]
public enum ViewboxEditMask { Always = 0, Modern = 1, Compact = 2 }

/// <summary>An authored change of the picture's frame that counts as much as its weight.</summary>
public class ViewboxEdit : VexelBehavior
{
    public int mask;
    public bool isEnabled = true;
    public int order;
    public float weight = 1;

    public void AnimateWeight(float target) { }
}
