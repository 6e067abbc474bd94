namespace Clv;

// The offered drink. If the player doesn't choose it in time, the game does: the cursor moves there by itself, or, with a gamepad, the tab fades out.
public partial class DistilleryEnding
{
    const string DrinkAction = "Down", ShotClip = "RavidaWhiskeyShot";
    /// <summary>Seconds in which the player can decide.</summary>
    const float DecisionDuration = 4;
    /// <summary>Speed of the automatic cursor in screens per second, and the distance to the tab at which it clicks, in screens.</summary>
    const float CursorSpeed = 0.025f, ClickDistance = 0.01f;
    const float ShotSpeed = 0.12f;
    /// <summary>Progress of the drinking animation, from 0 to 1, at which the glass leaves the altar, and at which it is back.</summary>
    const float GlassTakenProgress = 0.12f, GlassReturnedProgress = 0.39f;

    /// <summary>The glass on the altar, its contents, and the glass in Ravida's hand.</summary>
    public Node glass, whiskey, heldGlass;

    public bool haunted, fadeModal, hauntedCursorPressed;
    public float tabAlpha = 1, shotTime;
    public Vector2 hauntedCursorPosition;
    /// <summary>Whether the player or the game has chosen the drink. It can only be chosen once.</summary>
    public bool isDrinkChosen;
    ClipState shotAnim;

    void PrepareDrink()
    {
        shotAnim = ravida.myAnimation.GetOrAddClip(ShotClip);
        shotAnim.Layer = 100;
        drinkActor.suppress = true;
        SetActive(false, heldGlass);
        EventManager.AddEventListener("actor-lock", () => isDrinkChosen |= Actor.current == drinkActor);
        EventManager.AddEventListener("ready-to-drink", () => StartCoroutine(OnReadyToDrink()));
        EventManager.AddEventListener("ravida-shot", () => StartCoroutine(RavidaWhiskeyShot()));
    }

    IEnumerator<Wait> OnReadyToDrink()
    {
        Marker.main.Lock();
        if (vidizazovWalk != null) yield return vidizazovWalk.Settled;
        // The tab only opens for a player character who stands in front of it.
        while (!drinkActor.havePlayer || vidizazov.isMoving) yield return null;
        Actor.suppressAll = false;
        drinkActor.suppress = false;
        yield return new PausableWaitForSeconds(DecisionDuration);
        if (doFadeOut || isDrinkChosen) yield break;
        haunted = true;
        if (Gamepad.enabled) fadeModal = true;
        else StartCoroutine(ClickOnDrinkAction());
    }

    void FadeTab()
    {
        if (!fadeModal) return;
        if (!isDrinkChosen)
        {
            tabAlpha = Motion.MoveTowards(tabAlpha, 0, Clock.Delta / 10);
            drinkActor.tab?.SetAlpha(tabAlpha);
            if (tabAlpha > 0) return;
            MarkDrinkAsTaken();
            drinkActor.Trigger(DrinkAction);
        }
        haunted = fadeModal = false;
    }

    IEnumerator<Wait> ClickOnDrinkAction()
    {
        yield return new WaitForUnpause();
        if (isDrinkChosen) yield break;
        var input = InputManager.main;
        InputManager.Lock();
        MarkDrinkAsTaken();
        hauntedCursorPosition = Pointer.position;
        MoveCursor();
        input.fakeCursor = true;
        while (!isDrinkChosen && Vector2.Distance(hauntedCursorPosition, TabPosition) > ClickDistance)
        {
            yield return new WaitForUnpause();
            hauntedCursorPosition = Motion.MoveTowards(hauntedCursorPosition, TabPosition, CursorSpeed * Clock.Delta);
            MoveCursor();
        }
        yield return new PausableWaitForSeconds(2);
        input.fakeCursorPressed = hauntedCursorPressed = !isDrinkChosen;
        yield return new PausableWaitForSeconds(0.5f);
        input.fakeCursorPressed = hauntedCursorPressed = haunted = false;
        doFadeOut = true;
        yield return new PausableWaitForSeconds(0.5f);
        // The automatic click may have missed the tab.
        if (!isDrinkChosen) drinkActor.Trigger(DrinkAction);
        InputManager.Release();
        input.fakeCursor = false;
        Cursor.position = hauntedCursorPosition;
    }

    /// <summary>Records that the game takes the decision from the player.</summary>
    static void MarkDrinkAsTaken() => GameStateManager.SetGameVar("temp:drink-was-taken", true);

    Vector2 TabPosition => drinkActor.tab?.GetViewportPosition() ?? hauntedCursorPosition;

    void MoveCursor()
    {
        Cursor.hide = Cursor.automated = true;
        Cursor.position = InputManager.main.fakeCursorPosition = hauntedCursorPosition;
    }

    // ---- drinking

    IEnumerator<Wait> RavidaWhiskeyShot()
    {
        drinkActor.suppress = true;
        yield return new WaitForUnpause();
        ravida.myAnimation.Play(ShotClip);
        shotAnim.Weight = 0;
        shotTime = 0;
        yield return new PausableWaitForSeconds(3);
        GameStateManager.SetGameVar("distillery-ravida-drank", "true", true);
        StartCoroutine(Conversations.Play(afterDrinkConversation, window => window.classic.arrow = false));
    }

    void UpdateShot()
    {
        if (!shotAnim.Enabled) return;
        shotTime = Motion.MoveTowards(shotTime, 1, ShotSpeed * Clock.Delta);
        shotAnim.Weight = Lerp.EaseInOut(0, 1, shotTime, 0, 0.1f) * Lerp.EaseInOut(1, 0, shotTime, 0.9f, 0.1f);
        bool isHoldingGlass = shotTime is > GlassTakenProgress and < GlassReturnedProgress;
        SetActive(isHoldingGlass, heldGlass);
        SetActive(!isHoldingGlass, glass);
        if (shotTime > GlassTakenProgress) SetActive(false, whiskey);
    }
}
