namespace Clv;

/// <summary>Mist that drifts through the valley.</summary>
public class DavivurValleyIntroMist : VexelBehavior
{
    /// <summary>Widths of the texture per second.</summary>
    public float timeScale = 0.002f;

    protected override void Update() => myRenderer.material.textureOffset = new Vector2((float)(-Clock.Time * timeScale), 0);
}

public class DavivurValleyOutroMist : DavivurValleyIntroMist;
