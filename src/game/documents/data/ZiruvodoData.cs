using Clv;
using static Clv.GameStateManager;

namespace Ziruvodo.Data;

/// <summary>All notes there are, and which of them have been found.</summary>
public partial class ZiruvodoData
{
    const int Acts = 5;

    public static ZiruvodoData main;
    public static bool debug => ZiruvodoUtility.debug;

    /// <summary>Takes the notes that name none.</summary>
    public string document = "notebook";
    /// <summary>The last number handed out; -1 until the save has been asked.</summary>
    public int last = -1;
    public List<Note> notes = [];

    /// <summary>After a save was loaded everything begins afresh: its variables remember what was found.</summary>
    public static void Load(bool refresh)
    {
        if (refresh || main == null) main = Parse(Resources.Find<TextAsset>("ziruvodo"));
    }

    /// <summary>Who begins an act again has not written anything about it yet.</summary>
    public static void ClearAct(string actName)
    {
        Load(false);
        foreach (var note in main.notes)
            if (note.IsAbout(actName)) ResetGameVarToDefault(note.gamevar);
        Load(true);
    }

    /// <summary>Finds what can be found by now, and returns what is new.</summary>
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

    /// <summary>An earlier act knows nothing of a later one; an interlude belongs to the act before it.</summary>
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
