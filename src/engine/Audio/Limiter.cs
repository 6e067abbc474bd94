namespace Engine;

/// <summary>Keeps the mix below the ceiling. Works one block ahead, so that the gain is already lower when a peak arrives.</summary>
sealed class Limiter
{
    const float Ceiling = 0.95f, Recovery = 0.02f;

    readonly Block lookahead = new();
    float lookaheadNeeds = 1, level = 1;

    /// <summary>The current gain: 1 while the limiter does nothing.</summary>
    public float Level => level;

    /// <summary>Takes the next block and writes the previous one as interleaved stereo.</summary>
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
