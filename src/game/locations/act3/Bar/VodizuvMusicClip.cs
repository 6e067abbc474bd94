namespace Clv;

public enum VodizuvDanceName { Idle1, Idle2, Move1, Move2, Move3, Move4, Move5, Move6 }

/// <summary>At its time something happens in the room.</summary>
public class VodizuvMusicClipEvent
{
    public float time;
    public string name;
}

/// <summary>At its time the singer begins to move otherwise.</summary>
public class VodizuvMusicClipDanceCue
{
    public float time;
    /// <summary>Where in the dance, from 0 to 1; at -1 it goes on from wherever it is.</summary>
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

/// <summary>One piece of the song, and what happens while it sounds.</summary>
public class VodizuvMusicClip
{
    public string name;
    public Sound clip;
    /// <summary>Seconds until the next piece begins; -1 for the whole sound.</summary>
    public float length = -1;
    public bool hasLyrics;
    /// <summary>Seconds from which on the next thing may be asked.</summary>
    public float readyForOptionsTime;
    public List<VodizuvMusicClipEvent> clipEvents = [];
    public List<VodizuvMusicClipDanceCue> danceCues = [];

    public float GetLength() => length == -1 ? clip.length : length;
}

/// <summary>A piece that sounds, or soon will.</summary>
public class VodizuvMusicEvent(VodizuvMusicClip music)
{
    public readonly VodizuvMusicClip music = music;
    /// <summary>The piece's own lists: each event comes once, however often the piece is played.</summary>
    public readonly List<VodizuvMusicClipEvent> clipEvents = music.clipEvents;
    public readonly List<VodizuvMusicClipDanceCue> danceCues = music.danceCues;
    public readonly string lyricsEntryName = music.name;
    public readonly float readyForOptionsTime = music.readyForOptionsTime;
    /// <summary>On the song's clock: when it begins to sound, and when the next one has to be got ready.</summary>
    public double realStartTime, nextEventTime;

    public void RunEvents(float t)
    {
        foreach (var e in clipEvents.FindAll(e => e.time <= t)) EventManager.TriggerEvent(e.name);
        clipEvents.RemoveAll(e => e.time <= t);
        foreach (var cue in danceCues.FindAll(c => c.time <= t)) cue.Dance();
        danceCues.RemoveAll(c => c.time <= t);
    }
}
