namespace Clv;

public partial class GameStateManager
{
    public readonly Dictionary<string, ConditionExpansion> conditionExpansions = [];

    public static bool CheckCondition(string text, bool defaultResultForEmptyCondition = false) => defaultResultForEmptyCondition;
}
