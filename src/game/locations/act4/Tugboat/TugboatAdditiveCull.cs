namespace Clv;

/// <summary>Disables a renderer while its material is faded out, to save the draw call.</summary>
public class TugboatAdditiveCull : VexelBehavior
{
    public bool useSharedMaterial;
    /// <summary>The material property that decides: 0 hides the object. Empty: the boat's <see cref="TugboatStaging.peel"/> or <see cref="TugboatStaging.blend"/> decides instead.</summary>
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
