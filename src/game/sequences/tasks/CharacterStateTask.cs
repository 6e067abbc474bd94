namespace Clv;

/// <summary><c>Push character [AutoRotate or FreeRotate]</c>: stores the character's mobility, and what it looks at and follows, and can switch its automatic rotation on or off. <c>Pop character</c>: restores them. <c>Clear character</c>: ends moving, looking and following.</summary>
public class CharacterStateTask(int mode) : BlockingTask
{
    /// <summary>0 pops, 1 pushes, 2 clears.</summary>
    public int mode = mode;

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("actor not specified: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        if (character.Get<CharacterManager>() is not { } characterManager)
        {
            ReportError("could not find CharacterManager component: ");
            return;
        }
        if (mode == 2) characterManager.Clear();
        else if (mode == 0) characterManager.PopState();
        else
        {
            characterManager.PushState();
            if (args is [_, "AutoRotate"]) characterManager.AutoRotate();
            else if (args is [_, "FreeRotate"]) characterManager.FreeRotate();
        }
        Complete();
    }
}
