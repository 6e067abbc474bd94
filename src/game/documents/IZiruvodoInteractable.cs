namespace Ziruvodo;

/// <summary>An object in a document that the player can operate, such as the die.</summary>
public interface IZiruvodoInteractable
{
    void Init();
    void Enter();
    void Exit();
    void Next();
    void Previous();
    void PointerPress();
    void PointerUpdate();
    void PointerRelease();
    void UpdateWhileVisible();
}
