namespace Clv.UI.Modern;

/// <summary>Moves and changes the letters of one text that carry effects.</summary>
public class TextEffectManager(DistanceText textMesh)
{
    public readonly DistanceText textMesh = textMesh;
    public int effectMask;
    public float time, deltaTimeFactor = 1;
    public bool hasEffects => effectMask > 0;
    public bool hasContinuousEffects => false;
    public void Unbind() { }
    public void Update(bool allActiveEffects) { }
}
