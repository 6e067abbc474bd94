/*
 * Opens and closes the viewer, loads the notes into its documents and fades it in and out. Create
 * finds the parts of the scene, and OnEnabled then collects the documents and writes the notes
 * found so far into them. Show adds new notes, picks a document and sets visible; from then on
 * Update moves alpha, switches the renderers and scrolls the strip. A resize only marks the
 * layout, which BeforeDraw then renews. Hide undoes what Show has set, while drawing goes on until
 * alpha is back at 0.
 */
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Classic;

/// <summary>The Classic documents viewer. Documents lie in a row on a dark table, where the player selects one and inspects it.</summary>
public partial class ZiruvodoViewer : Fragspace, IZiruvodoViewer, IDismissable
{
    /// <summary>Change of <see cref="alpha"/> per second.</summary>
    const float FadeSpeed = 8;
    const string Bookmark = "none:ephemera";

    public static ZiruvodoViewer main;
    public static bool paused;

    /// <summary>Size of an ordinary glyph, in pixels.</summary>
    public Vector2 glyph;
    public TextMeta textBasis;
    public List<TextMeta> allTexts = [];
    public readonly List<Ephemeron> all = [];
    public readonly Dictionary<string, Ephemeron> lookup = [];
    public Ephemeron current;
    public int cursor;
    /// <summary>Whether the player inspects the current document, which then receives the input.</summary>
    public bool viewing;
    /// <summary>
    /// visible turns false as soon as the viewer closes, but renderers stays true until the fade
    /// has ended.
    /// </summary>
    public bool visible, renderers, doneInstantiating;
    public float alpha;
    public ZiruvodoSounds sounds;
    public Node allTransform;
    public ScreenTrigger escape;
    public Renderer overlay;
    Renderer callbackRenderer;
    bool markLayout, markTextResize, firstFrame = true;

    // ---- public interface

    public virtual bool isOpened => visible;

    /// <summary>
    /// The result is false if Show has refused, and also while it still waits for the set-up, after
    /// which the viewer may open.
    /// </summary>
    public virtual bool Open()
    {
        if (!visible && ZiruvodoUtility.isViewable) Show("");
        return visible;
    }

    public virtual void Close() => Hide();

    public virtual bool Toggle()
    {
        if (!visible) return Open();
        Hide();
        return false;
    }

    public virtual void ViewNote(string noteId)
    {
        // New notes are activated first, since a note without a document gets its default one only
        // when it is unlocked.
        AddNotes(false);
        foreach (var note in ZiruvodoData.main.notes.FindAll(n => n.id == noteId))
        {
            SetVariable($"none:{note.document}-bookmark", noteId);
            Show(note.document);
        }
    }

    public virtual void ViewDocument(string documentId) => Show(documentId);

    int IDismissable.dismissOrder => Layer.Ziruvodo * 1000;
    bool IDismissable.dismissPass => !visible;

    bool IDismissable.Dismiss()
    {
        Hide();
        return true;
    }

    // ---- lifecycle

    protected override void Create()
    {
        main = this;
        paused = false;
        sounds = Find("Sounds").Get<ZiruvodoSounds>();
        allTransform = Find("All");
        escape = Find("Escape").Get<ScreenTrigger>();
        overlay = Find("Overlay").Get<Renderer>();
        textBasis = Find("TextBasis").Get<TextMeta>();
        // An empty renderer that is never culled, so that BeforeDraw is called.
        callbackRenderer = node.GetOrAdd<Renderer>();
        callbackRenderer.neverCulled = true;
        callbackRenderer.enabled = false;
        Touches.events.primaryPress += TouchPress;
        Touches.events.primaryRelease += TouchRelease;
        ApplyAlpha();
    }

    protected override void OnEnabled()
    {
        // A second run would add each document to the list again.
        if (doneInstantiating) return;
        if (GameStateManager.CheckCondition("none:test-ephemera", false)) ZiruvodoUtility.debug = true;
        glyph = textBasis.GetCharSize(null);
        Configure();
        AddNotes(true);
        escape.enabled = overlay.enabled = false;
        allTexts = node.GetAllInChildren<TextMeta>();
        EventManager.AddEventListener("resolution-changed", OnTextResize);
        doneInstantiating = true;
    }

    protected override void OnDestroyed()
    {
        Touches.events.primaryPress -= TouchPress;
        Touches.events.primaryRelease -= TouchRelease;
        Gamepad.Remove(this);
        // Another viewer may have become main in the meantime, and then owns the flag.
        if (main == this) paused = false;
    }

    void Configure()
    {
        foreach (var document in allTransform.GetAllInChildren<Ephemeron>())
        {
            lookup[document.id] = document;
            document.viewer = this;
            document.Configure();
            all.Add(document);
        }
        all.Sort();
        // Documents with a negative order are never the initial choice. At least one needs an
        // order of 0 or more: otherwise, the index is -1 and the next line throws.
        cursor = all.FindIndex(document => document.order >= 0);
        current = all[cursor];
    }

    /// <summary>
    /// Writes notes into their documents: at the start all that were found, later only new ones.
    /// Notes for a document that isn't in the viewer are skipped, and OnNotesWritten runs once per
    /// document, however many notes it got.
    /// </summary>
    void AddNotes(bool initial)
    {
        ZiruvodoData.Load(false);
        var notes = initial ? ZiruvodoData.main.GetAllNotes() : ZiruvodoData.main.GetNewNotes();
        var changedDocuments = new HashSet<Ephemeron>();
        foreach (var note in notes)
        {
            if (!lookup.TryGetValue(note.document, out var document)) continue;
            document.Deserialize(note);
            changedDocuments.Add(document);
        }
        foreach (var document in changedDocuments) document.OnNotesWritten();
        // Layout reinstalls only the texts in this list after a resize, so those that came with
        // the notes have to be in it.
        if (notes.Count > 0) allTexts = node.GetAllInChildren<TextMeta>();
    }

