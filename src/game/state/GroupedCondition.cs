using System.Text;

namespace Clv;

/// <summary>
/// A condition with parentheses. The text is split at them. The deepest parts are evaluated first, and the result
/// is inserted into a neighbouring part one level up, if there is one. What remains at the end is joined and evaluated as one condition.
/// </summary>
sealed class GroupedCondition : Condition
{
    readonly List<GameStateManager.ConditionFragment> fragments = [];
    readonly int maxDepth;

    public GroupedCondition(string text)
    {
        var buffer = new StringBuilder();
        int depth = 0;
        foreach (char c in text)
        {
            if (c is not ('(' or ')'))
            {
                buffer.Append(c);
                continue;
            }
            Flush();
            depth += c == '(' ? 1 : -1;
            maxDepth = Math.Max(maxDepth, depth);
        }
        Flush();

        void Flush()
        {
            if (buffer.Length > 0) fragments.Add(new(buffer.ToString(), depth));
            buffer.Clear();
        }
    }

    public override bool IsMet()
    {
        var texts = new string[fragments.Count];
        for (int i = 0; i < texts.Length; i++) texts[i] = fragments[i].text;
        for (int depth = maxDepth; depth >= 0; depth--)
            for (int i = 0; i < texts.Length; i++)
                if (fragments[i].depth == depth) Evaluate(texts, i);
        return GameStateManager.CheckCondition(string.Concat(texts));
    }

    void Evaluate(string[] texts, int i)
    {
        string result = GameStateManager.CheckCondition(texts[i]) ? "true" : "false";
        int outerDepth = fragments[i].depth - 1;
        if (i > 0 && fragments[i - 1].depth == outerDepth)
        {
            texts[i - 1] += result;
            texts[i] = "";
        }
        else if (i + 1 < texts.Length && fragments[i + 1].depth == outerDepth)
        {
            texts[i + 1] = result + texts[i + 1];
            texts[i] = "";
        }
        // A part that begins or ends with an operator is incomplete. It is evaluated at the end, joined with its neighbours.
        else if (texts[i] != "" && !IsOperator(texts[i][0]) && !IsOperator(texts[i][^1])) texts[i] = result;
    }

    static bool IsOperator(char c) => c is '+' or '|' or '=';
}
