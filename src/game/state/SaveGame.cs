/*
 * Keeps a slot's variables in two sets: a working set that play changes, and a committed copy to
 * which it can be rolled back. The constructor fills both with the defaults declared in the
 * gameVariables resource; reading the file then overlays its values on those defaults, so a read
 * adds no new names. Keys join act and variable, as in "none:blank", and are split again into
 * nested elements when the file is written. A write first looks for a foreign save, which decides
 * whether this slot's values reach the file at all. The values last read or written are remembered
 * in lastFileValues.
 */
using System.Xml;

namespace Clv;

/// <summary>One save slot: the variables that the game reads and writes, and their last committed copy.</summary>
public partial class SaveGame
{
    public readonly string saveFileName, saveFilePath;
    public readonly int slot;
    public readonly OrderedDictionary<string, GameVariable> gameVariables = [];
    public readonly OrderedDictionary<string, GameVariable> savedGameVariables = [];
    /// <summary>Whether the last attempt to write the file has failed.</summary>
    public bool WriteFailed;
    /// <summary>
    /// Set when the defaults are restored, and consumed by the next completed write, which then
    /// also deletes the file's previous version. Reading a file resets it, because the slot then
    /// holds a real game again.
    /// </summary>
    bool wasCleared;

    /// <summary>
    /// Does not touch the file: the slot starts with the defaults until ReadGameStateFromSaveFile
    /// is called.
    /// </summary>
    public SaveGame(string saveFolder, string saveFileName, int slot)
    {
        this.saveFileName = saveFileName;
        saveFilePath = Path.Combine(saveFolder, saveFileName);
        this.slot = slot;
        CreateEmptyGameState();
    }

    /// <summary>Sets every declared variable to its default, removes all others, and commits that.</summary>
    public void CreateEmptyGameState()
    {
        gameVariables.Clear();
        foreach (var act in Resources.Find<TextAsset>("gameVariables").Xml.Elements("act"))
            foreach (var element in act.Elements("variable"))
            {
                string name = (string)element.Attribute("name"), initial = (string)element.Attribute("default");
                // Only a missing attribute is an error; an empty default is accepted. Throwing
                // here leaves the working set partly filled and the committed copy as it was.
                if (name == null || initial == null) throw new FormatException("missing name or default value on variable: " + element);
                var variable = new GameVariable(initial) { defaultValue = initial };
                // "a, b" gives the two valid values "a" and "b", without the space.
                if (element.Attribute("valid") is { } valid) variable.validValues.AddRange(valid.Value.Split(',', StringSplitOptions.TrimEntries));
                // The indexer replaces an earlier entry, so the last declaration of a duplicate
                // name wins.
                gameVariables[$"{(string)act.Attribute("name")}:{name}"] = variable;
            }
        wasCleared = true;
        Commit();
    }

    public void Commit() => CopyGameVars(gameVariables, savedGameVariables);
    /// <summary>Drops changes that were not committed.</summary>
    public void ResetToSave() => CopyGameVars(savedGameVariables, gameVariables);

    /// <summary>
    /// Empties the destination first, so names that the source lacks disappear there. Cloning keeps
    /// later changes in one set from showing up in the other, which rolling back depends on.
    /// </summary>
    public static void CopyGameVars(OrderedDictionary<string, GameVariable> source, OrderedDictionary<string, GameVariable> dest)
    {
        dest.Clear();
        foreach (var (name, variable) in source)
            if (!GameStateManager.IsTemporary(name)) dest[name] = variable.Clone();
    }

    public GameVariable GetGameVar(string varName)
        => gameVariables.TryGetValue(varName, out var variable) ? variable : throw new KeyNotFoundException($"Tried to get invalid gamevar from SaveGame: '{varName}'");

    /// <summary>Only for the active slot, because variables are looked up there.</summary>
    public void ResetSaveDataForAct(string actName)
    {
        // Compares only the act part of the key: for "one", a variable "one:x" is reset and
        // "none:blank" is left alone.
        foreach (string name in gameVariables.Keys)
            if (GameStateManager.ParseActName(name) == actName) GameStateManager.ResetGameVarToDefault(name);
    }

    // ---- file

