namespace Engine;

/// <summary>A block of stereo samples that is mixed in one step: 256 frames, about 5 ms.</summary>
sealed class Block
{
    /// <summary>Frames in a block.</summary>
    public const int Size = 256;
    public readonly float[] Left = new float[Size], Right = new float[Size];
    public bool IsSilent = true;

    public void Clear()
    {
        if (IsSilent) return;
        Array.Clear(Left);
        Array.Clear(Right);
        IsSilent = true;
    }

    /// <summary>Adds another block. The gain changes linearly from the first pair to the second, because a sudden change would be audible as a click.</summary>
    public void Add(Block other, float startLeftGain, float startRightGain, float endLeftGain, float endRightGain)
    {
        if (other.IsSilent) return;
        float leftGainStep = (endLeftGain - startLeftGain) / Size, rightGainStep = (endRightGain - startRightGain) / Size;
        for (int i = 0; i < Size; i++)
        {
            Left[i] += other.Left[i] * (startLeftGain + leftGainStep * i);
            Right[i] += other.Right[i] * (startRightGain + rightGainStep * i);
        }
        IsSilent = false;
    }

    public float Peak
    {
        get
        {
            float peak = 0;
            if (IsSilent) return peak;
            for (int i = 0; i < Size; i++) peak = MathF.Max(peak, MathF.Max(MathF.Abs(Left[i]), MathF.Abs(Right[i])));
            return peak;
        }
    }
}
