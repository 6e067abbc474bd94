namespace Clv;

/// <summary>What the radio knows of its window, in either style.</summary>
public interface IRadioWindow
{
    bool isOpened { get; }
    void Open();
    void Close();
    void Toggle();
}
