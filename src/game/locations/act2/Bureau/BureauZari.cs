namespace Clv;

/// <summary>Zari at her desk: what she does with her hands while she talks.</summary>
public class BureauZari : VexelBehavior
{
    /// <summary>Each with clips of its own.</summary>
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

    /// <summary>The card lies where the clip will take it up.</summary>
    void PoseNote()
    {
        var note = noteObject.Get<ClipPlayer>();
        note.Play("BureauZariNoteDrawer");
        note.Sample();
        note.Stop();
    }

    public void PutAwayLetter() => myAnimation.CrossFade(drawer.name, 0.5f);

    public void OpenFolder()
    {
        if (openedFolder) return;
        openedFolder = true;
        myAnimation.CrossFade(folder.name, 0.5f);
    }

    public void Stamp()
    {
        if (openedFolder) myAnimation.CrossFade(stamp.name, 0.5f);
    }

    public void LookAtRick() => myAnimation.CrossFade(rick.name, 1);
    public void LookAtDesk() => myAnimation.CrossFade(idle.name, 1);
    public void Write() => myAnimation.CrossFade(writing.name, 1);

    // ---- her clips say when

    public void OnStartIdle()
    {
        // What she did before may only end when she already writes.
        if (!writing.enabled) myAnimation.CrossFade(idle.name, 0.5f);
    }

    public void OnOpenFolder() => folderObject.Get<ClipPlayer>().Play("BureauZariFolderOpen");
    public void OnStartNote() => noteObject.Get<ClipPlayer>().Play("BureauZariNoteDrawer");
    public void OnHideNote() => noteObject.Active = false;
}
