/*
 * Turns a sound command of a conversation file into a call on AudioEventManager. FromXmlNode reads
 * the node once, and Run picks the call later, from the direction and from whether the clip is
 * "all", so parsing changes no sound. A conversation keeps some of these commands in
 * endingAudioFadeEvents and runs them after its end button, before its window is cleaned up.
 */
using System.Xml;

namespace Clv;

/// <summary>Plays or fades a sound of the scene, or fades all of them.</summary>
public class DialogAudioFadeEvent
{
    public enum FadeDirection { fadeIn, fadeOut, fadeTo, play }

    const string All = "all";
    /// <summary>The speed of a fade whose duration is 0.</summary>
    const float InstantSpeed = 1 / 0.001f;

    public FadeDirection direction;
    /// <summary>The name of a sound, or "all".</summary>
    public string clipName;
    /// <summary>Change of volume per second.</summary>
    public float speed;
    public bool destroy;
    /// <summary>
    /// Only fades of "all" pass these names on. The attribute is split at commas without trimming,
    /// so "a, b" gives "a" and " b".
    /// </summary>
    public List<string> exceptions = [];
    public float target;

    public static DialogAudioFadeEvent FromXmlNode(XmlNode audioFadeEventNode)
    {
        var fade = new DialogAudioFadeEvent
        {
            clipName = audioFadeEventNode.GetRequiredAttribute("clip"),
            direction = audioFadeEventNode.GetRequiredAttribute("direction") switch
            {
                "out" => FadeDirection.fadeOut,
                "to" => FadeDirection.fadeTo,
                "play" => FadeDirection.play,
                _ => FadeDirection.fadeIn,
            },
            destroy = audioFadeEventNode.IsTrue("destroy"),
            exceptions = audioFadeEventNode.GetAttribute("exceptions", null) is { } names ? [.. names.Split(',')] : [],
            speed = ReadSpeed(audioFadeEventNode),
        };
        // A "to" fade needs its target, while "play" may omit it. Fades in and out leave it at 0,
        // and Run does not pass it on for them.
        if (fade.direction == FadeDirection.fadeTo) fade.target = Maths.ToFloat(audioFadeEventNode.GetRequiredAttribute("target"));
        else if (fade.direction == FadeDirection.play) fade.target = Maths.ToFloat(audioFadeEventNode.GetAttribute("target", null));
        return fade;
    }

    /// <summary>
    /// The "time" attribute wins over "speed". A time of 4 gives 1 / 4 = 0.25 per second. A time of
    /// 0 would give an infinite speed, so it becomes InstantSpeed, about 1000 per second.
    /// </summary>
    static float ReadSpeed(XmlNode node)
    {
        if (node.GetAttribute("time", null) is { } time)
        {
            float seconds = Maths.ToFloat(time);
            return seconds == 0 ? InstantSpeed : 1 / seconds;
        }
        string speed = node.GetAttribute("speed", null);
        return speed == "zaveri-scene-out" ? 0.125f : Maths.ToFloat(speed);
    }

    public void Run()
    {
        var sounds = AudioEventManager.main;
        switch (direction, clipName == All)
        {
            case (FadeDirection.fadeIn, true): sounds.FadeInAll(speed, exceptions); break;
            case (FadeDirection.fadeOut, true): sounds.FadeOutAll(speed, exceptions, destroy); break;
            case (FadeDirection.fadeTo, true): sounds.FadeAllTo(target, speed, exceptions); break;
            case (FadeDirection.fadeIn, false): sounds.FadeIn(clipName, speed); break;
            case (FadeDirection.fadeOut, false): sounds.FadeOut(clipName, speed, destroy); break;
            case (FadeDirection.fadeTo, false): sounds.FadeTo(clipName, target, speed, false); break;
            case (FadeDirection.play, false): sounds.Play(clipName, target); break;
        }
    }
}
