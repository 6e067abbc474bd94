using Ziruvodo;
using Ziruvodo.Modern;

namespace Clv;

/// <summary>Opens all documents, one after the other, and starts again.</summary>
public class DocumentDemo : Behaviour
{
    const float seconds = 1.5f;
    const int pagesPerDocument = 3;

    protected override void Start() => StartCoroutine(Read());

    protected override void OnDestroyed() => ZiruvodoUtility.debug = false;

    IEnumerator<Wait> Read()
    {
        ZiruvodoUtility.debug = true;
        yield return null;
        ZiruvodoUtility.viewer.Open();
        yield return Wait.Seconds(seconds);
        if (ZiruvodoUtility.viewer is Ziruvodo.Classic.ZiruvodoViewer classicViewer)
        {
            StartCoroutine(ReadClassic(classicViewer));
            yield break;
        }
        while (true)
            foreach (var document in ZiruvodoViewer.main.availableDocuments)
            {
                if (document != ZiruvodoViewer.main.currentDocument) ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(seconds);
                ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(seconds);
                for (int i = 0; i < pagesPerDocument && document is Book or Zoomable; i++)
                {
                    document.Previous();
                    yield return Wait.Seconds(seconds);
                }
                if (ZiruvodoViewer.main.isInspectingDocument) document.CancelInspection();
                yield return Wait.Seconds(seconds);
            }
    }
    static IEnumerator<Wait> ReadClassic(Ziruvodo.Classic.ZiruvodoViewer classicViewer)
    {
        while (true)
            foreach (var document in classicViewer.all)
            {
                classicViewer.Select(document, true, false);
                yield return Wait.Seconds(2 * seconds);
                for (int i = 0; i < pagesPerDocument; i++)
                {
                    document.Prev();
                    yield return Wait.Seconds(seconds);
                }
                classicViewer.Escape();
                yield return Wait.Seconds(seconds);
            }
    }
}
