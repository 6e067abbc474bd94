namespace Clv;

public enum VodizuvDanceName { Idle1, Idle2, Move1, Move2, Move3, Move4, Move5, Move6 }

/// <summary>An event that is raised at the given time of a clip, in seconds.</summary>
public class VodizuvMusicClipEvent
{
    public float time;
    public string name;
}

/// <summary>Changes Vodizuv's dance at the given time of a clip, in seconds.</summary>
public class VodizuvMusicClipDanceCue
{
    public float time;
    /// <summary>Start position in the dance, from 0 to 1. With -1 the dance continues from its current position.</summary>
    public float danceStartTime = -1;
    public VodizuvDanceName dance;
    readonly string[] danceStrings = Enum.GetNames<VodizuvDanceName>();

    public void Dance()
    {
        string name = danceStrings[(int)dance];
        if (BarPerformance.main.Exists()) BarPerformance.main.SetVodizuvDance(name, danceStartTime);
        else DebugManager.Log($"Requested dance '{name}' but no BarPerformance script present.");
    }
}

/// <summary>A part of the song, with the events and dances that belong to it.</summary>
public class VodizuvMusicClip
{
    public string name;
    public Sound clip;
    /// <summary>Seconds until the next clip may start. -1 for the length of the sound.</summary>
    public float length = -1;
    public bool hasLyrics;
    /// <summary>Seconds until the next options may be shown or, after the last chorus, until the ceiling may come down. Not used for verses.</summary>
    public float readyForOptionsTime;
    public List<VodizuvMusicClipEvent> clipEvents = [];
    public List<VodizuvMusicClipDanceCue> danceCues = [];

    public float GetLength() => length == -1 ? clip.length : length;
}

/// <summary>A clip that is playing or scheduled.</summary>
public class VodizuvMusicEvent(VodizuvMusicClip music)
{
    public readonly VodizuvMusicClip music = music;
    /// <summary>The lists of the clip itself, from which <see cref="RunEvents"/> removes entries: a clip that plays again repeats neither its events nor its dances.</summary>
    public readonly List<VodizuvMusicClipEvent> clipEvents = music.clipEvents;
    public readonly List<VodizuvMusicClipDanceCue> danceCues = music.danceCues;
    public readonly string lyricsEntryName = music.name;
    public readonly float readyForOptionsTime = music.readyForOptionsTime;
    /// <summary>On the clock of the song: when the clip starts to play, and when the next one has to be scheduled.</summary>
    public double realStartTime, nextEventTime;

    public void RunEvents(float t)
    {
        foreach (var e in clipEvents.FindAll(e => e.time <= t)) EventManager.TriggerEvent(e.name);
        clipEvents.RemoveAll(e => e.time <= t);
        foreach (var cue in danceCues.FindAll(c => c.time <= t)) cue.Dance();
        danceCues.RemoveAll(c => c.time <= t);
    }
}
