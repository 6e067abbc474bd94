namespace Clv.UI;

public class OverlayLabel : OverlayElement
{
    public string label;
    public bool backgroundFill = true;
    public void SetLabel(string text, bool updateLayout = false) => label = text;
}
