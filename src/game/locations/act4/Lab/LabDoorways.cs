namespace Clv;

/// <summary>Sets up the room behind the glass in four ways. Variables tell the conversations what is visible.</summary>
public class LabDoorways : VexelBehavior
{
    const float Bright = 1.2f, Half = 0.6f, Low = 0.25f, FadeSpeed = 0.25f, Shaded = 0.2f;

    public Light lightBack, lightFront;
    public Node cat, doorway, furniture, curtainOpen, curtainDrawn;
    public float lightFrontIntensity = Bright, lightBackIntensity = Bright;

    protected override void Start()
    {
        DebugManager.AddKey(Key.D1, SetupDoorway);
        DebugManager.AddKey(Key.D2, SetupFurnitureCurtainOpen);
        DebugManager.AddKey(Key.D3, SetupFurnitureCurtainDrawn);
        DebugManager.AddKey(Key.D4, SetupCat);
    }

    public void SetupDoorway() => Setup(false, false, false, Bright, Half);
    public void SetupFurnitureCurtainOpen() => Setup(false, true, false, Bright, Bright);
    public void SetupFurnitureCurtainDrawn() => Setup(false, true, true, Low, Bright);
    public void SetupCat() => Setup(true, false, false, Bright, Half);

    void Setup(bool withCat, bool furnished, bool drawn, float front, float back)
    {
        (cat.Active, furniture.Active, doorway.Active) = (withCat, furnished, !furnished);
        (curtainOpen.Active, curtainDrawn.Active) = (!drawn, drawn);
        (lightFrontIntensity, lightBackIntensity) = (front, back);
        GameStateManager.SetGameVar("temp:furniture-visible", furnished, true);
        GameStateManager.SetGameVar("temp:cat-visible", withCat, true);
        GameStateManager.SetGameVar("temp:allow-exam", !withCat, true);
    }

    protected override void Update()
    {
        var (front, back) = (lightFrontIntensity, lightBackIntensity);
        if (furniture.Active && !curtainDrawn.Active)
        {
            // Dim the light on the player's side, so that the player character stands out against the other one.
            if (Marker.main.followerPosition.Z < 0) front *= Shaded;
            else back *= Shaded;
        }
        lightFront.intensity = Motion.MoveTowards(lightFront.intensity, front, FadeSpeed * Clock.Delta);
        lightBack.intensity = Motion.MoveTowards(lightBack.intensity, back, FadeSpeed * Clock.Delta);
    }
}
