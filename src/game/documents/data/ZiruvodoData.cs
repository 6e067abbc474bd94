using Clv;
using static Clv.GameStateManager;

namespace Ziruvodo.Data;

/// <summary>All notes of the game, and which of them the player has found.</summary>
public partial class ZiruvodoData
{
    const int ActCount = 5;

    public static ZiruvodoData main;
    public static bool debug => ZiruvodoUtility.debug;

    /// <summary>Document for notes that don't name one.</summary>
    public string document = "notebook";
    /// <summary>Number of the note that was found last; -1 until it has been read from the save.</summary>
    public int last = -1;
    public List<Note> notes = [];

    /// <summary>Reads the notes on first use. After a save was loaded, they have to be read again: its variables tell which of them the player has found.</summary>
    public static void Load(bool refresh)
    {
        if (refresh || main == null) main = Parse(Resources.Find<TextAsset>("ziruvodo"));
    }

    /// <summary>Forgets the notes whose conditions depend on an act's variables.</summary>
    public static void ClearAct(string actName)
    {
        Load(false);
        foreach (var note in main.notes)
            if (note.DependsOnAct(actName)) ResetGameVarToDefault(note.gamevar);
        Load(true);
    }

    /// <summary>Activates and returns the notes that the player has found since the last call. The first call also returns the notes that were found earlier, as stored in the save.</summary>
    public List<Note> GetNewNotes()
    {
        if (last == -1) last = GetGameVar("none:note-last").ToInteger();
        document = GetGameVar("none:document").stringValue;
        foreach (var note in notes) note.active &= HasReachedAct(note);
        var unlockedNotes = notes.Where(note => !note.active && HasReachedAct(note) && TryUnlock(note)).ToList();
        notes = [.. notes.Order()];
        SetGameVar("none:note-last", last);
        return [.. unlockedNotes.Order()];
    }

    public List<Note> GetAllNotes() => last == -1 ? GetNewNotes() : notes.FindAll(note => note.active && HasReachedAct(note));

    /// <summary>Whether the note may appear in the current act: notes of later acts don't. An interlude counts as the act before it.</summary>
    static bool HasReachedAct(Note note)
    {
        int act = (int)GameStateManager.main.currentAct + 1;
        return debug || note.minact <= (act > ActCount ? act - ActCount : act);
    }

    bool TryUnlock(Note note)
    {
        if (!debug && note.condition != "")
        {
            string savedPosition = GetGameVar(note.gamevar).stringValue;
            if (savedPosition == "" && !CheckCondition(note.condition, false)) return false;
            if (note.Restore(savedPosition)) return true;
        }
        note.Unlock(document, ++last);
        return true;
    }
}
