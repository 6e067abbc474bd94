using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>A document that contains notes.</summary>
public interface INoteContainer
{
    void DeserializeNote(Note noteData);
    /// <summary>Called after the last of several new notes.</summary>
    void PostUpdateData();
    bool ContainsNote(string noteId);
    void ViewNote(string noteId);
}

/// <summary>Marks documents that need space: the others move off the screen while the player inspects such a document.</summary>
public interface IIsolatable;
