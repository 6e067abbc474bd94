namespace Clv;

/// <summary>Plays up to three conversations during the film. After each of the first two the player may stay or drive on.</summary>
public class DriveinTheaterStaging : VexelBehavior
{
    /// <summary>Set by the first conversation if the player stays for the second one.</summary>
    const string FirstStayVariable = "overworld-theater-one-stay";
    /// <summary>Set by the second conversation if the player stays for the third one.</summary>
    const string SecondStayVariable = "overworld-theater-two-stay";
    const float TimeBeforeConversation = 45, TimeBetweenConversations = 5;

    public TextAsset conversation, conversationTwo, conversationThree;

    protected override void Start()
    {
        EventManager.AddEventListener("end-theater-conversation", () => ContinueOrLeave(FirstStayVariable, conversationTwo, 2));
        EventManager.AddEventListener("end-theater-conversation-two", () => ContinueOrLeave(SecondStayVariable, conversationThree, 2));
        EventManager.AddEventListener("end-theater-conversation-three", () => ContinueOrLeave("", null, 4));
        EventManager.AddEventListener("end-movie", () =>
        {
            DriveinTheaterFilm.main.EndFilm();
            AudioEventManager.main.FadeOut("film-sound", 0.5f, true);
        });
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            StartCoroutine(StartConversationAfterDelay());
            StartCoroutine(FadeInFilmSound());
        }));
    }

    IEnumerator<Wait> StartConversationAfterDelay()
    {
        GameStateManager.SetGameVar("overworld-location", "Theater", true);
        EventManager.TriggerEvent("disable-input");
        yield return Wait.Seconds(TimeBeforeConversation);
        PlayConversation(ChooseConversation());
    }

    /// <summary>A resumed game skips the conversations that were over before the save.</summary>
    TextAsset ChooseConversation() => GameStateManager.CheckCondition(SecondStayVariable, false) ? conversationThree
        : GameStateManager.CheckCondition(FirstStayVariable, false) ? conversationTwo : conversation;

    static IEnumerator<Wait> FadeInFilmSound()
    {
        yield return Wait.Seconds(15);
        AudioEventManager.main.FadeIn("film-sound", 0.0625f);
        Subtitler.main.LocAndShowCaptionAfterDelay(8, "[the symphony <i>Nobody Has Sat Down Yet</i> plays from the theatre speakers]", "Captions.json|63");
    }

    void ContinueOrLeave(string stayVariable, TextAsset nextConversation, float leaveDelay)
    {
        EventManager.TriggerEvent("disable-input");
        if (!GameStateManager.CheckCondition(stayVariable, false))
        {
            StartCoroutine(TimeUtils.Delay(ReturnToRoad, leaveDelay));
            return;
        }
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(() => PlayConversation(nextConversation), TimeBetweenConversations));
    }

    /// <summary>Resets the decisions to stay, so that the next visit starts with the first conversation.</summary>
    static void ReturnToRoad()
    {
        GameStateManager.SetGameVar(FirstStayVariable, false);
        GameStateManager.SetGameVar(SecondStayVariable, false);
        SceneChangeManager.LoadOverworld();
    }

    void PlayConversation(TextAsset conversationAsset)
    {
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(conversationAsset, PlaceBesideScreen));
    }

    static void PlaceBesideScreen(DialogWindowConfig window)
    {
        window.classic.arrow = false;
        ConversationBeside.Configure(null, 0.28f)(window);
        // In a portrait window, the default height would cover part of the film.
        if (Devices.Display.Width <= Devices.Display.Height) window.modern.normalizedSize.Y = 0.34f;
    }
}
