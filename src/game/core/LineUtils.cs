namespace Clv;

public static class LineUtils
{
    /// <summary>Smooths a line by averaging each point with <paramref name="span"/> neighbours on each side. The first and last <paramref name="lead"/> points blend from the original line into the smoothed one.</summary>
    public static Vector3[] Average(IReadOnlyList<Vector3> points, int span, int lead)
    {
        int count = points.Count;
        lead = Math.Min(lead, count);
        var smooth = new Vector3[count];
        for (int i = 0; i < count; i++)
        {
            var sum = Vector3.Zero;
            for (int j = i - span; j <= i + span; j++) sum += points[Math.Clamp(j, 0, count - 1)];
            smooth[i] = sum / (2 * span + 1);
        }
        for (int i = 0; i < lead; i++)
        {
            float weight = lead > 1 ? i / (lead - 1f) : 0;
            Fade(i, weight);
            Fade(count - 1 - i, weight);
        }
        return smooth;

        void Fade(int i, float weight) => smooth[i] = Vector3.Lerp(points[i], smooth[i], weight);
    }
}
