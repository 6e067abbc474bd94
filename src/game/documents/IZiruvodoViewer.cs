namespace Ziruvodo;

/// <summary>The window in which the player reads documents. Each style has its own.</summary>
public interface IZiruvodoViewer
{
    /// <summary>Whether the viewer is open, or fading in.</summary>
    bool isOpened { get; }
    /// <summary>Opens the viewer and returns true, unless the game does not allow it at the moment.</summary>
    bool Open();
    void Close();
    /// <summary>Opens or closes the viewer, and returns whether it is open now.</summary>
    bool Toggle();
    void ViewNote(string noteId);
    void ViewDocument(string documentId);
}
