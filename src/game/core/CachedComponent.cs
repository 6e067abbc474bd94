namespace Clv;

/// <summary>One look-up of a component, remembered even when it found nothing.</summary>
public struct CachedComponent<T> where T : class
{
    public bool fetched;
    public T component;

    public T Get(Node go)
    {
        if (fetched) return component;
        fetched = true;
        return component = go.Get<T>();
    }
}
