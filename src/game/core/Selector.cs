namespace Clv;

/// <summary>Finds the item that is nearest in a direction.</summary>
public class Selector<T>(Vector2 o, Vector2 d, float max)
{
    public class Item
    {
        public T obj;
        public Vector2 point;
        public float distance;
        /// <summary>Deviation from the direction, in degrees.</summary>
        public float angle;
    }

    public readonly List<Item> all = [];
    public Vector2 origin = o, direction = d;
    /// <summary>Items that deviate from the direction by more than this, in degrees, are left out.</summary>
    public float max = max;
    /// <summary>The largest distance of all items.</summary>
    public float extent;

    public void Add(T item, Vector2 point)
    {
        var offset = point - origin;
        float angle = Rotations.Angle(new Vector3(offset, 0), new Vector3(direction, 0));
        if (!(angle <= max)) return;
        all.Add(new Item { obj = item, point = point, distance = offset.Length(), angle = angle });
        extent = MathF.Max(extent, offset.Length());
    }

    public void Remove(T item)
    {
        int index = all.FindIndex(entry => EqualityComparer<T>.Default.Equals(entry.obj, item));
        if (index < 0) return;
        all.RemoveAt(index);
        extent = all.Select(entry => entry.distance).DefaultIfEmpty().Max();
    }

    /// <summary>Returns the item with the lowest sum of distance and angle, each relative to its maximum. Of equal items, the first one that was added.</summary>
    public T Nearest()
    {
        T nearest = default;
        float lowestScore = float.PositiveInfinity;
        foreach (var item in all)
        {
            float score = item.distance / extent + item.angle / max;
            if (!(score < lowestScore)) continue;
            lowestScore = score;
            nearest = item.obj;
        }
        return nearest;
    }
}
