/*
 * Start picks the sound set of the phone that PhoneRoom has chosen, and the other methods play its
 * clips on roomSource or lineSource. Each source holds one clip, so a new sound replaces the
 * previous one there. Dialling is a coroutine that goes through the digits and ends with the event
 * "done-dialing".
 */
namespace Clv;

/// <summary>Sounds of the telephone: in the room, and on the line.</summary>
public class PhoneRoomPhoneSounds : VexelBehavior
{
    public class PhoneSoundSet
    {
        public string name;
        /// <summary>By digit, from 0 to 9.</summary>
        public List<Sound> dtmfTones = [];
        /// <summary>The bell in the room, and the ringing tone on the line.</summary>
        public Sound roomRing, lineRing;
        public Sound dialTone, pickup, roomPickup;
    }

    /// <summary>This phone has a rotary dial, which is slower than keys.</summary>
    const string RotaryPhone = "Wheelhouse";

    public List<PhoneSoundSet> allSoundSets = [];
    public Sound hangup;
    public SoundSource roomSource, lineSource;
    public List<string> acousticKeyPressClipNames = [];
    public PhoneSoundSet sounds;

    protected override void Start()
    {
        // PhoneRoom sets phoneName in Create, which has to come before this. Each phone name needs
        // a set here, since Find returns null without a match.
        sounds = allSoundSets.Find(set => set.name == PhoneRoom.main.phoneName);
        EventManager.AddEventListener("handset-down-sound", PlayHangup);
    }

    /// <summary>
    /// Sets loop on each call, because repeating rings and single pickup sounds share a source.
    /// </summary>
    static void Play(SoundSource source, Sound sound, bool loop)
    {
        (source.clip, source.loop) = (sound, loop);
        source.Play();
    }

    public void RoomRing()
    {
        Play(roomSource, sounds.roomRing, true);
        Subtitler.main.LocAndShowCaption("[phone ringing]", "Captions.json|96");
    }

    public void LineRing() => Play(lineSource, sounds.lineRing, true);
    public void Pickup() => Play(lineSource, sounds.pickup, false);
    public void RoomPickup() => Play(roomSource, sounds.roomPickup, false);
    public void DialTone() => Play(lineSource, sounds.dialTone, true);

    void PlayHangup()
    {
        // The hang-up sound plays in the room and would not replace a tone that is looping on the
        // line.
        lineSource.Stop();
        Play(roomSource, hangup, false);
    }

    public void Dial(string sequence) => StartCoroutine(Dial(sequence, true));
    public void DialQuiet(string sequence) => StartCoroutine(Dial(sequence, false));

    IEnumerator<Wait> Dial(string sequence, bool playTones)
    {
        // A dial tone or ring on the line stops repeating, even if the sequence is then rejected.
        lineSource.loop = false;
        if (!sequence.All(char.IsAsciiDigit))
        {
            Log.Warning($"Cannot dial \"{sequence}\": use digits only");
            // A rejected sequence does not trigger "done-dialing". An empty one passes the check
            // and triggers it after a frame.
            yield break;
        }
        Subtitler.main.LocAndShowCaption("[phone dialing]", "Captions.json|95");
        // With the gap that follows, a digit takes 0.3 to 0.45 seconds on the rotary phone and
        // 0.15 to 0.3 on the others.
        var (shortest, longest) = PhoneRoom.main.phoneName == RotaryPhone ? (0.25f, 0.3f) : (0.1f, 0.15f);
        foreach (char digit in sequence)
        {
            // The character '7' gives index 7, so the list needs an entry for each digit dialled.
            if (playTones) Play(lineSource, sounds.dtmfTones[digit - '0'], false);
            AudioEventManager.main.PlayRandom(acousticKeyPressClipNames, 1);
            yield return Wait.Seconds(SharedRandom.Range(shortest, longest));
            // Cuts the tone, so that the pause separates equal digits. In quiet dialling it
            // silences whatever was still playing on the line.
            lineSource.Stop();
            yield return Wait.Seconds(SharedRandom.Range(0.05f, 0.15f));
        }
        yield return null;
        EventManager.TriggerEvent("done-dialing");
    }
}
