/*
 * Controls the viewer's life from opening to closing, and decides which documents are in the strip
 * and where. Open and Close only switch a flag; Update fades alpha towards it, and calls Show when
 * alpha leaves 0 and Hide when it returns there. GetDocumentData hands notes to their documents,
 * activates the available ones, places them and jumps to the current one. While alpha is above 0,
 * each frame handles the pointer, the strip, the camera and then the documents, which share
 * currentDocument and the viewing and inspecting flags.
 */
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>The Modern documents viewer. Documents lie side by side; the player scrolls through them, presses one to select it, and presses it again to open it.</summary>
public partial class ZiruvodoViewer : VexelBehavior, IZiruvodoViewer, IDismissable
{
    /// <summary>Change of <see cref="alpha"/> per second.</summary>
    const float FadeSpeed = 8;
    /// <summary>
    /// Game variable with the name of the last viewed document. ViewDocument writes it, and
    /// PlaceDocuments reads it when the current document is not available.
    /// </summary>
    const string Bookmark = "none:ephemera";

    public static ZiruvodoViewer main;

    /// <summary>Distance between neighbouring documents, in addition to their margins.</summary>
    public float documentSpacing = 1;
    /// <summary>Dragging or rolling the strip further than this leaves the current document.</summary>
    public float documentSnapping = 0.2f;
    /// <summary>Half of the height that the camera shows between documents, on a wide screen.</summary>
    public float defaultViewportScale = 1;

    public IRaycaster raycaster;
    public Camera viewerCamera;
    public ZiruvodoDocument currentDocument;
    public ZiruvodoSounds sounds;
    /// <summary>Whether the strip moves to the current document, or rests there.</summary>
    public bool isViewingDocument;
    /// <summary>Whether the current document is open, and receives the input.</summary>
    public bool isInspectingDocument;
    public float alpha;

    public Node contentObject, backgroundFill, horizontalTransform, viewerCameraTransform;
    /// <summary>
    /// availableDocuments keeps the order of allDocuments, which is also the order in the strip. A
    /// document's index in it is its documentIndex.
    /// </summary>
    public ZiruvodoDocument[] allDocuments = [], availableDocuments = [];
    public readonly Dictionary<string, ZiruvodoDocument> documentsByName = [];
    float lastAlpha;
    bool _isOpened;

    public ZiruvodoData data => ZiruvodoData.main;
    public bool isOpened => _isOpened;
    public bool isVisible => alpha > 0;
    static TapDeflect tapDeflect => InputGlobal.tapDeflect;

    // ---- public interface

    public bool Open()
    {
        // The result tells whether the viewer is open, so a repeated call succeeds without adding
        // it to the gamepad again.
        if (!ZiruvodoUtility.isViewable) return false;
        if (_isOpened) return true;
        Gamepad.Add(this);
        return _isOpened = true;
    }

    /// <summary>
    /// The content stays active during the fade; Hide switches it off once alpha reaches 0.
    /// </summary>
    public void Close()
    {
        if (_isOpened) Gamepad.Remove(this);
        _isOpened = false;
        // End a drag here: the closed viewer might never receive the release.
        pointerEngaged = isSwitchingDocuments = false;
        currentDocument?.EndDrag();
    }

    public bool Toggle()
    {
        if (!_isOpened) return Open();
        Close();
        return false;
    }

    public void ViewNote(string noteId)
    {
        if (!OpenAndUpdate() || Array.Find(availableDocuments, d => d is INoteContainer notes && notes.ContainsNote(noteId)) is not { } document) return;
        // This only scrolls to the document if it was not the current one, and opens it otherwise.
        // The note is passed on in both cases.
        InspectDocument(document);
        ((INoteContainer)document).ViewNote(noteId);
    }

    public void ViewDocument(string documentId)
    {
        // The dictionary also holds inactive documents, hence the second check.
        if (OpenAndUpdate() && documentsByName.TryGetValue(documentId, out var document) && availableDocuments.Contains(document)) InspectDocument(document);
    }

    /// <summary>Opens the viewer and adds new notes first, because the caller may ask for a note that the player has only just found.</summary>
    bool OpenAndUpdate()
    {
        if (!Open()) return false;
        if (!isVisible) GetDocumentData(false);
        return true;
    }

