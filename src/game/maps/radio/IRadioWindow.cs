namespace Clv;

/// <summary>The window of the radio in either style.</summary>
public interface IRadioWindow
{
    bool isOpened { get; }
    void Open();
    void Close();
    void Toggle();
}
