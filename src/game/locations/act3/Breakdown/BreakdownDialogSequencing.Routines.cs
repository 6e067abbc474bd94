/*
 * Carries the scene from one section to the next. Start and OnEndSecondBikeConversation launch
 * most of these coroutines in response to events, and Update launches the arrival when the wait is
 * over. The transitions between sections hold back the player, change the view, save the section
 * and move the virtual player. The saved names must match the cases in ResumeSection, which
 * rebuilds sound, camera and player from them.
 */
namespace Clv;

// Coroutines of the sections, and of the transitions between them.
public partial class BreakdownDialogSequencing
{
    /// <summary>The motorcycle is heard for some seconds before the view cuts to it.</summary>
    public IEnumerator<Wait> VodizuvArrivalRoutine()
    {
        DisableInput();
        Subtitler.main.LocAndShowCaption("[distant motorcycle engine]", "Captions.json|60", -1);
        Sounds.FadeIn(["motorcycle", "road-noise"], 1 / 64f);
        Sounds.SetPan("motorcycle", 0.4f);
        Sounds.SetPan("road-noise", 0.4f);
        Sounds.FadeOut("country-road", 1 / 32f);
        yield return Wait.Seconds(6);
        // Saved before the cut, so a game loaded from here resumes on the ride and skips the
        // arrival.
        SaveSection("bike1");
        Sounds.FadeOut("country-road", 0.5f);
        yield return StartCoroutine(Breakdown.main.FadeToBikeCamera());
        Sounds.FadeIn(["motorcycle", "road-noise"], 2);
        Sounds.FadeIn("synthpop", 8);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[synth pop music plays on radio]", "Captions.json|61");
        foreach (string sound in (ReadOnlySpan<string>)["motorcycle", "road-noise", "synthpop"]) Sounds.SetPan(sound, 0);
        MovePlayerToMotorcycle();
        EnableInput();
        EventManager.TriggerEvent("raverav-goes-stage-front");
    }

    /// <summary>The motorcycle passes the truck, then the second ride begins.</summary>
    public IEnumerator<Wait> MotorcyclePassingRoutine()
    {
        LogUtils.WithTime("motorcycle passing");
        // Only the actions are hidden at first; input is disabled further down, and EnableInput at
        // the end undoes both.
        Actor.suppressAll = true;
        yield return Wait.Seconds(2);
        Sounds.FadeOut(["motorcycle", "road-noise"], 1);
        Sounds.FadeOut("synthpop", 4, true);
        Sounds.FadeIn("country-road", 1);
        EventManager.TriggerEvent("disable-input");
        MovePlayerToRoadside();
        yield return StartCoroutine(Breakdown.main.FadeToMainCamera());
        SaveSection("bike2");
        // The jump happens while the roadside is in view, so the camera is not seen to leap.
        // ResumeSection makes the same jump.
        BreakdownBikeCameraOrigin.main.Snap(SecondRideSpin);
        AudioManager.PlayClip(bikePassingClip, false, 0.8f);
        yield return Wait.Seconds(1.5f);
        BreakdownBike.main.DriveBy();
        yield return Wait.Seconds(5);
        Breakdown.main.SetBikeCamera();
        MovePlayerToMotorcycle();
        EnableInput();
        Sounds.FadeIn(["motorcycle", "road-noise"], 1);
        Sounds.FadeOut("country-road", 1);
    }

    /// <summary>Starts the last conversation of the second ride.</summary>
    public IEnumerator<Wait> FinalSecondBikeConversationRoutine()
    {
        yield return Wait.Seconds(4);
        yield return StartCoroutine(Conversations.Play(finalSecondBikeConversation, ConversationBeside.Configure(vodizuvPlayerTarget)));
    }

    /// <summary>Cuts to the roadside, where the last section begins.</summary>
    public IEnumerator<Wait> AfterMotorcyclePassedRoutine()
    {
        dustRenderer.enabled = false;
        DisableInput();
        yield return Wait.Seconds(1);
        Sounds.FadeOut(["motorcycle", "road-noise"], 1);
        Sounds.FadeIn("country-road", 1);
        yield return StartCoroutine(Breakdown.main.FadeToMainCamera());
        SaveSection("end");
        MovePlayerToRoadside();
        EnableInput();
    }

    /// <summary>
    /// Shares only its timing with BreakdownBike.StopAndDismount, which PullUp starts. Dismounting
    /// begins 7 seconds after PullUp and BreakdownVodizuv.GetOff waits about 2.75 more, so she is
    /// off by 9.75; the conversation starts at 1.5 + 13.5 = 15 seconds. Check this margin when
    /// changing any of the waits.
    /// </summary>
    public IEnumerator<Wait> MotorcycleReturnRoutine()
    {
        DisableInput();
        BreakdownBike.main.PullUp();
        yield return Wait.Seconds(1.5f);
        EventManager.TriggerEvent("bike-pull-up");
        Subtitler.main.LocAndShowCaptionAfterDelay(7, "[mechanical noises as Vodizuv and Derado move]", "Captions.json|62");
        yield return Wait.Seconds(13.5f);
        // Raised directly and not through EnableInput, so this leaves Actor.suppressAll set and
        // the actions hidden.
        EventManager.TriggerEvent("enable-input");
        // Not awaited, so that Ravida and, 2 seconds later, Raverav move to their places while the
        // conversation runs.
        StartCoroutine(Conversations.Play(endConversation, window => window.classic.arrow = false, Marker.main.Lock));
        ravidaManager.MoveTo(ravidaFinalPosition);
        yield return Wait.Seconds(2);
        raveravManager.MoveTo(raveravFinalPosition);
    }

    /// <summary>
    /// Input is not enabled again here, because the scene is left 2 seconds later.
    /// </summary>
    public IEnumerator<Wait> EndFinalConversationRoutine()
    {
        EventManager.TriggerEvent("disable-input");
        yield return Wait.Seconds(2);
        SceneChangeManager.LoadOverworld();
    }
}
