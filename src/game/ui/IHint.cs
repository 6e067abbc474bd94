namespace Clv.UI;

/// <summary>A frame around what the gamepad is on, in either style.</summary>
public interface IHint
{
    /// <summary>What it frames was chosen: it flashes.</summary>
    void Action();
    void Clear();
}
