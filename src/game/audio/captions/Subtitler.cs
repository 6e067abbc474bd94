namespace Clv;

/// <summary>Shows one line of text at a time near the lower edge: the most important one that there is.</summary>
public class Subtitler : Behaviour
{
    /// <summary>Seconds for a sound's caption when captions advance by themselves.</summary>
    public static float defaultCaptionTime = 5;
    static Subtitler _main;

    /// <summary>Made when somebody first has something to say.</summary>
    public static Subtitler main
    {
        get
        {
            if (!_main.Exists()) new Node("_Subtitler").Add<Subtitler>();
            return _main;
        }
    }

    /// <summary>The first one is the most important.</summary>
    public readonly SubtitleLayer[] layers = [new("Loc"), new("Dialog"), new("Sound"), new("AreaLabel")];
    /// <summary>Whose line is on screen, or on its way there.</summary>
    public SubtitleLayer activeLayer;
    public ICaption caption;
    DebugLocData debugLocData;
    SubtitleLayer lastSubtitleLayer;
    /// <summary>Seconds for which the line on screen has been there.</summary>
    float shownFor;
    readonly List<SubtitleLayer> suppressedByConversation = [];

    public SubtitleLayer layer_loc => layers[0];
    public SubtitleLayer layer_dialog => layers[1];
    public SubtitleLayer layer_sound => layers[2];
    public SubtitleLayer layer_area_label => layers[3];
    public bool visible => caption?.isVisible == true;
    /// <summary>A sound's caption still has to be read. Words that are sung, or said on the radio, would cut it off: they wait.</summary>
    public bool hasUnreadSoundCaption => layer_sound.hasLine && (activeLayer != layer_sound || shownFor < defaultCaptionTime);

    protected override void Create()
    {
        _main = this;
        caption = UIManager.main.MakeCaption();
        caption.SetPointerPressHandler(Skip);
        caption.PressActionEnabled = false;
    }

    protected override void Start()
    {
        if (EventManager.main.Exists())
        {
            EventManager.AddEventListener("start-conversation", OnStartConversation);
            EventManager.AddEventListener("end-conversation", OnEndConversation);
            EventManager.AddEventListener("subtitler-skip", OnSkip);
        }
        debugLocData = caption.hoverObj.GetOrAdd<DebugLocData>();
        StartCoroutine(ShowLines());
    }

    // ---- what is said

    public void Set(string text, SubtitleLayer layer, float time, float gap = 0, bool immediate = false)
    {
        DebugManager.Log(() => $"Set layer '{layer}' to '{text}'", DebugMask.Subtitler);
        if (layer == layer_sound && !GameSettings.main.captions) return;
        if (string.IsNullOrEmpty(text)) Clear(layer, immediate);
        else layer.SetLine(new SubtitleLine(text, time, gap), immediate);
    }

    public void LocAndSet(string us, string tid, SubtitleLayer layer, float time, float gap = 0, bool immediate = false)
    {
        SetDebugLocData(us, tid);
        Set(LocManager.main.Loc(us, tid), layer, time, gap, immediate);
    }

    /// <summary>Shows the <see cref="Subtitle"/> of a node; false when it has none.</summary>
    public bool Set(Node node, float time, float gap = 0, bool immediate = false, bool clearWhenNone = false)
    {
        if (node.GetInChildren<Subtitle>() is { isAvailable: true } subtitle)
        {
            lastSubtitleLayer = layers[subtitle.layerIndex];
            LocAndSet(subtitle.us, subtitle.tid, lastSubtitleLayer, time, gap, immediate);
            return true;
        }
        if (!clearWhenNone) return false;
        if (lastSubtitleLayer != null) Clear(lastSubtitleLayer);
        else ClearAll();
        return false;
    }

    /// <summary>A sound's caption; -1 holds it for the usual time.</summary>
    public void ShowCaption(string text, float duration = -1)
    {
        DebugManager.Log(() => "Caption " + text, DebugMask.Subtitler);
        Set(text, layer_sound, duration == -1 ? defaultCaptionTime : duration);
    }

    public void ShowCaptionAfterDelay(float delay, string text) => StartCoroutine(TimeUtils.Delay(() => ShowCaption(text), delay));

    public void LocAndShowCaption(string us, string tid, float duration = -1)
    {
        SetDebugLocData(us, tid);
        ShowCaption(LocManager.main.Loc(us, tid), duration);
    }

    public void LocAndShowCaptionAfterDelay(float delay, string us, string tid) => StartCoroutine(TimeUtils.Delay(() => LocAndShowCaption(us, tid), delay));

    public void SetDebugLocData(string us, string tid)
    {
        if (debugLocData.Exists()) debugLocData.locString = new StringToLocalize(us, tid);
    }

    // ---- what is taken back

    public void Clear(SubtitleLayer layer, bool immediate = false)
    {
        DebugManager.Log(() => "Clear layer " + layer, DebugMask.Subtitler);
        layer.Clear(immediate);
    }

