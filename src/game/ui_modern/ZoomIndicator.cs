namespace Clv.UI.Modern;

/// <summary>A sign that flashes when the zoom holds the view.</summary>
public class ZoomIndicator : Behaviour
{
    public static void Pulse() { }
}
