using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>A document that contains notes.</summary>
public interface INoteContainer
{
    void DeserializeNote(Note noteData);
    /// <summary>Called once all new notes have been added.</summary>
    void PostUpdateData();
    bool ContainsNote(string noteId);
    void ViewNote(string noteId);
}

/// <summary>Marks documents that need space: the others move off the screen while the player inspects such a document.</summary>
public interface IIsolatable;
