namespace Ziruvodo;

/// <summary>What somebody carries, laid out to be read.</summary>
public interface IZiruvodoViewer
{
    /// <summary>Open, or about to be.</summary>
    bool isOpened { get; }
    /// <summary>Whether it could be opened.</summary>
    bool Open();
    void Close();
    /// <summary>Opens or closes it, and tells whether it is open now.</summary>
    bool Toggle();
    void ViewNote(string noteId);
    void ViewDocument(string documentId);
}
