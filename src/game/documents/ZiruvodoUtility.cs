namespace Clv;

public interface IZiruvodoViewer
{
    /// <summary>Opens or closes it, and tells whether it is open now.</summary>
    bool Toggle();
    /// <summary>Opens it at the document of that name.</summary>
    void ViewDocument(string documentId);
}

/// <summary>Where everybody asks for the documents viewer. Until there is one, it cannot be shown.</summary>
public static class ZiruvodoUtility
{
    /// <summary>Shows every document, whatever the story says.</summary>
    public static bool debug;
    public static IZiruvodoViewer viewer => null;
    public static bool isOpened => false;
    public static bool isViewable => false;
}
