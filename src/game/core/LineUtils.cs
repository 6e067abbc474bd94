namespace Clv;

public static class LineUtils
{
    /// <summary>Smooths a line by averaging each point with <paramref name="span"/> neighbours on each side. The first and last <paramref name="lead"/> points blend from the original line into the smoothed one.</summary>
    public static Vector3[] Average(IReadOnlyList<Vector3> points, int span, int lead)
    {
        int count = points.Count;
        lead = Math.Min(lead, count);
        var smoothed = new Vector3[count];
        for (int i = 0; i < count; i++)
        {
            var sum = Vector3.Zero;
            for (int j = i - span; j <= i + span; j++) sum += points[Math.Clamp(j, 0, count - 1)];
            smoothed[i] = sum / (2 * span + 1);
        }
        for (int i = 0; i < lead; i++)
        {
            float weight = lead > 1 ? i / (lead - 1f) : 0;
            Blend(i, weight);
            Blend(count - 1 - i, weight);
        }
        return smoothed;

        void Blend(int i, float weight) => smoothed[i] = Vector3.Lerp(points[i], smoothed[i], weight);
    }
}
