namespace Clv;

/// <summary>The screen or the glow of a television, which flickers while it is on.</summary>
public abstract class FlickeringScreen : ScreenLight
{
    const string BrightnessProperty = "_Albedo";

    public bool tvOn;

    public void OnTvOff()
    {
        tvOn = false;
        myRenderer.material.Set(BrightnessProperty, 0.1f);
    }

    public void OnTvOn()
    {
        if (tvOn) return;
        tvOn = true;
        StartCoroutine(PlayImages());
    }

    IEnumerator<Wait> PlayImages()
    {
        while (tvOn) yield return Wait.Seconds(ShowNextImage());
    }

    protected override void Update()
    {
        if (tvOn) myRenderer.material.Set(BrightnessProperty, GetBrightness());
    }
}
