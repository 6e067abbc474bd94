namespace Clv;

/// <summary><c>Align character target</c>: moves and turns the character exactly to the position and rotation of the target. <c>Unalign character</c>: lets it walk again.</summary>
public class CharacterAlignTask(int mode) : BlockingTask
{
    public int mode = mode;
    public CharacterManager cm;

    public override void Dispatch()
    {
        bool aligns = mode == 1;
        if (aligns ? args.Count < 2 : args.Count != 1)
        {
            ReportError(aligns ? "need both a character and a target: " : "need a character: ");
            return;
        }
        if (Find(0, "could not find actor: ") is not { } character) return;
        var target = aligns ? Find(1, "could not find target: ") : character;
        if (target == null) return;
        cm = character.Get<CharacterManager>();
        if (cm == null) ReportError("could not find CharacterManager component: ");
        else if (aligns) cm.AlignTo(target, Complete);
        else cm.Unalign(Complete);
    }

    public override void Interrupt()
    {
        cm?.ClearAlign();
        base.Interrupt();
    }
}
