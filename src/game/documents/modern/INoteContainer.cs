using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>A document that notes are written into.</summary>
public interface INoteContainer
{
    void DeserializeNote(Note noteData);
    /// <summary>After the last of several notes.</summary>
    void PostUpdateData();
    bool ContainsNote(string noteId);
    void ViewNote(string noteId);
}

/// <summary>While such a document is read, the others move out of the picture.</summary>
public interface IIsolatable;
