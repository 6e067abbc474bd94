using System.Text;

namespace Clv;

/// <summary>
/// A condition with parentheses. The text is cut at them; the deepest pieces are answered first, and each answer
/// is written into the neighbour one level up, until one text is left. Which piece goes where never depends on the
/// answers, so the texts are made once, with a sign in the place of each answer.
/// </summary>
sealed class GroupedCondition : Condition
{
    const char FirstSign = '\uE000';

    readonly List<(Condition condition, int answer)> steps = [];
    readonly string[] answers;
    readonly Condition last;

    public static int AnswerIndex(char sign) => sign >= FirstSign && sign < FirstSign + 1000 ? sign - FirstSign : -1;

    public GroupedCondition(string text, GameStateManager state)
    {
        var fragments = Cut(text, out int deepest);
        answers = new string[fragments.Count];
        for (int level = deepest; level >= 0; level--)
            for (int i = 0; i < fragments.Count; i++)
            {
                var fragment = fragments[i];
                if (fragment.depth != level) continue;
                steps.Add((ReadWithAnswers(fragment.text, state), i));
                string sign = ((char)(FirstSign + i)).ToString();
                if (i > 0 && fragments[i - 1].depth == level - 1)
                {
                    fragments[i - 1].text += sign;
                    fragment.text = "";
                }
                else if (i + 1 < fragments.Count && fragments[i + 1].depth == level - 1)
                {
                    fragments[i + 1].text = sign + fragments[i + 1].text;
                    fragment.text = "";
                }
                // Half an expression waits for its neighbours in the last text.
                else if (fragment.text != "" && !IsOperator(fragment.text[0]) && !IsOperator(fragment.text[^1])) fragment.text = sign;
            }
        last = ReadWithAnswers(string.Concat(fragments.Select(f => f.text)), state);
    }

    public override bool Holds()
    {
        foreach (var (condition, answer) in steps) answers[answer] = condition.Holds() ? "true" : "false";
        return last.Holds();
    }

    static bool IsOperator(char c) => c is '+' or '|' or '=';

    static List<GameStateManager.ConditionFragment> Cut(string text, out int deepest)
    {
        var fragments = new List<GameStateManager.ConditionFragment>();
        var buffer = new StringBuilder();
        int depth = deepest = 0;
        foreach (char c in text)
        {
            if (c is not ('(' or ')'))
            {
                buffer.Append(c);
                continue;
            }
            Flush();
            depth += c == '(' ? 1 : -1;
            deepest = Math.Max(deepest, depth);
        }
        Flush();
        return fragments;

        void Flush()
        {
            if (buffer.Length > 0) fragments.Add(new(buffer.ToString(), depth));
            buffer.Clear();
        }
    }

    Condition ReadWithAnswers(string text, GameStateManager state)
    {
        // An answer glued to a word becomes part of that word, which is only known when it is there.
        for (int i = 0; i < text.Length; i++)
            if (AnswerIndex(text[i]) >= 0 && (i > 0 && !EndsWord(text[i - 1]) || i + 1 < text.Length && !EndsWord(text[i + 1])))
                return new Spelled(text, answers);
        return Read(text, state, answers);
    }

    static bool EndsWord(char c) => c is '+' or '|' or '=' or '<' or '>' or '!';

    sealed class Spelled(string text, string[] answers) : Condition
    {
        public override bool Holds() => GameStateManager.CheckCondition(string.Concat(text.Select(c => AnswerIndex(c) is >= 0 and var i ? answers[i] : c.ToString())));
    }
}