    int IDismissable.dismissOrder => Layer.Ziruvodo * 1000;
    bool IDismissable.dismissPass => !_isOpened;

    bool IDismissable.Dismiss()
    {
        Close();
        return true;
    }

    // ---- lifecycle

    protected override void Create()
    {
        main = this;
        // Touch calls these methods directly. The mouse goes through the _Background handlers,
        // which check Cursor.enabled first.
        Touches.events.primaryPress += PointerPress;
        Touches.events.primaryRelease += PointerRelease;
        Layer.onChangePersistent += OnLayerChange;
        TextEffectSettings.enabledStateChanged += OnEffectsToggle;

        contentObject = Find("Content");
        sounds = contentObject.Find("Sounds").Get<ZiruvodoSounds>();
        horizontalTransform = contentObject.Find("Camera_Horizontal");
        viewerCameraTransform = horizontalTransform.Find("Camera");
        viewerCamera = viewerCameraTransform.Get<Camera>();
        raycaster = viewerCameraTransform.Get<IRaycaster>();
        backgroundFill = viewerCameraTransform.Find("Background");

        allDocuments = [.. node.GetAllInChildren<ZiruvodoDocument>()];
        foreach (var document in allDocuments)
        {
            // Must be set before Init, because documents reach the alpha, camera and sounds
            // through their viewer.
            document.viewer = this;
            document.Init();
            documentsByName[document.documentName] = document;
        }
        // Has to come before GetDocumentData, which sets the scale for the first document; the
        // other way round, the default would overwrite it.
        InitExamination();
        GetDocumentData(true);
    }

    protected override void Start()
    {
        // Debug mode makes all documents available, from the next GetDocumentData on.
        if (GameStateManager.CheckCondition("none:test-ephemera", false)) ZiruvodoUtility.debug = true;
    }

    protected override void OnDestroyed()
    {
        Touches.events.primaryPress -= PointerPress;
        Touches.events.primaryRelease -= PointerRelease;
        Layer.onChangePersistent -= OnLayerChange;
        TextEffectSettings.enabledStateChanged -= OnEffectsToggle;
        Gamepad.Remove(this);
    }

    /// <summary>Closes the documents when a conversation starts.</summary>
    void OnLayerChange()
    {
        if (Layer.IsPresent(Layer.Dialog)) Close();
    }

    /// <summary>Notifies all books. They don't subscribe themselves: <see cref="OnDestroyed"/> is not called for a book that was never active, so it could not unsubscribe.</summary>
    void OnEffectsToggle()
    {
        foreach (var book in allDocuments.OfType<Book>()) book.OnEffectsToggle();
    }

    // ---- documents

    void GetDocumentData(bool initial)
    {
        ZiruvodoData.Load(false);
        var changedDocuments = new List<INoteContainer>();
        foreach (var note in initial ? data.GetAllNotes() : data.GetNewNotes())
        {
            // Skips notes whose document is unknown or can't hold notes.
            if (documentsByName.GetValueOrDefault(note.document) is not INoteContainer document) continue;
            document.DeserializeNote(note);
            // Collects each document once: three new notes for one book cause three calls of
            // DeserializeNote, but a single PostUpdateData.
            if (!changedDocuments.Contains(document)) changedDocuments.Add(document);
        }
        foreach (var document in changedDocuments) document.PostUpdateData();

        // The first run must place the documents even if no active state changes.
        bool changed = initial;
        foreach (var document in allDocuments)
        {
            bool isAvailable = document.IsDocumentAvailable();
            changed |= document.node.IsActive != isAvailable;
            document.node.IsActive = isAvailable;
        }
        availableDocuments = Array.FindAll(allDocuments, document => document.node.IsActive);
        if (changed) PlaceDocuments();
        // Comes after the placement, because it jumps to the document's horizontalOrigin. Does
        // nothing if there is no document.
        ViewDocument(currentDocument, true);
    }

