using Ziruvodo;
using Ziruvodo.Modern;

namespace Clv;

/// <summary>Reads all documents, from the first to the last, and begins again.</summary>
public class DocumentDemo : Behaviour
{
    const float seconds = 1.5f;
    const int pages = 3;

    protected override void Start() => Run(Read());

    protected override void Destroyed() => ZiruvodoUtility.debug = false;

    static IEnumerator<Wait> Read()
    {
        ZiruvodoUtility.debug = true;
        yield return null;
        ZiruvodoUtility.viewer.Open();
        yield return Wait.Seconds(seconds);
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
}