    public void ClearLoc(bool immediate = false) => Clear(layer_loc, immediate);
    public void ClearDialog(bool immediate = false) => Clear(layer_dialog, immediate);
    public void ClearSound(bool immediate = false) => Clear(layer_sound, immediate);
    public void ClearAreaLabel(bool immediate = false) => Clear(layer_area_label, immediate);

    public void ClearAll()
    {
        DebugManager.Log("Clear all", DebugMask.Subtitler);
        foreach (var layer in layers) layer.Clear(layer.immediate);
    }

    public void Hide()
    {
        DebugManager.Log("Hide", DebugMask.Subtitler);
        ClearAll();
    }

    // Who suppresses a layer lifts that again: its line waits meanwhile.
    public void Suppress(SubtitleLayer layer)
    {
        DebugManager.Log(() => "Suppress " + layer, DebugMask.Subtitler);
        layer.Suppress();
    }

    public void UnSuppress(SubtitleLayer layer)
    {
        DebugManager.Log(() => "Unsuppress " + layer, DebugMask.Subtitler);
        layer.UnSuppress();
    }

    public void SuppressAllExcept(SubtitleLayer layer)
    {
        foreach (var other in layers)
            if (other != layer) other.Suppress();
    }

    public void UnSuppressAllExcept(SubtitleLayer layer)
    {
        foreach (var other in layers)
            if (other != layer) other.UnSuppress();
    }

    public void SuppressAll() => SuppressAllExcept(null);
    public void UnSuppressAll() => UnSuppressAllExcept(null);

    // ---- the caption itself

    public void SetSpeedForLayer(SubtitleLayer layer, float speed) => layer.speed = speed;
    public void SetPadding(Vector2 padding) => caption.SetPointerPressPadding(padding);
    public void DisableRayTarget() => (caption as SubtitlerCaption)?.DisableRayTarget();
    public bool PressActionEnabled { get => caption.PressActionEnabled; set => caption.PressActionEnabled = value; }
    /// <summary>A line that does not go by itself can always be pressed away; a place's name is no such line.</summary>
    public bool ForceEnablePressAction => !GameSettings.main.captionAutoAdvance && activeLayer != layer_area_label;

    public void OnTap() => OnPointerReleaseAsButton();

    public void OnPointerReleaseAsButton()
    {
        if (visible && (activeLayer == layer_dialog || activeLayer == layer_sound)) AudioManager.PlayClickSound();
        Skip();
    }

    static void Skip()
    {
        EventManager.TriggerEvent("subtitler-skip");
    }

    void OnSkip()
    {
        if (activeLayer == layer_sound) activeLayer.SetLine(null, activeLayer.immediate);
    }

    /// <summary>A small screen has no room for both; a large one only hides the names of places.</summary>
    void OnStartConversation()
    {
        ClearLoc();
        ClearDialog();
        ClearSound();
        foreach (var layer in ModernSettings.useCompactLayout ? layers : [layer_area_label])
        {
            Suppress(layer);
            suppressedByConversation.Add(layer);
        }
    }

    void OnEndConversation()
    {
        ClearSound();
        foreach (var layer in suppressedByConversation) UnSuppress(layer);
        suppressedByConversation.Clear();
    }

    /// <summary>Goes through the layers again and again. Whoever is interrupted by a more important one is not resumed.</summary>
    IEnumerator<Wait> ShowLines()
    {
        while (true)
        {
            bool showed = false;
            for (int i = 0; i < layers.Length; i++)
            {
                var layer = layers[i];
                if (!layer.hasLine) continue;
                layer.pendingUpdate = false;
                activeLayer = layer;
                shownFor = 0;
                showed = true;
                if (caption.isVisible && !layer.immediate) yield return Hidden(false);
                if (layer.TakeUpdate())
                {
                    yield return Hidden(layer.immediate);
                    break;
                }
                float time = layer.line.time;
                caption.SetText(layer.line.text);
                caption.SetVisible(true, layer.immediate);
                yield return caption.WaitUntilReady(0);
                if (layer.TakeUpdate())
                {
                    yield return Hidden(layer.immediate);
                    break;
                }
                for (; (shownFor < time || WaitsForPlayer(layer)) && !layer.pendingUpdate && !IsPreempted(i); shownFor += Clock.Delta) yield return null;
                // Its next line follows without an empty moment.
                if (layer.pendingUpdate && layer.hasLine) break;
                caption.SetVisible(false, layer.immediate);
                if (!layer.suppressed)
                {
                    layer.line = null;
                    layer.pendingUpdate = false;
                }
                yield return caption.WaitUntilReady(0);
            }
            if (!showed) activeLayer = null;
            yield return null;
        }
    }

    /// <summary>Asked anew each time: the player may let captions move on by themselves again.</summary>
    bool WaitsForPlayer(SubtitleLayer layer) => layer == layer_sound && !GameSettings.main.captionAutoAdvance;

    WaitForCaption Hidden(bool immediate)
    {
        caption.SetVisible(false, immediate);
        return caption.WaitUntilReady(0);
    }

    bool IsPreempted(int index)
    {
        for (int i = 0; i < index; i++)
            if (layers[i].hasLine) return true;
        return false;
    }
}