    void PlaceDocuments()
    {
        for (int i = 0; i < availableDocuments.Length; i++)
        {
            var document = availableDocuments[i];
            document.documentIndex = i;
            // Sizes include the margins, and each origin builds on the previous one. Widths of 2
            // and 3 with a spacing of 1 put the second document at (2 + 3) / 2 + 1 = 3.5.
            document.horizontalOrigin = i == 0 ? 0
                : availableDocuments[i - 1].horizontalOrigin + (availableDocuments[i - 1].GetDocumentSize().X + document.GetDocumentSize().X) / 2 + documentSpacing;
            document.UpdateDocumentPlacement();
        }
        maxHorizontalPosition = availableDocuments.LastOrDefault()?.horizontalOrigin ?? 0;
        // The current document survives a new placement. Otherwise the bookmarked one replaces it
        // if available, then the first, or null if the strip is empty.
        if (availableDocuments.Contains(currentDocument)) return;
        isInspectingDocument = false;
        currentDocument = GetBookmarkedDocument() is { } last && availableDocuments.Contains(last) ? last : availableDocuments.FirstOrDefault();
    }

    ZiruvodoDocument GetBookmarkedDocument() =>
        GameStateManager.IsGameVar(Bookmark) ? documentsByName.GetValueOrDefault(GameStateManager.GetGameVar(Bookmark).stringValue) : null;

    void SetBookmarkedDocument(string documentName)
    {
        if (GameStateManager.IsGameVar(Bookmark)) GameStateManager.SetGameVar(Bookmark, documentName);
    }

    // ---- update

    protected override void Update()
    {
        // A full fade takes 1 / 8 = 0.125 seconds. The comparisons below rely on alpha reaching
        // exactly 0 and 1.
        alpha = Motion.MoveTowards(alpha, _isOpened ? 1 : 0, FadeSpeed * Clock.Delta);
        if (alpha < 1 && lastAlpha == 1) Subtitler.main.ClearLoc();
        // Reopening during a fade-out doesn't get here, because alpha has not been 0 in between.
        if (alpha > 0 && lastAlpha == 0) Show();
        if (alpha == 0 && lastAlpha > 0) Hide();
        if (alpha != lastAlpha)
        {
            foreach (var document in availableDocuments) document.UpdateRenderers();
            // Covers what hangs below the strip's camera, such as the background.
            foreach (var renderer in horizontalTransform.GetAllInChildren<Renderer>()) renderer.tint = Colour.White.Faded(alpha);
        }
        if (alpha > 0) UpdateWhileVisible();
        lastAlpha = alpha;
    }

    void Show()
    {
        contentObject.IsActive = true;
        GraphicsManager.UpdateCameras();
        GetDocumentData(false);
        // ViewDocument calls StartViewing only when the document changes, and GetDocumentData
        // passes it the current one, so the call is needed here.
        currentDocument?.StartViewing();
        sounds.StartAudioSources();
        Subtitler.main.SuppressAllExcept(Subtitler.main.layer_loc);
        Layer.Enable(Layer.Ziruvodo);
    }

    void Hide()
    {
        // Update skips UpdateWhileVisible once alpha is 0, so the documents get their last update
        // here, while the content is still active.
        foreach (var document in availableDocuments) document.UpdateWhileVisible();
        contentObject.IsActive = false;
        sounds.StopAudioSources();
        Subtitler.main.UnSuppressAllExcept(Subtitler.main.layer_loc);
        Layer.Disable(Layer.Ziruvodo);
    }

    void UpdateWhileVisible()
    {
        // The order matters: the pointer sets the target that the strip moves to, and the camera's
        // zoom may depend on the strip's new position.
        FollowPointer();
        UpdateStrip();
        UpdateExamination();
        // Compares with the size at the last refresh, not with the last frame, so that slow
        // zooming also adds up to an update.
        if (MathF.Abs(viewerCamera.size - orthographicSizeLast) > 0.01f)
        {
            orthographicSizeLast = viewerCamera.size;
            foreach (var document in availableDocuments) document.UpdateFontWeights();
        }
        // A separate loop, so that all documents are in place before the first one updates.
        foreach (var document in availableDocuments) document.UpdateHorizontalOffset();
        foreach (var document in availableDocuments) document.UpdateWhileVisible();
        sounds.UpdateFeedbackSounds();
    }
}
