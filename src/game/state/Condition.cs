/*
 * Turns the text of a condition into a tree of small objects whose IsMet gives the current answer.
 * Parse does the splitting and the name lookups once, while the Operands read their variables
 * afresh when IsMet is called, so a tree can be kept while values change. An Operand fixes its
 * qualified name when it is built, which ties the tree to the act that was current at that moment.
 */
using System.Globalization;

namespace Clv;

/// <summary>A condition that has been parsed for one scene and its current act. The operators that bind weakest are searched first.</summary>
abstract class Condition
{
    public abstract bool IsMet();

    const string MixedOperatorsMessage = "You cannot mix '+' and '|' in individual conditions. Try explicitly grouping with parentheses.";

    public static Condition Parse(string text, GameStateManager state)
    {
        // Empty text is never met, since only "true" gives a true constant. This holds for empty
        // parts too: "a|" depends on a alone, and "a+" is never met.
        if (text is "" or "true" or "false") return new ConstantCondition(text == "true");
        // Looked up before any splitting, so an expansion whose name contains an operator is still
        // found whole.
        if (state.conditionExpansions.TryGetValue(text, out var expansion)) return new ExpansionCondition(expansion);
        if (text.Contains('(')) return new GroupedCondition(text);
        text = text.Replace("[lt]", "<").Replace("[gt]", ">");
        bool matchesAny = text.Contains('|');
        // Parsing does not fail here: the exception comes when IsMet is called.
        if (matchesAny && text.Contains('+')) return new InvalidCondition(MixedOperatorsMessage);
        // "!a+b=2" becomes "!a" and "b=2", which are parsed separately, so the "!" covers a alone.
        if (matchesAny || text.Contains('+'))
            return new CombinedCondition(Array.ConvertAll(text.Split(matchesAny ? '|' : '+'), part => Parse(part, state)), matchesAny);
        foreach (char comparison in "=><")
        {
            var sides = text.Split(comparison);
            if (sides.Length < 2) continue;
            return new ComparisonCondition(new Operand(sides[0], state), comparison, new Operand(sides[1], state));
        }
        if (text.StartsWith('!')) return new NegatedCondition(Parse(text.Replace("!", ""), state));
        return new VariableCondition(new Operand(text, state));
    }

    sealed class ConstantCondition(bool value) : Condition
    {
        public override bool IsMet() => value;
    }

    sealed class InvalidCondition(string message) : Condition
    {
        public override bool IsMet() => throw new InvalidOperationException(message);
    }

    sealed class ExpansionCondition(ConditionExpansion expansion) : Condition
    {
        public override bool IsMet() => expansion.GetBool();
    }

    sealed class NegatedCondition(Condition inner) : Condition
    {
        public override bool IsMet() => !inner.IsMet();
    }

    sealed class VariableCondition(Operand name) : Condition
    {
        public override bool IsMet() => name.ReadValue() == "true";
    }

    /// <summary>Parts that are joined by "|", of which one has to be met, or by "+", which all have to be met.</summary>
    sealed class CombinedCondition(Condition[] parts, bool matchesAny) : Condition
    {
        public override bool IsMet()
        {
            // Stops at the first part that decides: with "|" a met part returns true, with "+" an
            // unmet one returns false. Later parts are then not evaluated.
            foreach (var part in parts)
                if (part.IsMet() == matchesAny) return matchesAny;
            return !matchesAny;
        }
    }

    sealed class ComparisonCondition(Operand left, char comparison, Operand right) : Condition
    {
        /// <summary>
        /// "=" compares text, so the literals 1 and 01 differ; the other two compare integers.
        /// </summary>
        public override bool IsMet() => comparison switch
        {
            '=' => left.ReadValueOrText() == right.ReadValueOrText(),
            '>' => left.ReadNumber() > right.ReadNumber(),
            _ => left.ReadNumber() < right.ReadNumber(),
        };
    }

    /// <summary>The name of a variable or expansion, or a literal.</summary>
    sealed class Operand
    {
        readonly string text, fullName;
        readonly int? number;

        public Operand(string text, GameStateManager state)
        {
            this.text = text;
            // A literal number is kept, so ReadNumber does not look it up as a variable.
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n)) number = n;
            // "true", "false" and expansions are no variables: GetGameVar finds their values.
            if (text is not ("true" or "false") && !state.conditionExpansions.ContainsKey(text)) fullName = GameStateManager.QualifyGameVarName(text);
        }

        public string ReadValue()
        {
            if (fullName != null && GameStateManager.gameVariables is { } table && table.TryGetValue(fullName, out var variable)) return variable.stringValue;
            return GameStateManager.GetGameVar(text).stringValue;
        }

        public int ReadNumber() => number ?? new GameVariable(ReadValue()).ToInteger();

        /// <summary>Returns the value of the variable or expansion, or the text itself if it names neither.</summary>
        public string ReadValueOrText()
        {
            // In "colour=red", where red names no variable, the word itself is compared.
            if (fullName != null && !GameStateManager.IsGameVar(fullName)) return text;
            try
            {
                return ReadValue();
            }
            catch (Exception)
            {
                return text;
            }
        }
    }
}
