namespace Clv;

/// <summary>How a list of conditions becomes a number.</summary>
public enum ChaosRecipe { ConditionsToBinary, ConditionsToBinaryLarge, ConditionsToBinaryNormalized, ConditionsToSum, ConditionsToSumNormalized }

/// <summary>Turns conditions of the story into a number, which seeds later random choices.</summary>
public static class ChaosUtils
{
    /// <summary>Each condition that is met sets one bit. An integer has bits for 31 conditions: later ones add an extreme value, and the sum may overflow.</summary>
    public static int ConditionsToBinary(string[] conditions)
    {
        int sum = 0;
        for (int i = 0; i < conditions.Length; i++)
            if (IsMet(conditions[i])) sum = unchecked(sum + GetWeight(i));
        return sum;
    }

    public static int ConditionsToBinaryLarge(string[] conditions) => unchecked(1000 * ConditionsToBinary(conditions));
    public static float ConditionsToBinaryNormalized(string[] conditions) => ConditionsToBinary(conditions) / (MathF.Pow(2, conditions.Length) - 1);
    public static int ConditionsToSum(string[] conditions) => conditions.Count(IsMet);
    public static float ConditionsToSumNormalized(string[] conditions) => ConditionsToSum(conditions) / (float)conditions.Length;

    public static int IntFromRecipe(string[] conditions, ChaosRecipe recipe) => recipe switch
    {
        ChaosRecipe.ConditionsToBinary => ConditionsToBinary(conditions),
        ChaosRecipe.ConditionsToBinaryLarge => ConditionsToBinaryLarge(conditions),
        ChaosRecipe.ConditionsToSum => ConditionsToSum(conditions),
        _ => throw new Exception($"Can't get an int from recipe {recipe}"),
    };

    public static float FloatFromRecipe(string[] conditions, ChaosRecipe recipe) => recipe switch
    {
        ChaosRecipe.ConditionsToSumNormalized => ConditionsToSumNormalized(conditions),
        ChaosRecipe.ConditionsToBinaryNormalized => ConditionsToBinaryNormalized(conditions),
        _ => throw new Exception($"Can't get a float from recipe {recipe}"),
    };

    static int GetWeight(int index) => index < 31 ? 1 << index : index < 128 ? int.MaxValue : int.MinValue;
    static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);
}
