namespace Clv;

public record SubtitleLine(string text, float time, float gap);

/// <summary>One of four that compete for the caption. It holds at most one line.</summary>
public class SubtitleLayer(string name)
{
    public readonly string name = name;
    public int suppressions;
    public float speed = 8;
    public SubtitleLine line;
    public bool pendingUpdate, immediate;

    public bool suppressed => suppressions > 0;
    public bool hasLine => line != null && !suppressed;
    public override string ToString() => name;
}

/// <summary>Shows one line of text at a time near the lower edge: the most important one that there is.</summary>
public class Subtitler : Behaviour
{
    /// <summary>Seconds for a sound's caption when captions advance by themselves.</summary>
    public static float defaultCaptionTime = 5;
    static Subtitler _main;

    public static Subtitler main => _main.Exists() ? _main : _main = new Node("_Subtitler").Add<Subtitler>();

    public readonly SubtitleLayer[] layers = [new("Loc"), new("Dialog"), new("Sound"), new("AreaLabel")];
    public bool cancelButtonSkips = true;
    public SubtitleLayer activeLayer;
    public ICaption caption;

    public SubtitleLayer layer_loc => layers[0];
    public SubtitleLayer layer_dialog => layers[1];
    public SubtitleLayer layer_sound => layers[2];
    public SubtitleLayer layer_area_label => layers[3];
    public bool visible => caption?.isVisible == true;

    public void Set(string text, SubtitleLayer layer, float time, float gap = 0, bool immediate = false) { }
    /// <summary>Shows the <see cref="Subtitle"/> of a node; false when it has none.</summary>
    public bool Set(Node node, float time, float gap = 0, bool immediate = false, bool clearWhenNone = false) => false;
    public void LocAndSet(string us, string tid, SubtitleLayer layer, float time, float gap = 0, bool immediate = false) { }
    public void Clear(SubtitleLayer layer, bool immediate = false) { }
    public void ClearLoc(bool immediate = false) => Clear(layer_loc, immediate);
    public void ClearDialog(bool immediate = false) => Clear(layer_dialog, immediate);
    public void ClearSound(bool immediate = false) => Clear(layer_sound, immediate);
    public void ClearAreaLabel(bool immediate = false) => Clear(layer_area_label, immediate);
    public void ClearAll() { }
    public void Hide() { }
    public void Suppress(SubtitleLayer layer) { }
    public void UnSuppress(SubtitleLayer layer) { }
    public void SuppressAllExcept(SubtitleLayer layer) { }
    public void UnSuppressAllExcept(SubtitleLayer layer) { }
    public void SuppressAll() => SuppressAllExcept(null);
    public void UnSuppressAll() => UnSuppressAllExcept(null);
    public void SetSpeedForLayer(SubtitleLayer layer, float speed) => layer.speed = speed;
    /// <summary>A sound's caption; -1 holds it for the usual time.</summary>
    public void ShowCaption(string text, float duration = -1) { }
    public void ShowCaptionAfterDelay(float delay, string text) { }
    public void LocAndShowCaption(string us, string tid, float duration = -1) { }
    public void LocAndShowCaptionAfterDelay(float delay, string us, string tid) { }
    public void SetDebugLocData(string us, string tid) { }
    public void SetPadding(Vector2 padding) { }
    public void DisableRayTarget() { }
    public bool ForceEnablePressAction => false;
    public bool PressActionEnabled { get; set; }
}
