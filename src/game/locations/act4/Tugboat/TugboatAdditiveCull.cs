namespace Clv;

/// <summary>Spares the drawing of what has faded away.</summary>
public class TugboatAdditiveCull : VexelBehavior
{
    public bool useSharedMaterial;
    /// <summary>The value of its material that counts; none for the boat's own state.</summary>
    public string propertyName = "_Albedo";
    public bool usePeel, useBlend;

    protected override void LateUpdate() => myRenderer.enabled = Value > 0;

    float Value
    {
        get
        {
            if (propertyName != "") return (useSharedMaterial ? myRenderer.sharedMaterial : myRenderer.material).GetFloat(propertyName);
            return usePeel ? TugboatStaging.main.peel : useBlend ? TugboatStaging.main.blend : 1;
        }
    }
}
