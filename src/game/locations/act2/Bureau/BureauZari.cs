/*
 * Cross-fades Zari's own clips in answer to the "zari-" events, while events in the clips start or
 * hide the folder and the card. Start fetches the clip states before it adds the listeners,
 * because the handlers read their names. OpenFolder must come before Stamp, which does nothing
 * until openedFolder is set.
 */
namespace Clv;

/// <summary>Plays Zari's clips during the opening.</summary>
public class BureauZari : VexelBehavior
{
    /// <summary>The objects that she uses. Each plays clips of its own.</summary>
    public Node folderObject, noteObject;
    public ClipState idle, writing, rick, drawer, folder, stamp;
    public bool openedFolder;

    protected override void Start()
    {
        idle = myAnimation.GetRequiredClip("BureauZariIdle");
        writing = myAnimation.GetRequiredClip("BureauZariWriting");
        rick = myAnimation.GetRequiredClip("BureauZariRick");
        drawer = myAnimation.GetRequiredClip("BureauZariDrawer");
        folder = myAnimation.GetRequiredClip("BureauZariFolder");
        stamp = myAnimation.GetRequiredClip("BureauZariStamp");
        PoseNote();
        EventManager.AddEventListener("zari-put-away-letter", PutAwayLetter);
        EventManager.AddEventListener("zari-open-folder", OpenFolder);
        EventManager.AddEventListener("zari-stamp", Stamp);
        EventManager.AddEventListener("zari-look-at-rick", LookAtRick);
        EventManager.AddEventListener("zari-look-at-desk", LookAtDesk);
        EventManager.AddEventListener("zari-write", Write);
    }

    /// <summary>Poses the card as at the start of its clip.</summary>
    void PoseNote()
    {
        var note = noteObject.Get<ClipPlayer>();
        note.Play("BureauZariNoteDrawer");
        // Applies the pose at once. With only Play and Stop, no frame would be evaluated and the
        // card would stay where it was.
        note.Sample();
        note.Stop();
    }

    public void PutAwayLetter() => myAnimation.CrossFade(drawer.Name, 0.5f);

    public void OpenFolder()
    {
        // A repeated event must not restart the clip. Nothing here resets the flag, so the folder
        // opens once.
        if (openedFolder) return;
        openedFolder = true;
        myAnimation.CrossFade(folder.Name, 0.5f);
    }

    public void Stamp()
    {
        if (openedFolder) myAnimation.CrossFade(stamp.Name, 0.5f);
    }

    public void LookAtRick() => myAnimation.CrossFade(rick.Name, 1);
    public void LookAtDesk() => myAnimation.CrossFade(idle.Name, 1);
    public void Write() => myAnimation.CrossFade(writing.Name, 1);

    // ---- clip events

    public void OnStartIdle()
    {
        // The previous clip may end after Zari has started to write.
        if (!writing.Enabled) myAnimation.CrossFade(idle.Name, 0.5f);
    }

    /// <summary>
    /// Started by her clip and not by OpenFolder, so that the folder moves in step with her and not
    /// with the event.
    /// </summary>
    public void OnOpenFolder() => folderObject.Get<ClipPlayer>().Play("BureauZariFolderOpen");
    public void OnStartNote() => noteObject.Get<ClipPlayer>().Play("BureauZariNoteDrawer");
    public void OnHideNote() => noteObject.IsActive = false;
}
