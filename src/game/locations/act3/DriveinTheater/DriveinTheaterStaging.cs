namespace Clv;

/// <summary>Plays up to three conversations during the film. After each of the first two the player may stay or drive on.</summary>
public class DriveinTheaterStaging : VexelBehavior
{
    /// <summary>Set by the first conversation if the player stays for the second one.</summary>
    const string StaysForTwo = "overworld-theater-one-stay";
    /// <summary>Set by the second conversation if the player stays for the third one.</summary>
    const string StaysForThree = "overworld-theater-two-stay";
    const float FilmBeforeTalk = 45, Pause = 5;

    public TextAsset conversation, conversationTwo, conversationThree;

    protected override void Start()
    {
        EventManager.AddEventListener("end-theater-conversation", () => Go(StaysForTwo, conversationTwo, 2));
        EventManager.AddEventListener("end-theater-conversation-two", () => Go(StaysForThree, conversationThree, 2));
        EventManager.AddEventListener("end-theater-conversation-three", () => Go("", null, 4));
        EventManager.AddEventListener("end-movie", () =>
        {
            DriveinTheaterFilm.main.EndFilm();
            AudioEventManager.main.FadeOut("film-sound", 0.5f, true);
        });
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            StartCoroutine(Watch());
            StartCoroutine(Listen());
        }));
    }

    IEnumerator<Wait> Watch()
    {
        GameStateManager.SetGameVar("overworld-location", "Theater", true);
        EventManager.TriggerEvent("disable-input");
        yield return Wait.Seconds(FilmBeforeTalk);
        Talk(Next());
    }

    /// <summary>A resumed game skips the conversations that were over before the save.</summary>
    TextAsset Next() => GameStateManager.CheckCondition(StaysForThree, false) ? conversationThree
        : GameStateManager.CheckCondition(StaysForTwo, false) ? conversationTwo : conversation;

    static IEnumerator<Wait> Listen()
    {
        yield return Wait.Seconds(15);
        AudioEventManager.main.FadeIn("film-sound", 0.0625f);
        Subtitler.main.LocAndShowCaptionAfterDelay(8, "[the symphony <i>Nobody Has Sat Down Yet</i> plays from the theatre speakers]", "Captions.json|63");
    }

    void Go(string stays, TextAsset next, float leaving)
    {
        EventManager.TriggerEvent("disable-input");
        if (!GameStateManager.CheckCondition(stays, false))
        {
            StartCoroutine(TimeUtils.Delay(Leave, leaving));
            return;
        }
        GameStateManager.Save();
        StartCoroutine(TimeUtils.Delay(() => Talk(next), Pause));
    }

    /// <summary>Resets the decisions to stay, so that the next visit starts with the first conversation.</summary>
    static void Leave()
    {
        GameStateManager.SetGameVar(StaysForTwo, false);
        GameStateManager.SetGameVar(StaysForThree, false);
        SceneChangeManager.LoadOverworld();
    }

    void Talk(TextAsset next)
    {
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(next, BesideTheFilm));
    }

    static void BesideTheFilm(DialogWindowConfig window)
    {
        window.classic.arrow = false;
        ConversationBeside.Configure(null, 0.28f)(window);
        // In a portrait window there is less room below the screen.
        if (Devices.Display.Width <= Devices.Display.Height) window.modern.normalizedSize.Y = 0.34f;
    }
}
