using Clv;
using static Clv.GameStateManager;

namespace Ziruvodo.Data;

/// <summary>All notes of the game, and which of them the player has found.</summary>
public partial class ZiruvodoData
{
    const int Acts = 5;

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

    /// <summary>Forgets the notes about an act that the player starts again.</summary>
    public static void ClearAct(string actName)
    {
        Load(false);
        foreach (var note in main.notes)
            if (note.IsAbout(actName)) ResetGameVarToDefault(note.gamevar);
        Load(true);
    }

    /// <summary>Marks the notes whose conditions are now met as found, and returns those that are new.</summary>
    public List<Note> GetNewNotes()
    {
        if (last == -1) last = GetGameVar("none:note-last").ToInteger();
        document = GetGameVar("none:document").stringValue;
        foreach (var note in notes) note.active &= IsInTime(note);
        var found = notes.Where(note => !note.active && IsInTime(note) && Find(note)).ToList();
        notes = [.. notes.Order()];
        SetGameVar("none:note-last", last);
        return [.. found.Order()];
    }

    public List<Note> GetAllNotes() => last == -1 ? GetNewNotes() : notes.FindAll(note => note.active && IsInTime(note));

    /// <summary>Whether the note may appear in the current act: notes of later acts don't. An interlude counts as the act before it.</summary>
    static bool IsInTime(Note note)
    {
        int act = (int)GameStateManager.main.currentAct + 1;
        return debug || note.minact <= (act > Acts ? act - Acts : act);
    }

    bool Find(Note note)
    {
        if (!debug && note.condition != "")
        {
            string place = GetGameVar(note.gamevar).stringValue;
            if (place == "" && !CheckCondition(note.condition, false)) return false;
            if (note.Restore(place)) return true;
        }
        note.Unlock(document, ++last);
        return true;
    }
}
