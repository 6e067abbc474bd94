namespace Engine;

/// <summary>A block of stereo samples that is mixed in one step: 256 frames, about 5 ms.</summary>
sealed class Block
{
    /// <summary>Frames in a block.</summary>
    public const int Size = 256;
    public readonly float[] left = new float[Size], right = new float[Size];
    public bool isSilent = true;

    public void Clear()
    {
        if (isSilent) return;
        Array.Clear(left);
        Array.Clear(right);
        isSilent = true;
    }

    /// <summary>Adds another block. The gain changes linearly from the first pair to the second, because a sudden change would be audible as a click.</summary>
    public void Add(Block other, float startLeftGain, float startRightGain, float endLeftGain, float endRightGain)
    {
        if (other.isSilent) return;
        float stepLeft = (endLeftGain - startLeftGain) / Size, stepRight = (endRightGain - startRightGain) / Size;
        for (int i = 0; i < Size; i++)
        {
            left[i] += other.left[i] * (startLeftGain + stepLeft * i);
            right[i] += other.right[i] * (startRightGain + stepRight * i);
        }
        isSilent = false;
    }

    public float Peak
    {
        get
        {
            float peak = 0;
            if (isSilent) return peak;
            for (int i = 0; i < Size; i++) peak = MathF.Max(peak, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
            return peak;
        }
    }
}