    public void WriteGameStateToSaveFile()
    {
        // Gallery mode and in-memory slots return without an error, so callers cannot tell this
        // from a completed write.
        if (GlobalPersistentState.galleryMode || isInMemory) return;
        DebugManager.Log("Writing to save file.", DebugMask.Save);
        try
        {
            // Thrown inside the try block, so that a simulated failure takes the same path as a
            // real one.
            if (DebugManager.main.Exists() && DebugManager.main.saveFail) throw new IOException("Saving fails because saveFail is set in this scene");
            // Must come before the write, which would replace the foreign save. A blank slot takes
            // over its values; otherwise a free slot is tried, and only if that fails is a
            // conflict copy made and the write below carried out.
            if (FindForeignSave() is { } foreignSave)
            {
                if (IsBlank)
                {
                    // The player has cleared another save, and has not seen this one.
                    AdoptValues(foreignSave);
                    return;
                }
                if (TryMoveToFreeSlot(foreignSave)) return;
                WriteConflictCopy(foreignSave);
            }
            // Taken once, so that lastFileValues matches exactly what was written. It is assigned
            // after the write, so a failed write leaves the earlier values in place.
            var values = CurrentValues;
            SafeFile.Write(saveFilePath, writer => WriteValues(writer, values));
            lastFileValues = values;
            // The previous version still contains the game that was cleared.
            if (wasCleared) SafeFile.DeletePrevious(saveFilePath);
            wasCleared = WriteFailed = false;
            hasWrittenFile = true;
        }
        catch (Exception failure) when (failure is not BadDataException)
        {
            // The flag outlasts the exception, so the failure can still be seen after a caller has
            // caught it. The cause is kept as the inner exception.
            WriteFailed = true;
            throw new BadDataException("failed trying to write save xml", failure);
        }
    }

    static void WriteValues(XmlWriter writer, List<(string name, string value)> values)
    {
        writer.WriteComment("Warning: spoilers below. Happy hacking.");
        writer.WriteStartElement("save");
        // Grouping collects an act's variables in one element even if they are scattered in the
        // list. Acts appear in the order of their first variable.
        foreach (var act in values.GroupBy(v => GameStateManager.ParseActName(v.name)))
        {
            writer.WriteStartElement("act");
            writer.WriteAttributeString("name", act.Key);
            foreach (var (name, value) in act)
            {
                writer.WriteStartElement("variable");
                writer.WriteAttributeString("name", GameStateManager.ParseVarName(name));
                writer.WriteAttributeString("value", value);
                writer.WriteEndElement();
            }
            writer.WriteEndElement();
        }
        writer.WriteEndElement();
    }

    public void ReadGameStateFromSaveFile()
    {
        if (GlobalPersistentState.galleryMode) return;
        DebugManager.Log("Reading save from file.", DebugMask.Save);
        ReadGameState(SafeFile.Read(saveFilePath, ReadValues, "failed while loading+parsing save xml"));
    }

    /// <summary>
    /// Joins the act and variable names into keys again. Duplicates stay in the list, and the later
    /// one wins when the values are applied.
    /// </summary>
    static List<(string name, string value)> ReadValues(XmlElement save)
    {
        var values = new List<(string, string)>();
        foreach (XmlElement act in save.SelectNodes("act"))
            foreach (XmlElement variable in act.SelectNodes("variable"))
                values.Add((GetRequired(act, "name") + ":" + GetRequired(variable, "name"), GetRequired(variable, "value")));
        return values;

        // GetAttribute returns an empty string for a missing attribute, so presence is checked
        // separately. An attribute that is present but empty is valid.
        static string GetRequired(XmlElement element, string name)
            => element.HasAttribute(name) ? element.GetAttribute(name) : throw new FormatException($"<{element.Name}> has no {name}");
    }

    /// <summary>Variables that the file does not mention keep their defaults. Also adds the save to the history, and commits.</summary>
    void ReadGameState(List<(string name, string value)> values)
    {
        foreach (var (name, value) in values)
            if (gameVariables.TryGetValue(name, out var variable)) variable.stringValue = value;
            else Log.Info($"tried to load an unknown gamevar named '{name}'");
        lastFileValues = values;
        // Builds on the history in the file: history "A" and timestamp "B" become "A B" followed
        // by seven digits, the current fraction of a second. These help to tell apart two loads of
        // the same save. Trim removes the leading space if the history is empty.
        GetGameVar(HistoryVariable).stringValue = $"{GetValue(values, HistoryVariable)} {GetValue(values, TimestampVariable)}{DateTime.Now:fffffff}".Trim();
        wasCleared = hasWrittenFile = WriteFailed = false;
        // Comes last, so that the committed copy includes the new history entry.
        Commit();
    }
}
