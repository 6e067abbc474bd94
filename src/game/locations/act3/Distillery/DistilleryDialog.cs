/*
 * Events drive both parts: seated passengers start the conversation beside the pew, while three
 * other events start the hum, lower it and fade it out.
 */
namespace Clv;

/// <summary>Plays the conversation on the pew before it descends, and the hum that can be heard there.</summary>
public class DistilleryDialog : VexelBehavior
{
    const string HumSound = "tv-hum";

    [Singleton] public static DistilleryDialog main;

    public TextAsset pewConversation;

    static AudioEventManager Sounds => AudioEventManager.main;

    protected override void Start()
    {
        EventManager.AddEventListener("pew-passengers-seated", OnPewPassengersSeated);
        EventManager.AddEventListener("start-tv-hum", () =>
        {
            Sounds.FadeIn(HumSound, 0.01f);
            Subtitler.main.LocAndShowCaption("[ominous electronic drone]", "Captions.json|2");
        });
        EventManager.AddEventListener("lower-tv-hum", () => Sounds.FadeTo(HumSound, 0.1f, 0.05f));
        EventManager.AddEventListener("elevator-rumble", () => Sounds.FadeOut(["ominous-church", HumSound], 1, true));
    }

    void OnPewPassengersSeated()
    {
        // Passengers who sit down while the pew is not at the top get neither the conversation nor
        // the suppressed actors.
        if (!DistilleryPew.main.atTop) return;
        // This class does not lift the suppression again; DistilleryEnding does so when the drink
        // is offered.
        Actor.suppressAll = true;
        StartCoroutine(Conversations.Play(pewConversation, ConversationBeside.Configure(DistilleryPew.main.pew)));
        Sounds.FadeTo("outside", 0.1f, 0.05f);
    }
}
