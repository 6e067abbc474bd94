namespace Engine;

/// <summary>Keeps the sum from ever being too loud. It hears one block ahead, so that it can turn down before the peak comes.</summary>
sealed class Limiter
{
    const float Ceiling = 0.95f, Recovery = 0.02f;

    readonly Block lookahead = new();
    float lookaheadNeeds = 1, level = 1;

    /// <summary>1 while it leaves everything as it is.</summary>
    public float Level => level;

    /// <summary>Takes the next block and writes the one before it, left and right side by side.</summary>
    public void PassOn(Block next, float[] result)
    {
        float needs = Ceiling / MathF.Max(next.Peak, Ceiling);
        float goal = MathF.Min(MathF.Min(lookaheadNeeds, needs), level + (1 - level) * Recovery);
        float step = (goal - level) / Block.Size;
        for (int i = 0; i < Block.Size; i++)
        {
            float now = level + step * i;
            result[i * 2] = lookahead.left[i] * now;
            result[i * 2 + 1] = lookahead.right[i] * now;
        }
        level = goal;
        lookaheadNeeds = needs;
        lookahead.Clear();
        lookahead.Add(next, 1, 1, 1, 1);
    }
}
