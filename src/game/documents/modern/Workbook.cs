using Clv;

namespace Ziruvodo.Modern;

/// <summary>Exercises, with lists.</summary>
public class Workbook : Book
{
    const int indent = 10;

    public override void Init()
    {
        base.Init();
        onPostProcessBookNote += note => note.formattedBody = TextUtils.IndentRaveravList(note.formattedBody, indent);
    }
}
