namespace Clv;

/// <summary>A television that flickers while it is on.</summary>
public abstract class FlickeringScreen : ScreenLight
{
    const string Brightness = "_Albedo";

    public bool tvOn;

    public void OnTvOff()
    {
        tvOn = false;
        myRenderer.material.Set(Brightness, 0.1f);
    }

    public void OnTvOn()
    {
        if (tvOn) return;
        tvOn = true;
        StartCoroutine(Show());
    }

    IEnumerator<Wait> Show()
    {
        while (tvOn) yield return Wait.Seconds(ShowNextImage());
    }

    protected override void Update()
    {
        if (tvOn) myRenderer.material.Set(Brightness, GetBrightness());
    }
}
