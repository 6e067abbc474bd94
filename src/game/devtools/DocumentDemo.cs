/*
 * Plays an endless tour through the document viewer as a coroutine. Read turns on the debug flag
 * of ZiruvodoUtility, opens the viewer and loops through its available documents, or hands over to
 * ReadClassic if the viewer is the classic one. The flag is static, so OnDestroyed turns it off
 * again.
 */
using Ziruvodo;
using Ziruvodo.Modern;

namespace Clv;

/// <summary>Opens all documents, one after the other, and starts again.</summary>
public class DocumentDemo : Behaviour
{
    const float Duration = 1.5f;
    const int PagesPerDocument = 3;

    protected override void Start() => StartCoroutine(Read());

    protected override void OnDestroyed() => ZiruvodoUtility.debug = false;

    IEnumerator<Wait> Read()
    {
        ZiruvodoUtility.debug = true;
        // Lets one frame pass between setting the flag and opening the viewer.
        yield return null;
        ZiruvodoUtility.viewer.Open();
        yield return Wait.Seconds(Duration);
        if (ZiruvodoUtility.viewer is Ziruvodo.Classic.ZiruvodoViewer classicViewer)
        {
            StartCoroutine(ReadClassic(classicViewer));
            yield break;
        }
        while (true)
            foreach (var document in ZiruvodoViewer.main.availableDocuments)
            {
                // The document that is already current skips this first call, but gets the second
                // one below like the others.
                if (document != ZiruvodoViewer.main.currentDocument) ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(Duration);
                ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(Duration);
                // The pattern covers both types, so only a Book or a Zoomable turns pages. Such a
                // document takes 6 waits or 9 seconds, any other 3 waits or 4.5 seconds.
                for (int i = 0; i < PagesPerDocument && document is Book or Zoomable; i++)
                {
                    document.Previous();
                    yield return Wait.Seconds(Duration);
                }
                if (ZiruvodoViewer.main.isInspectingDocument) document.CancelInspection();
                yield return Wait.Seconds(Duration);
            }
    }
    /// <summary>
    /// Each document takes 3 + 3 * 1.5 + 1.5 = 9 seconds here, and is closed before the next one is
    /// selected.
    /// </summary>
    static IEnumerator<Wait> ReadClassic(Ziruvodo.Classic.ZiruvodoViewer classicViewer)
    {
        while (true)
            foreach (var document in classicViewer.all)
            {
                classicViewer.Select(document, true, false);
                yield return Wait.Seconds(2 * Duration);
                for (int i = 0; i < PagesPerDocument; i++)
                {
                    document.Prev();
                    yield return Wait.Seconds(Duration);
                }
                classicViewer.Escape();
                yield return Wait.Seconds(Duration);
            }
    }
}
