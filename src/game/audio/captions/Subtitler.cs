namespace Clv;

/// <summary>Shows one subtitle or caption at a time near the lower edge of the screen: that of the most important layer with a line.</summary>
public class Subtitler : Behaviour
{
    /// <summary>Duration of a sound's caption in seconds, while captions advance by themselves.</summary>
    public static float defaultCaptionTime = 5;
    static Subtitler _main;

    /// <summary>Created on first use.</summary>
    public static Subtitler main
    {
        get
        {
            if (!_main.Exists()) new Node("_Subtitler").Add<Subtitler>();
            return _main;
        }
    }

    /// <summary>The most important layer comes first.</summary>
    public readonly SubtitleLayer[] layers = [new("Loc"), new("Dialog"), new("Sound"), new("AreaLabel")];
    /// <summary>The layer whose line is shown, or about to be shown.</summary>
    public SubtitleLayer activeLayer;
    public ICaption caption;
    DebugLocData debugLocData;
    SubtitleLayer lastSubtitleLayer;
    /// <summary>How long the current line has been shown, in seconds.</summary>
    float shownDuration;
    readonly List<SubtitleLayer> suppressedByConversation = [];

    public SubtitleLayer layer_loc => layers[0];
    public SubtitleLayer layer_dialog => layers[1];
    public SubtitleLayer layer_sound => layers[2];
    public SubtitleLayer layer_area_label => layers[3];
    public bool visible => caption?.IsVisible == true;
    /// <summary>Whether the player still needs time to read a sound's caption. Subtitles of songs and the radio wait for it, because they would replace it.</summary>
    public bool HasUnreadSoundCaption => layer_sound.hasLine && (activeLayer != layer_sound || shownDuration < defaultCaptionTime);

    protected override void Create()
    {
        _main = this;
        caption = UIManager.main.CreateCaption();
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
        debugLocData = caption.HoverObj.GetOrAdd<DebugLocData>();
        StartCoroutine(ShowLines());
    }

    // ---- lines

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

    /// <summary>Shows the <see cref="Subtitle"/> of a node or one of its descendants. False when there is none.</summary>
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

    /// <summary>Shows the caption of a sound. A duration of -1 stands for <see cref="defaultCaptionTime"/>.</summary>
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

    // ---- clearing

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

    // Suppressing a layer hides its line, but does not remove it.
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

    // ---- caption

    public void SetSpeedForLayer(SubtitleLayer layer, float speed) => layer.speed = speed;
    public void SetPadding(Vector2 padding) => caption.SetPointerPressPadding(padding);
    public void DisableRayTarget() => (caption as SubtitlerCaption)?.DisableRayTarget();
    public bool PressActionEnabled { get => caption.PressActionEnabled; set => caption.PressActionEnabled = value; }
    /// <summary>Whether a press on the caption is always accepted, because a sound's caption stays until the player dismisses it. Does not apply to names of areas.</summary>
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

    /// <summary>Clears subtitles and captions, and hides the names of areas. A compact layout suppresses all layers during the conversation.</summary>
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

    /// <summary>Shows the lines of all layers in an endless loop. A line that is interrupted by a more important one is not resumed.</summary>
    IEnumerator<Wait> ShowLines()
    {
        while (true)
        {
            bool hasShownLine = false;
            for (int i = 0; i < layers.Length; i++)
            {
                var layer = layers[i];
                if (!layer.hasLine) continue;
                layer.pendingUpdate = false;
                activeLayer = layer;
                shownDuration = 0;
                hasShownLine = true;
                if (caption.IsVisible && !layer.immediate) yield return HideCaption(false);
                if (layer.ConsumeUpdate())
                {
                    yield return HideCaption(layer.immediate);
                    break;
                }
                float time = layer.line.time;
                caption.SetText(layer.line.text);
                caption.SetVisible(true, layer.immediate);
                yield return caption.WaitUntilReady(0);
                if (layer.ConsumeUpdate())
                {
                    yield return HideCaption(layer.immediate);
                    break;
                }
                for (; (shownDuration < time || WaitsForPlayer(layer)) && !layer.pendingUpdate && !IsPreempted(i); shownDuration += Clock.Delta) yield return null;
                // The layer has a new line, which must not be cleared below.
                if (layer.pendingUpdate && layer.hasLine) break;
                caption.SetVisible(false, layer.immediate);
                if (!layer.suppressed)
                {
                    layer.line = null;
                    layer.pendingUpdate = false;
                }
                yield return caption.WaitUntilReady(0);
            }
            if (!hasShownLine) activeLayer = null;
            yield return null;
        }
    }

    /// <summary>Whether the line stays until the player dismisses it. Checked every frame, because the setting may change meanwhile.</summary>
    bool WaitsForPlayer(SubtitleLayer layer) => layer == layer_sound && !GameSettings.main.captionAutoAdvance;

    WaitForCaption HideCaption(bool immediate)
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
