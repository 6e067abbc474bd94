namespace Clv;

// The drink is offered. Who does not take it sees a hand that is not his own go and take it.
public partial class DistilleryEnding
{
    const string Drink = "Down", Shot = "RavidaWhiskeyShot";
    /// <summary>Seconds in which one may decide.</summary>
    const float Patience = 4;
    /// <summary>Pictures a second, and how near the hand has to come.</summary>
    const float HandSpeed = 0.025f, Touch = 0.01f;
    const float ShotSpeed = 0.12f;
    /// <summary>Of the drink: when the glass leaves the altar, and when it is back.</summary>
    const float Taken = 0.12f, PutBack = 0.39f;

    /// <summary>The glass where it stands ready, what is in it, and the glass in his hand.</summary>
    public Node glass, whiskey, heldGlass;

    public bool haunted, fadeModal, hauntedCursorPressed;
    public float tabAlpha = 1, shotTime;
    public Vector2 hauntedCursorPosition;
    /// <summary>By whomever: from then on nobody else chooses.</summary>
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
        // The offer opens for whom stands before it.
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
            yield return null;
        }
        yield return new PausableWaitForSeconds(2);
        input.fakeCursorPressed = hauntedCursorPressed = !drinkChosen;
        yield return new PausableWaitForSeconds(0.5f);
        input.fakeCursorPressed = hauntedCursorPressed = haunted = false;
        doFadeOut = true;
        yield return new PausableWaitForSeconds(0.5f);
        // The hand may have slipped.
        if (!drinkChosen) drinkActor.Trigger(Drink);
        InputManager.Release();
        input.fakeCursor = false;
        Cursor.position = hauntedCursorPosition;
    }

    /// <summary>From here on he cannot choose any more.</summary>
    static void TakeFromHim() => GameStateManager.SetGameVar("temp:drink-was-taken", true);

    Vector2 Target => drinkActor.tab?.GetViewportPosition() ?? hauntedCursorPosition;

    void MoveHand()
    {
        Cursor.hide = Cursor.automated = true;
        Cursor.position = InputManager.main.fakeCursorPosition = hauntedCursorPosition;
    }

    // ---- down it goes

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
