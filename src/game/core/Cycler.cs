namespace Clv;

/// <summary>Steps through items in the order of their position along a direction.</summary>
public class Cycler<T>(Vector2 o, Vector2 d)
{
    public class Item : IComparable<Item>
    {
        public T obj;
        public Vector2 point;
        public float dot;
        public int CompareTo(Item other) => dot.CompareTo(other.dot);
    }

    public readonly List<Item> all = [];
    public Vector2 origin = o, direction = d;
    public Item active;
    public bool sorted;

    public void Add(T item, Vector2 point, bool active_ = false)
    {
        var newItem = new Item { obj = item, point = point, dot = Vector2.Dot(point - origin, direction) };
        all.Add(newItem);
        sorted = false;
        if (active_) active = newItem;
    }

    public void Remove(T item)
    {
        int index = all.FindIndex(entry => EqualityComparer<T>.Default.Equals(entry.obj, item));
        if (index >= 0) all.RemoveAt(index);
    }

    public T Prev() => Step(-1);
    public T Next() => Step(1);

    /// <summary>Returns the default value when no item is active or the active one has been removed.</summary>
    T Step(int offset)
    {
        if (!sorted) all.Sort();
        sorted = true;
        int index = all.IndexOf(active);
        if (index < 0) return default;
        active = all[Maths.Mod(index + offset, all.Count)];
        return active.obj;
    }
}
