namespace Clv.UI;

/// <summary>Frame around the selected element, in either style.</summary>
public interface IHint
{
    /// <summary>Flashes the frame, because the player has activated the element.</summary>
    void Action();
    void Clear();
}
