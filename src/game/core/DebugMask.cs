namespace Clv;

/// <summary>Channels of the log, one bit each. Not marked as flags, so that combinations are logged as numbers.</summary>
public enum DebugMask
{
    Generic = 1,
    State = 2,
    Input = 4,
    Events = 8,
    Audio = 16,
    Text = 32,
    Character = 64,
    Interaction = 128,
    Blocking = 256,
    Save = 512,
    Dialog = 1024,
    Loc = 2048,
    LocHit = 4096,
    LocMiss = 8192,
    Subtitler = 16384,
    Moments = 32768,
    Wildlife = 65536,
    Cat = 131072,
    Trophies = 262144,
    Steam = 524288,
}

public enum DebugType { None, Info, Warning, Error }
