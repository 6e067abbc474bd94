namespace Ziruvodo;

/// <summary>Something within a document that one can play with.</summary>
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
