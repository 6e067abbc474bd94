namespace Clv;

// The offered drink. If the player doesn't choose it in time, the game does: the cursor moves there by itself, or, with a gamepad, the tab fades out.
public partial class DistilleryEnding
{
    const string Drink = "Down", Shot = "RavidaWhiskeyShot";
    /// <summary>Seconds in which the player can decide.</summary>
    const float Patience = 4;
    /// <summary>Speed of the automatic cursor in screens per second, and the distance to the tab at which it clicks, in screens.</summary>
    const float HandSpeed = 0.025f, Touch = 0.01f;
    const float ShotSpeed = 0.12f;
    /// <summary>Progress of the drinking animation, from 0 to 1, at which the glass leaves the altar, and at which it is back.</summary>
    const float Taken = 0.12f, PutBack = 0.39f;

    /// <summary>The glass on the altar, its contents, and the glass in Ravida's hand.</summary>
    public Node glass, whiskey, heldGlass;

    public bool haunted, fadeModal, hauntedCursorPressed;
    public float tabAlpha = 1, shotTime;
    public Vector2 hauntedCursorPosition;
    /// <summary>Whether the drink has been chosen, by the player or by the game. The other one can't choose it again.</summary>
    public bool drinkChosen;
    ClipState shotAnim;

    void PrepareDrink()
    {
        shotAnim = ravida.myAnimation.GetOrAddClip(Shot);
        shotAnim.layer = 100;
        drinkActor.suppress = true;
        SetActive(false, heldGlass);
        EventManager.AddEventListener("actor-lock", () => drinkChosen |= Actor.current == drinkActor);
        EventManager.AddEventListener("ready-to-drink", () => StartCoroutine(OnReadyToDrink()));
        EventManager.AddEventListener("ravida-shot", () => StartCoroutine(RavidaWhiskeyShot()));
    }

    IEnumerator<Wait> OnReadyToDrink()
    {
        Marker.main.Lock();
        if (lastStep != null) yield return lastStep.Settled;
        // The tab only opens for a player character who stands in front of it.
        while (!drinkActor.havePlayer || vidizazov.isMoving) yield return null;
        Actor.suppressAll = false;
        drinkActor.suppress = false;
        yield return new PausableWaitForSeconds(Patience);
        if (doFadeOut || drinkChosen) yield break;
        haunted = true;
        if (Gamepad.enabled) fadeModal = true;
        else StartCoroutine(ClickOnDrinkAction());
    }

    void FadeTab()
    {
        if (!fadeModal) return;
        if (!drinkChosen)
        {
            tabAlpha = Motion.MoveTowards(tabAlpha, 0, Clock.Delta / 10);
            drinkActor.tab?.SetAlpha(tabAlpha);
            if (tabAlpha > 0) return;
            TakeFromHim();
            drinkActor.Trigger(Drink);
        }
        haunted = fadeModal = false;
    }

    IEnumerator<Wait> ClickOnDrinkAction()
    {
        yield return new WaitForUnpause();
        if (drinkChosen) yield break;
        var input = InputManager.main;
        InputManager.Lock();
        TakeFromHim();
        hauntedCursorPosition = Pointer.position;
        MoveHand();
        input.fakeCursor = true;
        while (!drinkChosen && Vector2.Distance(hauntedCursorPosition, Target) > Touch)
        {
            yield return new WaitForUnpause();
            hauntedCursorPosition = Motion.MoveTowards(hauntedCursorPosition, Target, HandSpeed * Clock.Delta);
            MoveHand();
        }
        yield return new PausableWaitForSeconds(2);
        input.fakeCursorPressed = hauntedCursorPressed = !drinkChosen;
        yield return new PausableWaitForSeconds(0.5f);
        input.fakeCursorPressed = hauntedCursorPressed = haunted = false;
        doFadeOut = true;
        yield return new PausableWaitForSeconds(0.5f);
        // The automatic click may have missed the tab.
        if (!drinkChosen) drinkActor.Trigger(Drink);
        InputManager.Release();
        input.fakeCursor = false;
        Cursor.position = hauntedCursorPosition;
    }

    /// <summary>Records that the game takes the decision from the player.</summary>
    static void TakeFromHim() => GameStateManager.SetGameVar("temp:drink-was-taken", true);

    Vector2 Target => drinkActor.tab?.GetViewportPosition() ?? hauntedCursorPosition;

    void MoveHand()
    {
        Cursor.hide = Cursor.automated = true;
        Cursor.position = InputManager.main.fakeCursorPosition = hauntedCursorPosition;
    }

    // ---- drinking

    IEnumerator<Wait> RavidaWhiskeyShot()
    {
        drinkActor.suppress = true;
        yield return new WaitForUnpause();
        ravida.myAnimation.Play(Shot);
        shotAnim.weight = 0;
        shotTime = 0;
        yield return new PausableWaitForSeconds(3);
        GameStateManager.SetGameVar("distillery-ravida-drank", "true", true);
        StartCoroutine(Conversations.Play(afterDrinkConversation, window => window.classic.arrow = false));
    }

    void UpdateShot()
    {
        if (!shotAnim.enabled) return;
        shotTime = Motion.MoveTowards(shotTime, 1, ShotSpeed * Clock.Delta);
        shotAnim.weight = Lerp.EaseInOut(0, 1, shotTime, 0, 0.1f) * Lerp.EaseInOut(1, 0, shotTime, 0.9f, 0.1f);
        bool inHand = shotTime is > Taken and < PutBack;
        SetActive(inHand, heldGlass);
        SetActive(!inHand, glass);
        if (shotTime > Taken) SetActive(false, whiskey);
    }
}
