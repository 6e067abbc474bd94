// Waits for its owner.
namespace Clv;

public class Cycler<T>(Vector2 origin, Vector2 direction) where T : class
{
    readonly List<(T item, float key)> all = [];
    T current;

    public void Add(T item, Vector2 point, bool active)
    {
        all.Add((item, Vector2.Dot(point - origin, direction)));
        if (active) current = item;
    }

    public T Prev() => Go(-1);
    public T Next() => Go(1);

    T Go(int by)
    {
        all.Sort((a, b) => a.key.CompareTo(b.key));
        int at = all.FindIndex(i => i.item == current);
        return at < 0 ? null : current = all[Maths.Mod(at + by, all.Count)].item;
    }
}
