// Waits for its owner.
namespace Clv;

public class Selector<T>(Vector2 origin, Vector2 direction, float max) where T : class
{
    readonly List<(T item, float distance, float angle)> all = [];

    public void Add(T item, Vector2 point)
    {
        float angle = Turns.Angle(new Vector3(point - origin, 0), new Vector3(direction, 0));
        if (angle <= max) all.Add((item, Vector2.Distance(point, origin), angle));
    }

    public T Nearest()
    {
        float extent = all.Count == 0 ? 0 : all.Max(i => i.distance);
        return extent == 0 ? null : all.MinBy(i => i.distance / extent + i.angle / max).item;
    }
}