    internal static void SetVariable(string name, string value)
    {
        if (GameStateManager.IsGameVar(name)) GameStateManager.SetGameVar(name, value);
    }

    internal static string GetVariable(string name) => GameStateManager.IsGameVar(name) ? GameStateManager.GetGameVar(name).stringValue : "";

    // ---- show and hide

    void Show(string jumpToEphemeron)
    {
        if (!doneInstantiating)
        {
            // Tries again a frame later, until OnEnabled has run.
            StartCoroutine(TimeUtils.DelayFrames(() => Show(jumpToEphemeron), 1));
            return;
        }
        // A refused request is dropped, not repeated later.
        if (GameStateManager.paused || DialogManager.main.OrNull()?.dialogRunning == true) return;
        Layer.Enable(Layer.Ziruvodo);
        visible = paused = markLayout = true;
        Gamepad.Add(this);
        InputManager.Escape();
        allTransform.IsActive = true;
        AddNotes(false);
        // Has to precede the selection, which passes over locked documents.
        foreach (var document in all) document.UpdateLock();
        SelectBookmarkedDocument();
        if (lookup.TryGetValue(jumpToEphemeron, out var requested) && !requested.locked) JumpTo(requested);
        else current.Focus();
        Stick.locked = true;
        Subtitler.main.SuppressAllExcept(Subtitler.main.layer_loc);
    }

    /// <summary>Selects the bookmarked document. If it is unknown or not available, selects the first available document.</summary>
    void SelectBookmarkedDocument()
    {
        var bookmarked = lookup.GetValueOrDefault(GetVariable(Bookmark));
        if (bookmarked is null or { locked: true }) bookmarked = all.Find(document => document.order >= 0 && !document.locked) ?? current;
        if (bookmarked == current) return;
        // Must run while current is still the old document, which it puts down.
        EndInspection();
        current.Defocus();
        current = bookmarked;
        cursor = all.IndexOf(current);
        target = offset = current.node.LocalPosition.X;
        velocity = 0;
    }

    void JumpTo(Ephemeron document)
    {
        EndInspection();
        foreach (var other in all)
        {
            other.Unshift();
            other.Initial();
        }
        // Select marks the document to be opened. Layout then sets offset to its position, so that
        // it lies in the centre at once and opens after the usual delay.
        Select(document, true, false);
        Layout();
    }

    /// <summary>
    /// Does not put down an inspected document: viewing stays set, so it is still open when the
    /// viewer returns, unless Show jumps to a document or selects another.
    /// </summary>
    public void Hide()
    {
        if (!visible) return;
        // The document that the player holds has to be released first: otherwise, it would wait for the release for ever.
        if (press) TouchRelease();
        Layer.Disable(Layer.Ziruvodo);
        visible = paused = markInspect = drag = press = false;
        Gamepad.Remove(this);
        // A system window that has opened meanwhile still needs the input, and returns it later.
        if (!Layer.IsPresent(Layer.SystemUI)) InputManager.Return();
        if (LocManager.main.NotEnglish) Subtitler.main.ClearLoc();
        Subtitler.main.UnSuppressAllExcept(Subtitler.main.layer_loc);
        Stick.locked = false;
    }

    // ---- update

    /// <summary>Whether the input was locked, or a system window or a conversation has opened, which closes the documents.</summary>
    static bool IsInterrupted => InputManager.main.OrNull()?.locked == true || Layer.IsPresent(Layer.SystemUI) || DialogManager.main.OrNull()?.dialogRunning == true;

    protected override void Update()
    {
        if (visible && IsInterrupted) Hide();
        alpha = Motion.MoveTowards(alpha, visible ? 1 : 0, FadeSpeed * Clock.Delta);
        // Compares (alpha > 0) with renderers, so the switch happens only when the two differ: in
        // the first frame of fading in and the last of fading out.
        if (alpha > 0 != renderers) SwitchRenderers(alpha > 0);
        if (renderers)
        {
            if (Touches.enabled) TouchUpdate();
            UpdateStrip();
            sounds.UpdateFeedbackSounds();
        }
        // SwitchRenderers runs only on a change, so it would not switch off the documents of a
        // viewer that starts closed.
        if (firstFrame && !renderers) allTransform.IsActive = false;
        firstFrame = false;
    }

    void SwitchRenderers(bool areEnabled)
    {
        renderers = callbackRenderer.enabled = escape.enabled = overlay.enabled = allTransform.IsActive = areEnabled;
        if (areEnabled)
        {
            markLayout = true;
            sounds.StartAudioSources();
        }
        else sounds.StopAudioSources();
    }

    protected override void BeforeDraw(Camera camera)
    {
        // Several requests in a frame lead to one layout, which is done before the frame is drawn.
        if (markLayout) Layout();
        markLayout = false;
        ApplyAlpha();
        base.BeforeDraw(camera);
    }

    void ApplyAlpha() => Material.Global.Set("_ZiruvodoAlpha", Lerp.Linear(0, 1, alpha, 0.1f, 0.9f));

    void OnScreenResize() => markLayout = true;
    void OnTextResize() => markLayout = markTextResize = true;
}
