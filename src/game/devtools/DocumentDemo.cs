using Ziruvodo;
using Ziruvodo.Modern;

namespace Clv;

/// <summary>Opens all documents, one after the other, and starts again.</summary>
public class DocumentDemo : Behaviour
{
    const float seconds = 1.5f;
    const int pages = 3;

    protected override void Start() => StartCoroutine(Read());

    protected override void OnDestroyed() => ZiruvodoUtility.debug = false;

    IEnumerator<Wait> Read()
    {
        ZiruvodoUtility.debug = true;
        yield return null;
        ZiruvodoUtility.viewer.Open();
        yield return Wait.Seconds(seconds);
        if (ZiruvodoUtility.viewer is Ziruvodo.Classic.ZiruvodoViewer table)
        {
            StartCoroutine(ReadTyped(table));
            yield break;
        }
        while (true)
            foreach (var document in ZiruvodoViewer.main.availableDocuments)
            {
                if (document != ZiruvodoViewer.main.currentDocument) ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(seconds);
                ZiruvodoUtility.viewer.ViewDocument(document.documentName);
                yield return Wait.Seconds(seconds);
                for (int i = 0; i < pages && document is Book or Zoomable; i++)
                {
                    document.Previous();
                    yield return Wait.Seconds(seconds);
                }
                if (ZiruvodoViewer.main.isInspectingDocument) document.CancelInspection();
                yield return Wait.Seconds(seconds);
            }
    }
    static IEnumerator<Wait> ReadTyped(Ziruvodo.Classic.ZiruvodoViewer table)
    {
        while (true)
            foreach (var document in table.all)
            {
                table.Select(document, true, false);
                yield return Wait.Seconds(2 * seconds);
                for (int i = 0; i < pages; i++)
                {
                    document.Prev();
                    yield return Wait.Seconds(seconds);
                }
                table.Escape();
                yield return Wait.Seconds(seconds);
            }
    }
}
