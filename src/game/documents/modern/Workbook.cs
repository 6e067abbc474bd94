using Clv;

namespace Ziruvodo.Modern;

/// <summary>A book of exercises, which contain indented lists.</summary>
public class Workbook : Book
{
    const int Indent = 10;

    public override void Init()
    {
        base.Init();
        onPostProcessBookNote += note => note.formattedBody = TextUtils.IndentRaveravList(note.formattedBody, Indent);
    }
}
