/*
 * Each setup method passes one combination of objects and light levels to Setup, which switches
 * the objects and the game variables at once but only stores the light levels. Update then fades
 * both lights towards these levels, and lowers one of them while the furniture is visible behind
 * an open curtain. Debug keys 1 to 4 call the same methods.
 */
namespace Clv;

/// <summary>Sets up the room behind the glass in four ways. Variables tell the conversations what is visible.</summary>
public class LabDoorways : VexelBehavior
{
    /// <summary>
    /// FadeSpeed is in intensity units per second: from 1.2 down to 0.25 takes 3.8 seconds.
    /// </summary>
    const float HighIntensity = 1.2f, MediumIntensity = 0.6f, LowIntensity = 0.25f, FadeSpeed = 0.25f, BacklightFactor = 0.2f;

    public Light lightBack, lightFront;
    public Node cat, doorway, furniture, curtainOpen, curtainDrawn;
    public float lightFrontIntensity = HighIntensity, lightBackIntensity = HighIntensity;

    protected override void Start()
    {
        DebugManager.AddKey(Key.D1, SetupDoorway);
        DebugManager.AddKey(Key.D2, SetupFurnitureCurtainOpen);
        DebugManager.AddKey(Key.D3, SetupFurnitureCurtainDrawn);
        DebugManager.AddKey(Key.D4, SetupCat);
    }

    public void SetupDoorway() => Setup(false, false, false, HighIntensity, MediumIntensity);
    public void SetupFurnitureCurtainOpen() => Setup(false, true, false, HighIntensity, HighIntensity);
    public void SetupFurnitureCurtainDrawn() => Setup(false, true, true, LowIntensity, HighIntensity);
    public void SetupCat() => Setup(true, false, false, HighIntensity, MediumIntensity);

    /// <summary>
    /// The doorway and the furniture exclude each other, so the doorway is also there in the setup
    /// with the cat.
    /// </summary>
    void Setup(bool showCat, bool showFurniture, bool drawCurtain, float frontIntensity, float backIntensity)
    {
        (cat.IsActive, furniture.IsActive, doorway.IsActive) = (showCat, showFurniture, !showFurniture);
        (curtainOpen.IsActive, curtainDrawn.IsActive) = (!drawCurtain, drawCurtain);
        (lightFrontIntensity, lightBackIntensity) = (frontIntensity, backIntensity);
        GameStateManager.SetGameVar("temp:furniture-visible", showFurniture, true);
        GameStateManager.SetGameVar("temp:cat-visible", showCat, true);
        // False only while the cat is shown.
        GameStateManager.SetGameVar("temp:allow-exam", !showCat, true);
    }

    protected override void Update()
    {
        // Works on copies, so that the factor below applies once to the stored level and does not
        // build up from frame to frame.
        var (frontIntensity, backIntensity) = (lightFrontIntensity, lightBackIntensity);
        // With the curtain drawn, or without furniture, both lights keep their stored levels.
        if (furniture.IsActive && !curtainDrawn.IsActive)
        {
            // Dim the light on the player character's side, so that he stands out against the other one.
            if (Marker.main.followerPosition.Z < 0) frontIntensity *= BacklightFactor;
            else backIntensity *= BacklightFactor;
        }
        // Also smooths the change when the follower crosses Z = 0 and the dimmed side swaps: the
        // front light then moves between 1.2 and 0.24.
        lightFront.intensity = Motion.MoveTowards(lightFront.intensity, frontIntensity, FadeSpeed * Clock.Delta);
        lightBack.intensity = Motion.MoveTowards(lightBack.intensity, backIntensity, FadeSpeed * Clock.Delta);
    }
}
